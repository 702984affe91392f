#include "drawing/styles/shape_gradient.h"

#include <QPainter>

#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

int8_t Percent(int value) {
  return static_cast<int8_t>(std::clamp(value, -100, 100));
}

// Reads a percentage. The stored value is first cut to a byte and then limited, so that 200 is read
// as -56.
int8_t ReadPercent(pugi::xml_node node, const char* name, int8_t fallback) {
  return Percent(static_cast<int8_t>(xml::ReadInteger<int>(node, name, fallback)));
}

}  // namespace

void TZWDeShapeGradient::StoreColorBegin(TColor value) {
  FValues.ColorBegin = value;
  if (FOwner) FOwner->SetColor(value);
}

void TZWDeShapeGradient::SetColorBegin(TColor value) {
  if (value == ColorBegin()) return;
  Change([&] { StoreColorBegin(value); });
}

void TZWDeShapeGradient::SetRotation(int value) {
  Set(FValues.Rotation, Percent(value));
}
void TZWDeShapeGradient::SetShift(int value) {
  Set(FValues.Shift, Percent(value));
}

void TZWDeShapeGradient::Assign(const TZWDeShapeGradient& source) {
  TZWDeShapeGradienthRec values = source.FValues;
  values.ColorBegin = source.ColorBegin();
  AssignRec(values);
}

void TZWDeShapeGradient::AssignRec(const TZWDeShapeGradienthRec& values) {
  Change([&] { FValues = values; });
}

void TZWDeShapeGradient::LoadFromXML(pugi::xml_node node) {
  Change([&] {
    StoreColorBegin(xml::ReadColor(node, "ColorBegin", ColorBegin()));
    FValues.ColorEnd = xml::ReadColor(node, "ColorEnd", FValues.ColorEnd);
    FValues.Reverse = xml::ReadBool(node, "Reverse", FValues.Reverse);
    FValues.Rotation = ReadPercent(node, "Rotation", FValues.Rotation);
    FValues.Shift = ReadPercent(node, "Shift", FValues.Shift);
    FValues.Style =
        xml::ReadOrdinal(node, "Style", FValues.Style, TZWDeShapeGradientStyle::zwdgsButterfly);
  });
}

void TZWDeShapeGradient::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "ColorBegin", ColorBegin());
  xml::Write(node, "ColorEnd", FValues.ColorEnd);
  xml::Write(node, "Reverse", FValues.Reverse);
  xml::Write(node, "Rotation", FValues.Rotation);
  xml::Write(node, "Shift", FValues.Shift);
  xml::Write(node, "Style", FValues.Style);
}

void TZWDeShapeGradient::Paint(QPainter& painter, const TRect& rect) const {
  if (FValues.Style == TZWDeShapeGradientStyle::zwdgsNone || ColorBegin() == clNone ||
      FValues.ColorEnd == clNone || rect.IsEmpty())
    return;
  TRgb begin = ColorToRGB(FInvisible ? clSilver : ColorBegin());
  TRgb end = ColorToRGB(FInvisible ? clWhite : FValues.ColorEnd);
  if (FValues.Reverse) std::swap(begin, end);
  QImage pattern =
      GradientPattern(FValues.Style, GradientColors(begin, end, FValues.Shift, FValues.Rotation));
  // Qt needs many times as long to stretch an image with a single row, so the pattern gets 16 rows
  // or columns.
  pattern = pattern.scaled(pattern.size().expandedTo({16, 16}));

  const bool smooth = painter.testRenderHint(QPainter::SmoothPixmapTransform);
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  painter.drawImage(rect.ToQt(), pattern);
  painter.setRenderHint(QPainter::SmoothPixmapTransform, smooth);
}

const TPropertyTable& TZWDeShapeGradient::Published() const {
  using T = TZWDeShapeGradient;
  static constexpr const char* kStyles[] = {
      "zwdgsNone",       "zwdgsRadialC",    "zwdgsRadialT",    "zwdgsRadialB",    "zwdgsRadialL",
      "zwdgsRadialR",    "zwdgsRadialTL",   "zwdgsRadialTR",   "zwdgsRadialBL",   "zwdgsRadialBR",
      "zwdgsLinearH",    "zwdgsLinearV",    "zwdgsReflectedH", "zwdgsReflectedV", "zwdgsDiagonalLF",
      "zwdgsDiagonalLB", "zwdgsDiagonalRF", "zwdgsDiagonalRB", "zwdgsArrowL",     "zwdgsArrowR",
      "zwdgsArrowU",     "zwdgsArrowD",     "zwdgsDiamond",    "zwdgsButterfly"};
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::ColorBegin, &T::SetColorBegin>("ColorBegin", "TColor"),
      Publish<&T::ColorEnd, &T::SetColorEnd>("ColorEnd", "TColor"),
      Publish<&T::Reverse, &T::SetReverse>("Reverse", "Boolean", "", kBooleanNames),
      Publish<&T::Rotation, &T::SetRotation>("Rotation", "TZWDeGradientRotation"),
      Publish<&T::Shift, &T::SetShift>("Shift", "TZWDeGradientShift"),
      Publish<&T::Style, &T::SetStyle>("Style", "TZWDeShapeGradientStyle", "", kStyles),
  };
  static constexpr TPropertyTable kTable{"TZWDeShapeGradient", kProperties};
  return kTable;
}

}  // namespace orv
