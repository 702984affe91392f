// A data widget whose value is provided by a registered kind of variable. The layer manager does
// not list it, and the document removes it when there are no more objects linked to it.
#pragma once

#include "model/document/roots/widget.h"
#include "model/document/variables/variable_item.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelCustomVariable : public TzelLinkedWidget {
 public:
  // Returns null if the kind of the variable is not registered. A layer does not accept such a
  // variable.
  TzelVariableItem* VariableItem() const { return FVariableItem.get(); }
  virtual void SetVariableItem(std::unique_ptr<TzelVariableItem> item);
  bool IsUsable() const override { return FVariableItem != nullptr; }

  void PrepareForPrinting() override { Update(); }
  void Update() override;

  // Copies only the kind and the text.
  void Assign(const TZWDeShapeBase& source) override;
  // Reports a kind that is missing or not registered.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;

 protected:
  TzelCustomVariable();
  ~TzelCustomVariable() override = default;

  void DoNewClient() override;
  void DoNoClientAnymore() override;

 private:
  void SetKind(const TzelVariableItemClass* kind);

  std::unique_ptr<TzelVariableItem> FVariableItem;
};

class ZELOBJECTSDB_EXPORT TzelVariable : public TzelCustomVariable {
 public:
  static const TZWDeShapeClass kClass;

  const TPropertyTable& Published() const override;

 protected:
  ~TzelVariable() override = default;
};

namespace TzelVariableFactory {

// Creates a widget of the class that is registered for the kind, and calculates its value. Returns
// null for a kind that is not registered.
ZELOBJECTSDB_EXPORT std::unique_ptr<TzelCustomVariable, DestroyShape> CreateVariable(
    const TzelVariableItemClass* kind);

}  // namespace TzelVariableFactory
}  // namespace orv
