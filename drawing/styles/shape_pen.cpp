#include "drawing/styles/shape_pen.h"

#include "drawing/geometry/convert.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

constexpr float kThinnest = 0.01f;

float ValidWidth(float width) {
  return width < 0 ? kThinnest : width;
}

Qt::PenStyle ToQt(TPenStyle style) {
  switch (style) {
    case TPenStyle::psDash:
      return Qt::DashLine;
    case TPenStyle::psDot:
    case TPenStyle::psAlternate:
      return Qt::DotLine;
    case TPenStyle::psDashDot:
      return Qt::DashDotLine;
    case TPenStyle::psDashDotDot:
    case TPenStyle::psUserStyle:
      return Qt::DashDotDotLine;
    case TPenStyle::psClear:
      return Qt::NoPen;
    case TPenStyle::psSolid:
    case TPenStyle::psInsideFrame:
      break;
  }
  return Qt::SolidLine;
}

}  // namespace

QPainter::CompositionMode ToQt(TPenMode mode) {
  static constexpr QPainter::CompositionMode kModes[] = {
      QPainter::RasterOp_ClearDestination,       QPainter::RasterOp_SetDestination,
      QPainter::CompositionMode_Destination,     QPainter::RasterOp_NotDestination,
      QPainter::CompositionMode_SourceOver,      QPainter::RasterOp_NotSource,
      QPainter::RasterOp_SourceOrNotDestination, QPainter::RasterOp_SourceAndNotDestination,
      QPainter::RasterOp_NotSourceOrDestination, QPainter::RasterOp_NotSourceAndDestination,
      QPainter::RasterOp_SourceOrDestination,    QPainter::RasterOp_NotSourceAndNotDestination,
      QPainter::RasterOp_SourceAndDestination,   QPainter::RasterOp_NotSourceOrNotDestination,
      QPainter::RasterOp_SourceXorDestination,   QPainter::RasterOp_NotSourceXorDestination,
  };
  return kModes[static_cast<size_t>(mode)];
}

QPen ThinPen(TColor color, TPenStyle style) {
  return color == clNone ? QPen(Qt::NoPen) : QPen(ToQColor(color), 1, ToQt(style));
}

void TZWDeShapePen::SetWidth(float value) {
  if (value != FValues.Width) Change([&] { FValues.Width = ValidWidth(value); });
}

int TZWDeShapePen::CPenWidth() const {
  return RoundToEven(FValues.Width * double{CoordsPixelsPerMMConvertValue});
}

void TZWDeShapePen::SetCPenWidth(int value) {
  SetWidth(static_cast<float>(value / double{CoordsPixelsPerMMConvertValue}));
}

void TZWDeShapePen::AssignRec(const TZWDePenRec& values) {
  Change([&] {
    FValues = values;
    FValues.Width = ValidWidth(values.Width);
  });
}

void TZWDeShapePen::AssignRec2(TZWDePenRec values) {
  values.Width = FValues.Width;
  AssignRec(values);
}

QPen TZWDeShapePen::ToQPen(double zoom) const {
  constexpr int kWidest = 0x7FFF;  // the widest pen that Qt supports
  const int width = RoundToEven(Width() * double{CoordsPixelsPerMMConvertValue} * zoom);
  QPen pen = ThinPen(Color(), Style());
  pen.setWidth(std::clamp(width, 0, kWidest));
  return pen;
}

void TZWDeShapePen::LoadFromXML(pugi::xml_node node) {
  Change([&] {
    FValues.Color = xml::ReadColor(node, "Color", FValues.Color);
    FValues.Mode = xml::ReadOrdinal(node, "Mode", TPenMode::pmCopy, TPenMode::pmNotXor);
    FValues.Style = xml::ReadOrdinal(node, "Style", TPenStyle::psSolid, TPenStyle::psAlternate);
    FValues.Width = ValidWidth(xml::ReadReal(node, "Width", FValues.Width));
  });
}

void TZWDeShapePen::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "Color", FValues.Color);
  xml::Write(node, "Mode", FValues.Mode);
  xml::Write(node, "Style", FValues.Style);
  xml::Write(node, "Width", FValues.Width);
}

const TPropertyTable& TZWDeShapePen::Published() const {
  using T = TZWDeShapePen;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::Mode, &T::SetMode>("Mode", "TPenMode", "", kPenModeNames),
      Publish<&T::Style, &T::SetStyle>("Style", "TPenStyle", "", kPenStyleNames),
      Publish<&T::Width, &T::SetWidth>("Width", "Single"),
  };
  static constexpr TPropertyTable kTable{"TZWDeShapePen", kProperties};
  return kTable;
}

}  // namespace orv
