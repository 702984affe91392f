// The group of a label: it passes invisibility and the search for sources on to its members.
#pragma once

#include <optional>

#include "drawing/containers/group.h"
#include "model/document/links/linked_client.h"
#include "model/document/links/quillan_widget.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelGroup : public TZWDeGroup,
                                      public IzelQuillanWidget,
                                      public IzelLinkedClient {
 public:
  static const TZWDeShapeClass kClass;

  bool GetInvisible() const override { return FInvisible; }
  void SetInvisible(bool value) override;
  // A group is not exported and follows no source.
  const QString& GetQuillanName() const override {
    static const QString none;
    return none;
  }
  void SetQuillanName(const QString&) override {}
  TzelDatalink* GetDataLink() override { return nullptr; }
  void OnLinkedSourceDataChange() override {}
  QString GetSourceText() const override { return GetText(); }
  void CheckForDependencies() override;

  void SetRotation(float value) override;

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  // Used by undo. The members have bounds of their own, so only the rotation is restored.
  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelGroup() override = default;

 private:
  void SaveInvisible(pugi::xml_node node) const;
  void RestoreInvisible(pugi::xml_node node);

  bool FInvisible = false;
  std::optional<float> FFormerRotation;  // while the members are being turned
};

}  // namespace orv
