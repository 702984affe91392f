#include "model/objects/text/text_line.h"

namespace orv {
namespace {

constexpr float kUnderlineShare = 0.07f;  // of the font's height

}  // namespace

TzelTextLine::TzelTextLine(const TLineLayout& layout, TPointF refPoint, const TTextColors& colors,
                           float fontHeight)
    : FEMSquareBox(layout.Box),
      FBaseLine(static_cast<float>(refPoint.y + layout.Scaling.Shift.y())),
      FUnderlineWidth(kUnderlineShare * fontHeight) {
  using enum TZWDeShapeStyle;
  StoreShapeStyle(ShapeStyle() - TZWDeShapeStyles{zwssIsContainer, zwssUsesPicture, zwssUsesBrush});
  TZWDePackage::SetText(layout.Text);
  TScaling scaling = layout.Scaling;
  scaling.Shift += refPoint.ToQt();

  const TShapeUpdate update(*this);
  const auto add = [&](ShapePtr child) {
    Color(*child, Items().size(), colors);
    TZWDePackage::Add(std::move(child));
  };
  FMarkupColors.reserve(layout.Chars.size());
  for (const TLineLayout::TPlacedChar& c : layout.Chars) {
    TScaling atPen = scaling;
    atPen.Shift.rx() += c.X * scaling.FactorX;
    FMarkupColors.push_back(c.Color);
    add(MakeShape<TZWDeChar>(*c.Glyph->Shape, atPen));
  }
  for (const auto& [from, to] : layout.Underlines) {
    auto underline = MakeShape<TZWDePolyLine>();
    for (const TPointF p : {scaling(from), scaling(to)}) underline->Add(p.x, p.y);
    add(std::move(underline));
  }
}

float TzelTextLine::EMSquareWidthHeightRatio() const {
  const int height = EMSquareMaxCharHeight();
  return height == 0 ? 0 : static_cast<float>(EMSquareTextWidth()) / static_cast<float>(height);
}

void TzelTextLine::Color(TZWDeShapeBase& child, size_t index, const TTextColors& colors) const {
  TZWDePenRec pen = colors.Pen;
  TZWDeBrushRec brush = colors.Brush;
  if (index >= FMarkupColors.size()) {
    pen.Width = FUnderlineWidth;
  } else if (const TColor markup = FMarkupColors[index];
             markup != clNone && markup != pen.Color && !colors.IsGreyed) {
    pen.Color = brush.Color = markup;
  }
  child.SetPenRec(pen);
  child.SetBrushRec(brush);
}

void TzelTextLine::SetColors(const TTextColors& colors) {
  const TShapeUpdate update(*this);
  for (size_t i = 0; i < Items().size(); ++i) Color(*Items()[i], i, colors);
}

void TzelTextLine::MoveBy(float x, float y) {
  FBaseLine += y;
  TZWDePackage::MoveBy(x, y);
}

bool TzelTextLine::InRect(const TRectF& r) const {
  const TZWDeContainer* const text = GetOwner();
  return GetBounds().Intersects(
      text ? TZWDeUtils::RotateRectToScreen(r, -text->Rotation(), text->RefPoint()) : r);
}

void TzelTextLine::Paint(QPainter& canvas, double x, double y, double zoom, int /*rotation*/,
                         const TzelDeviceCapsInfo* device) {
  // Also what lies beside the page: the text may be turned onto it.
  for (const ShapePtr& item : Items()) item->Paint(canvas, x, y, zoom, 0, device);
}

const TPropertyTable& TzelTextLine::Published() const {
  static const TPropertyTable kTable{"TzelTextLine", {}, &TZWDePackage::Published()};
  return kTable;
}

}  // namespace orv
