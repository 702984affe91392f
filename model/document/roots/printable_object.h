// The base class of the objects that are drawn from their own points: rectangles, pictures, lines.
#pragma once

#include "model/document/roots/drawn_object.h"
#include "model/document/roots/object.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelPrintableObject : public TzelVariableObject, public TDrawnObject {
 public:
  // The brush colour for painting: silver when the object is invisible or its layer is not printed.
  virtual TColor GetBrushColor() const;
  virtual TBrushStyle GetBrushStyle() const { return Brush().Style(); }
  // The pen colour for painting: silver when the object is invisible or its layer is not printed.
  virtual TColor GetPenColor() const;

  TzelDataBehavior GetDataBehavior() const override { return DataLink().GetDataBehavior(); }
  // zeldbNone clears the link. Other values do nothing, because links are made through DataLink.
  void SetDataBehavior(TzelDataBehavior value) override;

  // Does not load or save the object's points: derived classes do.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  TzelPrintableObject();
  ~TzelPrintableObject() override = default;

  void BrushChanged() override { Changed(); }
};

}  // namespace orv
