// Position, size and painting of a barcode.
#include "drawing/geometry/convert.h"
#include "model/objects/barcodes/binding/bars_painter.h"
#include "model/objects/barcodes/binding/linear_drawing.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/barcodes/parts/bar_rules.h"
#include "model/objects/outlines/self_layout.h"

namespace orv {

using TZWDeUtils::RotateRectToScreen;

namespace {

float Units(float mm) {
  return mm * CoordsPixelsPerMMConvertValue;
}

TRectF Shrunk(const TRectF& r, float x, float y) {
  return {r.Left + x, r.Top + y, r.Right - x, r.Bottom - y};
}

}  // namespace

TPointF TzelBarcode::AnchorOf(const TRectF& bars) const {
  return {std::lerp(double{bars.Left}, double{bars.Right}, ShareLeftOfAnchor(Alignment())),
          bars.Bottom};
}

void TzelBarcode::UpdateRefPoint() {
  const TShapeUpdate update(*this);
  SetRefPoint(AnchorOf(FBarcodePart->GetBounds()));
  PlaceParts();
}

void TzelBarcode::PlaceParts() {
  const TShapeUpdate update(*this);
  FBarcodePart->PlaceAt(RefPoint(), ShareLeftOfAnchor(Alignment()));
  TRectF bounds = FBarcodePart->GetBounds();
  // If the barcode has corner marks, a high readable line extends below the bars.
  if (const TRectF line = LineBox(); !line.IsEmpty())
    bounds.Bottom = std::max(bounds.Bottom, line.Bottom);
  StoreBounds(bounds);
  Changed();
}

void TzelBarcode::KeepingCorner(const std::function<void()>& change) {
  const TShapeUpdate update(*this);
  const TPointF corner = GetBounds().TopLeft();
  change();
  FBarcodePart->RecalculateBarCode();
  MoveTo(corner.x, corner.y);
}

void TzelBarcode::MoveBy(float x, float y) {
  if (x == 0 && y == 0) return;
  SetRefPoint(RefPoint() + TPointF(x, y));
  PlaceParts();
}

void TzelBarcode::Resize(float width, float height) {
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  const TRectF bounds = GetBounds();
  width = std::max(width, 0.0f);
  height = std::max(height - (bounds.Bottom - FBarcodePart->GetBounds().Bottom), 0.0f);
  if (!FBarcodePart->Bitmap().IsEmpty())
    return KeepingCorner([&] { FBarcodePart->Resize(width, height); });
  // The bars are aligned to the bottom of this box.
  FBarcodePart->Resize(width, height);
  SetRefPoint(AnchorOf(
      {bounds.Left, bounds.Top, bounds.Left + width, bounds.Top + FBarcodePart->Size().height()}));
  PlaceParts();
}

void TzelBarcode::SetBounds(float left, float top, float width, float height) {
  const TRectF bounds = GetBounds();
  if (TRectF(left, top, left + width, top + height) == bounds) return;
  const TShapeAction action(*this, TZWDeAction::zwacSizing);
  action.NotifyUndo();
  const TNotifyLock lock(*this);
  const TShapeUpdate update(*this);
  MoveTo(left, top);
  Resize(width, height);
}

void TzelBarcode::SnapBounds(float left, float top, float /*width*/, float /*height*/) {
  SetRefPoint({left, top});
  PlaceParts();
}

void TzelBarcode::SetPosition(TZWDeShapeRefPos place, float x, float y) {
  const TShapeUpdate update(*this);
  RenderPending();
  // The reference positions run clockwise from the bottom left corner. The last one is the centre.
  constexpr int kPointOfPlace[] = {3, 7, 0, 4, 1, 5, 2, 6};
  const TRectF r = GetBCRotatedBounds();
  const auto index = static_cast<size_t>(place);
  const TPointF from =
      index < std::size(kPointOfPlace) ? box::PointOf(r, kPointOfPlace[index]) : r.Center();
  MoveBy(x - from.x, y - from.y);
}

void TzelBarcode::SetRotation(float value) {
  TzelPackage::SetRotation(static_cast<float>(QuarterTurns(value) * 90));
}

void TzelBarcode::SetWSArea(bool value) {
  if (value == GetWSArea()) return;
  RecordChange(*this, "WSarea", [&] {
    // Keeps the bars in about the same place. The readable line takes a part of the band below
    // them.
    const float line = LineHeight() / (HasGuardBars(GetBarcodeType()) ? 2.0f : 1.0f);
    const auto band = static_cast<float>(value ? kMarkerBand : Settings().WSarea);
    const float below = HasLine() ? band - (line + 1) : band;
    FBarcodePart->SetWSArea(value);
    SetRefPoint(RefPoint() + (value ? TPointF(-band, below) : TPointF(band, -below)));
    FBarcodePart->RecalculateBarCode();
  });
}

TPointF TzelBarcode::FirmPointToMm(TPoint p) const {
  return {GetNarrowElement() * static_cast<float>(p.x),
          GetNarrowElement() * static_cast<float>(p.y)};
}

// Converts a pixel of the bitmap to millimetres. Scales by the bitmap's size, because the modules
// have a different size in each symbology.
TPointF TzelBarcode::FromBounds(TPoint dot) const {
  const TBarcodeBitmap& bitmap = FBarcodePart->Bitmap();
  if (bitmap.IsEmpty()) return {};
  const TRectF box = FBarcodePart->BitmapBox();
  const TPointF inBox(dot.x * box.Width() / static_cast<float>(bitmap.Width),
                      dot.y * box.Height() / static_cast<float>(bitmap.Height));
  return TZWDeUtils::InternalUnitsToMM(box.TopLeft() + inBox - GetBounds().TopLeft());
}

float TzelBarcode::GetWSAreaMarkerSize() const {
  return static_cast<float>(Settings().WSarea) / CoordsPixelsPerMMConvertValue;
}

float TzelBarcode::GetBarsHeight() const {
  return static_cast<float>(FBarcodePart->Result().LongBCLine) / CoordsPixelsPerMMConvertValue;
}

float TzelBarcode::GetLeft() const {
  return TzelPackage::GetLeft() + BarcodeStartPos().x;
}

void TzelBarcode::SetLeft(float mm) {
  if (mm == GetLeft()) return;
  RecordChange(*this, "Left", [&] {
    RenderPending();
    MoveBy(Units(mm - GetLeft()), 0);
  });
}

float TzelBarcode::GetWidth() const {
  return TzelPackage::GetWidth() - 2 * BarcodeStartPos().x;
}

float TzelBarcode::GetHeight() const {
  return GetInterpretation() ? TzelPackage::GetHeight() - GetWSAreaMarkerSize()
                             : FBarcodePart->GetHeight();
}

float TzelBarcode::GetHeightWithinMarks() const {
  // If there is a readable line, it lies in the lower band, and GetHeight has already subtracted
  // that band.
  return GetInterpretation() ? GetHeight() : GetHeight() - 2 * GetWSAreaMarkerSize();
}

void TzelBarcode::SetHeight(float mm) {
  if (mm == GetHeight()) return;
  RecordChange(*this, "Height", [&] {
    RenderPending();
    // Without a readable line, `mm` is the height of the bars. Like that of any rectangle, it
    // includes the pen.
    const float pen = GetInterpretation() ? 0 : Pen().Width();
    const float overhang = GetBounds().Bottom - FBarcodePart->GetBounds().Bottom;
    Resize(GetBounds().Width(), Units(mm - pen) + overhang);
  });
}

TRectF TzelBarcode::GetMMBounds() const {
  const TPointF inset(BarcodeStartPos().x, FromBounds({0, Settings().WSarea}).y);
  return Shrunk(TzelPackage::GetMMBounds(), inset.x, inset.y);
}

void TzelBarcode::SetMMBounds(float left, float top, float /*width*/, float height) {
  SetBounds(Units(left), Units(top), GetBounds().Width(), Units(height));
}

TRectF TzelBarcode::GetBCRotatedBounds() const {
  return RotateRectToScreen(Shrunk(GetBounds(), Units(BarcodeStartPos().x), 0), Rotation(),
                            RefPoint());
}

bool TzelBarcode::InRect(const TRectF& r) const {
  return TzelPackage::InRect(RotateRectToScreen(r, -Rotation(), RefPoint()));
}

TRectF TzelBarcode::CalculateExtent() const {
  TRectF box = FBarcodePart->BitmapBox();
  if (const auto zone = static_cast<float>(FBarcodePart->DarkZone()); zone > 0)
    box = box.Grown(zone * box.Width() / static_cast<float>(FBarcodePart->Bitmap().Width));
  const TRectF all = GetBounds().United(box);
  // Rounding the modules can enlarge the bars by a twelfth on each side.
  const float margin = 1 + std::max(all.Width(), all.Height()) / 12;
  return RotateRectToScreen(all.Grown(margin), Rotation(), RotationPoint());
}

void TzelBarcode::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                        const TzelDeviceCapsInfo* device) {
  FBarcodePart->Paint(canvas, x, y, zoom, rotation, device);
  const bool showsLine = !LineBox().IsEmpty();
  if (!showsLine && !CrossedOut) return;
  const TPlacement place{x, y, zoom};
  const TPainterState state(canvas);
  canvas.setWorldTransform(FBarcodePart->Painter(place, rotation, !IsScreen(device)).Following(),
                           true);
  if (const TRectF bars = FBarcodePart->GetBounds();
      GetInverted() && GetBounds().Bottom > bars.Bottom) {
    // The readable line is white here. Fill the background also below the bitmap, or the line would
    // be white on white there.
    const TRect below = place.Box({bars.Left, bars.Bottom, bars.Right, GetBounds().Bottom});
    canvas.fillRect(below.ToQt(), ToQColor(FBarcodePart->Colors().Background));
  }
  if (showsLine) GetItem(1)->Paint(canvas, x, y, zoom, 0, device);
  if (CrossedOut) CrossOut(canvas, place.Box(GetBounds()), device);
}

void TzelBarcode::PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) {
  TZWDeShapeBase::PaintIn(canvas, x, y, zoom, r);
}

TRect TzelBarcode::GetPaintedBox(double x, double y, double zoom, int rotation) const {
  if (FBarcodePart->Bitmap().IsEmpty()) return {};
  const TPlacement place{x, y, zoom};
  const TBarsPainter painter = FBarcodePart->Painter(place, rotation, true);
  QRectF box = painter.PaintedBox();
  if (const TRectF line = LineBox(); !line.IsEmpty()) {
    box |= painter.Following().mapRect(
        QRectF(place.Exact(line.TopLeft()), place.Exact(line.BottomRight())));
  }
  return TZWDeUtils::Rect(TRectF(box.left(), box.top(), box.right(), box.bottom()));
}

bool TzelBarcode::FitsInWholeDots(double zoom) const {
  return FBarcodePart->Painter({0, 0, zoom}, 0, true)
      .FitsInWholeDots(ShareLeftOfAnchor(Alignment()));
}

}  // namespace orv
