#include "model/objects/text/text_line.h"

namespace orv {
namespace {

constexpr float kUnderlineShare = 0.07f;  // of the font's height

}  // namespace

TzelTextLine::TzelTextLine(TLineLayout layout, float fontHeight)
    : FLayout(std::move(layout)), FUnderlineWidth(kUnderlineShare * fontHeight) {
  using enum TZWDeShapeStyle;
  StoreShapeStyle(ShapeStyle() - TZWDeShapeStyles{zwssIsContainer, zwssUsesPicture, zwssUsesBrush});
  TZWDePackage::SetText(FLayout.Text);
  const TShapeUpdate update(*this);
  for (size_t i = 0; i < FLayout.Chars.size(); ++i) Add(MakeShape<TZWDeChar>());
  for (size_t i = 0; i < FLayout.Underlines.size(); ++i) Add(MakeShape<TZWDePolyLine>());
}

void TzelTextLine::PlaceAt(TPointF origin) {
  TScaling scaling = FLayout.Scaling;
  scaling.Shift += origin.ToQt();
  FBaseLine = static_cast<float>(scaling.Shift.y());

  const TShapeUpdate update(*this);
  auto child = Items().begin();
  for (const TLineLayout::TPlacedChar& c : FLayout.Chars) {
    TScaling atPen = scaling;
    atPen.Shift.rx() += c.X * scaling.FactorX;
    static_cast<TZWDeChar&>(**child++).AssignOutlines(*c.Glyph->Shape, atPen);
  }
  for (const auto& [from, to] : FLayout.Underlines) {
    TZWDeShapeBase& underline = **child++;
    underline.ClearPoints();
    for (const TPointF p : {scaling(from), scaling(to)}) underline.Add(p.x, p.y);
  }
}

float TzelTextLine::EMSquareWidthHeightRatio() const {
  const int height = EMSquareMaxCharHeight();
  return height == 0 ? 0 : static_cast<float>(EMSquareTextWidth()) / static_cast<float>(height);
}

void TzelTextLine::SetColors(const TTextColors& colors) {
  const TShapeUpdate update(*this);
  for (size_t i = 0; i < Items().size(); ++i) {
    TZWDePenRec pen = colors.Pen;
    TZWDeBrushRec brush = colors.Brush;
    if (i >= FLayout.Chars.size()) {
      pen.Width = FUnderlineWidth;
    } else if (const TColor markup = FLayout.Chars[i].Color;
               markup != clNone && markup != pen.Color && !colors.IsGreyed) {
      pen.Color = brush.Color = markup;
    }
    Items()[i]->SetPenRec(pen);
    Items()[i]->SetBrushRec(brush);
  }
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
