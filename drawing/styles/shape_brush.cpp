#include "drawing/styles/shape_brush.h"

#include "drawing/xml/xml_values.h"

namespace orv {

QBrush ToQBrush(TColor color, TBrushStyle style) {
  static constexpr Qt::BrushStyle kStyles[] = {
      Qt::SolidPattern, Qt::NoBrush,      Qt::HorPattern,   Qt::VerPattern,
      Qt::FDiagPattern, Qt::BDiagPattern, Qt::CrossPattern, Qt::DiagCrossPattern};
  return color == clNone ? QBrush() : QBrush(ToQColor(color), kStyles[static_cast<size_t>(style)]);
}

void TZWDeShapeBrush::StoreColor(TColor value) {
  FValues.Color = value;
  if (FOwner) FOwner->SetColor(value);
}

void TZWDeShapeBrush::SetColor(TColor value) {
  if (value != GetColor()) Change([&] { StoreColor(value); });
}

void TZWDeShapeBrush::AssignRec(const TZWDeBrushRec& values) {
  Change([&] {
    StoreColor(values.Color);
    FValues.Style = values.Style;
  });
}

void TZWDeShapeBrush::LoadFromXML(pugi::xml_node node) {
  Change([&] {
    StoreColor(xml::ReadColor(node, "Color", GetColor()));
    FValues.Style = xml::ReadOrdinal(node, "Style", TBrushStyle::bsSolid, TBrushStyle::bsDiagCross);
  });
}

void TZWDeShapeBrush::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "Color", GetColor());
  xml::Write(node, "Style", FValues.Style);
}

const TPropertyTable& TZWDeShapeBrush::Published() const {
  using T = TZWDeShapeBrush;
  static constexpr const char* kStyles[] = {"bsSolid",    "bsClear",     "bsHorizontal",
                                            "bsVertical", "bsFDiagonal", "bsBDiagonal",
                                            "bsCross",    "bsDiagCross"};
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::GetColor, &T::SetColor>("Color", "TColor"),
      Publish<&T::Style, &T::SetStyle>("Style", "TBrushStyle", "", kStyles),
  };
  static constexpr TPropertyTable kTable{"TZWDeShapeBrush", kProperties};
  return kTable;
}

}  // namespace orv
