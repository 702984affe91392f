// A layer of a label document. It notifies the document when objects are added or removed, and
// gives new objects their default properties.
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
  // Returns false for parts of objects, such as a line of a text or the bars of a barcode.
  bool IsObject(const TZWDeShapeBase& shape) const;
  // Saves the properties that depend on the label's orientation for undo, except for those of the
  // objects.
  void SaveOrientation(pugi::xml_node node) const;
  void RestoreOrientation(pugi::xml_node node);

  TzelLayersList* FList = nullptr;
};

}  // namespace orv
