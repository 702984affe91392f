#include "model/document/roots/printable_object.h"

#include "drawing/shapes/shape_guards.h"
#include "model/document/roots/common_properties.h"

namespace orv {

TzelPrintableObject::TzelPrintableObject() : TDrawnObject(static_cast<TZWDeShapeBase&>(*this)) {
  FInvisible = false;
}

TColor TzelPrintableObject::GetBrushColor() const {
  const TColor color = Brush().GetColor();
  return (FInvisible && color != clNone) || !PrintingAllowed() ? clSilver : color;
}

TColor TzelPrintableObject::GetPenColor() const {
  return FInvisible || !PrintingAllowed() ? clSilver : Pen().Color();
}

void TzelPrintableObject::SetDataBehavior(TzelDataBehavior value) {
  if (value == TzelDataBehavior::zeldbNone) DataLink().ClearLink();
}

void TzelPrintableObject::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelVariableObject::LoadFromXML(node, keepID);
  LoadParts(node);
}

void TzelPrintableObject::SaveToXML(pugi::xml_node node) const {
  TzelVariableObject::SaveToXML(node);
  SaveParts(node);
}

const TPublishedProperty* TzelPrintableObject::FindUndoProperty(QStringView name) const {
  return FindUndo(PartUndoProperties(), name, TzelVariableObject::FindUndoProperty(name));
}

const TPropertyTable& TzelPrintableObject::Published() const {
  using T = TzelPrintableObject;
  static constexpr TPublishedProperty kProperties[] = {
      kLogProperty,
      Publish<&T::Summary, &T::SetSummary>("Summary", "string"),
      Publish<&T::Rotation, &T::SetRotation>("Rotation", "Single"),
      kLeftProperty,
      kTopProperty,
      Publish<&T::GetRight, &T::SetRight>("Right", "Single"),
      Publish<&T::GetBottom, &T::SetBottom>("Bottom", "Single"),
      Publish<&T::GetWidth, &T::SetWidth, T>("Width", "Single"),
      Publish<&T::GetHeight, &T::SetHeight, T>("Height", "Single"),
      Publish<&T::GetFLParams, nullptr, T>("FLLaserParams", "TzelFLParams"),
      Publish<&T::GetDPLParams, nullptr, T>("DPLLaserParams", "TzelDPLParams"),
      kUserData1Property,
      kUserData2Property,
  };
  static constexpr TPropertyTable kTable{"TzelPrintableObject", kProperties};
  return kTable;
}

}  // namespace orv
