#include "model/objects/text/text_line.h"

namespace orv {
namespace {

constexpr float kUnderlineShare = 0.07f;  // relative to the font's height

}  // namespace

TzelTextLine::TzelTextLine() {
  using enum TZWDeShapeStyle;
  StoreShapeStyle(ShapeStyle() - TZWDeShapeStyles{zwssIsContainer, zwssUsesPicture, zwssUsesBrush});
}

void TzelTextLine::SetLayout(TLineLayout&& layout, float fontHeight) {
  FLayout = std::move(layout);
  FUnderlineWidth = kUnderlineShare * fontHeight;
}

TScaling TzelTextLine::Scaling() const {
  TScaling scaling = FLayout.Scaling;
  scaling.Shift += FOrigin.ToQt();
  return scaling;
}

void TzelTextLine::PlaceAt(TPointF origin) {
  FOrigin = origin;
  FCharacters.clear();
  StoreBounds(Scaling()(FLayout.Box));
  Changed();
}

float TzelTextLine::EMSquareWidthHeightRatio() const {
  const int height = EMSquareMaxCharHeight();
  return height == 0 ? 0 : static_cast<float>(EMSquareTextWidth()) / static_cast<float>(height);
}

void TzelTextLine::SetColors(const TTextColors& colors) {
  if (std::exchange(FColors, colors) == colors) return;
  FCharacters.clear();
  Changed();
}

float TzelTextLine::OutlineMargin() const {
  return std::max(FColors.Pen.Width, FUnderlineWidth) * CoordsPixelsPerMMConvertValue;
}

ShapePtr TzelTextLine::MakeGlyph(const TLineLayout::TPlacedChar& c) const {
  TScaling scaling = Scaling();
  scaling.Shift.rx() += c.X * scaling.FactorX;
  TTextColors colors = FColors;
  if (c.Color != clNone && c.Color != colors.Pen.Color && !colors.IsGreyed)
    colors.Pen.Color = colors.Brush.Color = c.Color;
  auto glyph = MakeShape<TZWDeChar>();
  glyph->AssignOutlines(*c.Glyph->Shape, scaling);
  glyph->SetPenRec(colors.Pen);
  glyph->SetBrushRec(colors.Brush);
  return glyph;
}

ShapePtr TzelTextLine::MakeUnderline(TPointF from, TPointF to) const {
  auto underline = MakeShape<TZWDePolyLine>();
  for (const TPointF p : {Scaling()(from), Scaling()(to)}) underline->Add(p.x, p.y);
  underline->SetPenRec(FColors.Pen);
  underline->Pen().SetWidth(FUnderlineWidth);
  return underline;
}

const std::vector<ShapePtr>& TzelTextLine::Characters() {
  if (!FCharacters.empty()) return FCharacters;
  for (const TLineLayout::TPlacedChar& c : FLayout.Chars) FCharacters.push_back(MakeGlyph(c));
  for (const auto& [from, to] : FLayout.Underlines) FCharacters.push_back(MakeUnderline(from, to));
  return FCharacters;
}

bool TzelTextLine::InRect(const TRectF& r) const {
  const TZWDeContainer* const text = GetOwner();
  return GetBounds().Intersects(
      text ? TZWDeUtils::RotateRectToScreen(r, -text->Rotation(), text->RefPoint()) : r);
}

void TzelTextLine::Paint(QPainter& canvas, double x, double y, double zoom, int /*rotation*/,
                         const TzelDeviceCapsInfo* device) {
  for (const ShapePtr& shape : Characters()) shape->Paint(canvas, x, y, zoom, 0, device);
}

void TzelTextLine::PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) {
  for (const ShapePtr& shape : Characters()) shape->PaintIn(canvas, x, y, zoom, r);
}

const TPropertyTable& TzelTextLine::Published() const {
  static const TPropertyTable kTable{"TzelTextLine", {}, &TZWDePackage::Published()};
  return kTable;
}

}  // namespace orv
