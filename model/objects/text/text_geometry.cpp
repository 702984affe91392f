// Moving and resizing a text, and finding the part of it at a position.
#include "model/objects/outlines/nearness.h"
#include "model/objects/outlines/self_layout.h"
#include "model/objects/text/text.h"

namespace orv {

double TzelText::AnchorShare() const {
  return ShareLeftOfAnchor(Alignment());
}

float TzelText::AnchorOf(const TRectF& r) const {
  return static_cast<float>(std::lerp(r.Left, r.Right, AnchorShare()));
}

TRectF TzelText::Margins() const {
  constexpr float kLeast = 0.3f;
  if (!Negative()) return {};
  const TzelTextFrame& frame = TextFrame();
  return TZWDeUtils::MMToInternalUnits(
      TRectF(std::max(frame.Left, kLeast), std::max(frame.Up, kLeast),
             std::max(frame.Right, kLeast), std::max(frame.Down, kLeast)));
}

float TzelText::GetBaseLineIU(int index) const {
  const TzelTextLine* const line = GetTextLine(index);
  return line ? line->BaseLine() : RefPoint().y;
}

void TzelText::SetBaseLine(float mm) {
  if (mm == GetBaseLine()) return;
  RecordChange(*this, "Baseline",
               [&] { MoveBy(0, mm * CoordsPixelsPerMMConvertValue - GetBaseLineIU()); });
}

void TzelText::UpdateRefPoint() {
  SetRefPoint({AnchorOf(GetBounds()), GetBaseLineIU()});
}

void TzelText::MoveBy(float x, float y) {
  if (x == 0 && y == 0) return;
  const TShapeAction action(*this, TZWDeAction::zwacSizing);
  SetRefPoint(RefPoint() + TPointF(x, y));
  PlaceCharacters();
  RefreshExtraHandles();
}

void TzelText::ScaleTo(float width, float height) {
  constexpr double kLowestFont = 0.01;
  const TRectF r = GetBounds();
  const TRectF margins = Margins();
  const auto factor = [](float wanted, float length, float margin) {
    return IsNear(wanted, length) || length <= margin
               ? 1
               : std::max(0.0, double{wanted - margin} / (length - margin));
  };
  const double factorX = factor(width, r.Width(), margins.Left + margins.Right);
  const double factorY =
      ForceTextHeight() ? 1 : factor(height, r.Height(), margins.Top + margins.Bottom);
  if (GetCompleteText().isEmpty() || factorY == 0 || (factorX == 1 && factorY == 1)) return;
  {
    const TLayoutHold hold(FLayoutHold);
    const float before = FontHeight();
    const double squeezeBefore = Squeeze();
    if (factorY != 1) {
      FTextFont.SetHeight(static_cast<float>(
          std::max(kLowestFont, std::round(before * factorY / kLowestFont) * kLowestFont)));
    }
    FValues.StoreSqueeze(FValues.Squeeze * factorX * before / FontHeight());
    // The maximum width changes by the same factor as the letters, so that all line breaks remain.
    FMaxWidth *= static_cast<float>(FontHeight() * Squeeze() / (before * squeezeBefore));
  }
  RecreateCharacters();
}

void TzelText::ResetSize() {
  const TLayoutHold hold(FLayoutHold);
  FTextFont.SetHeight(TZWDeShapeFontRec2().Size);
  FValues.StoreSqueeze(100);
  SetRefPoint({});
}

void TzelText::LayOutInBox(const QString& text, float width, float height) {
  const TShapeUpdate update(*this);
  ResetSize();
  StoreText(Formatted(text));
  ScaleTo(width, height);
}

void TzelText::KeepWithoutLayout(const QString& text) {
  const TShapeUpdate update(*this);
  if (!FInCreation) ReturnToCreation();
  ResetSize();
  FBox = {};
  StoreBounds(FBox);
  TzelPackage::SetText(text);
}

void TzelText::Resize(float width, float height) {
  const TShapeAction action(*this, TZWDeAction::zwacSizing);
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  if (!FInCreation) return ScaleTo(width, height);
  // The bottom of the box that the user draws becomes the base line of the first line.
  const TPointF corner = GetBounds().TopLeft();
  FBox = {0, -std::max(height, 0.0f), std::max(width, 0.0f), 0};
  SetRefPoint(corner + TPointF(AnchorOf(FBox), FBox.Height()));
  PlaceCharacters();
}

void TzelText::SetBounds(float left, float top, float width, float height) {
  const TRectF box(left, top, left + std::max(width, 0.0f), top + std::max(height, 0.0f));
  const TShapeAction action(*this, TZWDeAction::zwacSizing);
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  Resize(box.Width(), box.Height());
  MoveBy(AnchorOf(box) - AnchorOf(GetBounds()), top - GetBounds().Top);
}

bool TzelText::PointOnShape(TPointF p, float fuzz, bool editing) const {
  if (!TzelPackage::PointOnShape(p, fuzz, editing)) return false;
  if (HasBrush() || HasPicture() || HasGradient()) return true;
  const TRectF inner = GetBounds().Grown(-std::max(fuzz, 0.0f));
  return !inner.Contains(TZWDeUtils::RotatePoint(p, -Rotation(), RefPoint()));
}

}  // namespace orv
