#include "model/document/roots/drawn_object.h"

#include "drawing/containers/layer.h"
#include "drawing/geometry/convert.h"
#include "drawing/shapes/shape_guards.h"
#include "model/base/stored_fields.h"

namespace orv {

using TZWDeUtils::InternalUnitsToMM;

TDrawnObject::TDrawnObject(TZWDeShapeBase& shape)
    : FShape(shape),
      FFLParams(&shape, "FLParameters"),
      FDPLParams(&shape, "DPLParameters"),
      FDataLink(&shape, *this) {}

// Compares with the width of this class itself. A box adds its pen's width in GetWidth and
// subtracts it in SetWidth, so its own functions cannot show whether the width changes. The same
// applies to the height.
void TDrawnObject::SetWidth(float mm) {
  if (mm == TDrawnObject::GetWidth()) return;
  RecordChange(FShape, "Width", [&] {
    FShape.Resize(mm * CoordsPixelsPerMMConvertValue, FShape.GetBounds().Height());
  });
}

void TDrawnObject::SetHeight(float mm) {
  if (mm == TDrawnObject::GetHeight()) return;
  RecordChange(FShape, "Height", [&] {
    FShape.Resize(FShape.GetBounds().Width(), mm * CoordsPixelsPerMMConvertValue);
  });
}

TRectF TDrawnObject::GetMMBounds() const {
  return InternalUnitsToMM(FShape.GetBounds());
}

void TDrawnObject::SetMMBounds(float left, float top, float width, float height) {
  const float units = CoordsPixelsPerMMConvertValue;
  RecordChange(
      FShape, "",
      [&] { FShape.SetBounds(left * units, top * units, width * units, height * units); },
      TZWDeAction::zwacSizing);
}

void TDrawnObject::SetMMBounds(const TRectF& r) {
  const TRectF box = r.Normalized();
  SetMMBounds(box.Left, box.Top, box.Width(), box.Height());
}

TRectF TDrawnObject::GetRotatedMMBounds() const {
  return InternalUnitsToMM(TRectF(FShape.GetRotatedBounds().Normalized()));
}

TPointF TDrawnObject::GetMMRotationPoint() const {
  return InternalUnitsToMM(FShape.RotationPoint());
}

bool TDrawnObject::PrintingAllowed() const {
  const TZWDeLayer* const layer = FShape.GetLayer();
  return !layer || layer->PrintingAllowed();
}

void TDrawnObject::OnLinkedSourceDataChange() {
  const TShapeUpdate update(FShape);
  FShape.SetText(FDataLink.GetText());
}

QString TDrawnObject::GetSourceText() const {
  return FDataLink.GetDataBehavior() == TzelDataBehavior::zeldbNone ? FShape.GetText()
                                                                    : FDataLink.GetText();
}

QVariant TDrawnObject::GetSourceValue() const {
  return FDataLink.GetDataBehavior() == TzelDataBehavior::zeldbNone ? FShape.GetText()
                                                                    : FDataLink.GetValue();
}

void TDrawnObject::AssignParts(const TDrawnObject& source) {
  FFLParams.Assign(source.FFLParams);
  FDPLParams.Assign(source.FDPLParams);
  FDataLink.Assign(source.FDataLink);
}

void TDrawnObject::Parts(auto& self, auto field) {
  field.Part("SplitColors", "TzelColorManagementProperties", self.FSplitColors);
  field.Part("FLParameters", "TzelFLParams", self.FFLParams);
  field.Part("DPLParameters", "TzelDPLParams", self.FDPLParams);
  field.Part("DataLink", "TzelDatalink", self.FDataLink);
}

void TDrawnObject::LoadParts(pugi::xml_node node) {
  Parts(*this, xml::TReader{node});
}

void TDrawnObject::SaveParts(pugi::xml_node node) const {
  Parts(*this, xml::TWriter{node});
}

std::span<const TPublishedProperty> TDrawnObject::PartUndoProperties() {
  static constexpr TPublishedProperty kUndo[] = {
      UndoablePart<"FLParameters", &TDrawnObject::FFLParams>(),
      UndoablePart<"DPLParameters", &TDrawnObject::FDPLParams>()};
  return kUndo;
}

}  // namespace orv
