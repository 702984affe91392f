// A layer of a label document. It tells the document which objects come and go, and gives new ones
// their defaults.
#pragma once

#include "drawing/containers/layer.h"
#include "zelobjectsdb_export.h"

namespace orv {

class TzelLayersList;

class ZELOBJECTSDB_EXPORT TzelLayer : public TZWDeLayer {
 public:
  static const TZWDeShapeClass kClass;

  void AssignDefaultPropertiesToShape(TZWDeShapeBase& shape) override;
  void DoShapeChanged(TZWDeShapeBase& shape) override;
  const TPropertyTable& Published() const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;

 protected:
  ~TzelLayer() override = default;

  void DoChanged(bool force) override;
  void ShapeInserted(TZWDeShapeBase& shape) override;
  void ShapeRemoved(TZWDeShapeBase& shape) override;

 private:
  friend class TzelLayersList;
  // False for a line of a text or the bars of a barcode.
  bool IsObject(const TZWDeShapeBase& shape) const;
  // Stores for undo what changes with the label's orientation, apart from the objects.
  void SaveOrientation(pugi::xml_node node) const;
  void RestoreOrientation(pugi::xml_node node);

  TzelLayersList* FList = nullptr;
};

}  // namespace orv
