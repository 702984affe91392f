// Settings, rendering and painting of the bars.
#include "model/objects/barcodes/parts/barcode_part.h"

#include "common/text/escapes.h"
#include "drawing/containers/layer.h"
#include "model/document/roots/package.h"
#include "model/objects/barcodes/binding/bars_painter.h"
#include "model/objects/barcodes/parts/bar_rules.h"
#include "model/objects/barcodes/parts/room.h"
#include "model/objects/outlines/ink.h"
#include "model/objects/outlines/nearness.h"

namespace orv {

TzelBarcodePart::TzelBarcodePart(TzelBarcodeType type) : FBarcodeType(type) {
  using enum TZWDeShapeStyle;
  SetShapeStyle(ShapeStyle() - zwssUsesGradient +
                TZWDeShapeStyles{zwssUsesLabel, zwssUsesPicture, zwssUsesPen});
}

QString TzelBarcodePart::GetBarcodeTypeAsText() const {
  const QString keyword = QString::fromLatin1(FactsOf(FBarcodeType).Keyword);
  return GetInterpretation() ? keyword : keyword.toLower();
}

int TzelBarcodePart::GetLayerResolution() const {
  if (const TZWDeLayer* const layer = GetLayer()) return layer->GetResolution();
  int resolution = 24;
  if (OnGetLayerResolution && FBarsOwner) OnGetLayerResolution(FBarsOwner->Package(), resolution);
  return std::max(resolution, 1);
}

float TzelBarcodePart::FirmRoundToRes(float mm) const {
  return TzelUtils::FirmRoundToRes(GetLayerResolution(), mm);
}

float TzelBarcodePart::NormalizeToLayerRes(double mm) const {
  return RoundToDecimals(FirmRoundToRes(static_cast<float>(mm)), 3);
}

TZWDeShapeBase& TzelBarcodePart::Recorder() {
  return FBarsOwner ? static_cast<TZWDeShapeBase&>(FBarsOwner->Package()) : *this;
}

void TzelBarcodePart::Change(const char* name, const std::function<void(TBarSettings&)>& change) {
  RecordChange(Recorder(), name, [&] {
    change(FSettings);
    Constrain();
    FNeedToRecalculate = true;
  });
}

void TzelBarcodePart::Constrain() {
  constexpr float kLeast = 0.01f;
  constexpr float kMost = 1000;
  TBarSettings& s = FSettings;
  for (float* const value :
       {&s.NarrowElement, &s.Ratio, &s.DotSize, &s.ModuleWidth, &s.ModuleHeight})
    *value = std::clamp(*value, kLeast, kMost);
  s.WSarea = std::clamp(s.WSarea, 0, static_cast<int>(kMost));
  s.AztecErrorLevel = std::clamp(s.AztecErrorLevel, 5, 95);
  if (FBarcodeType == TzelBarcodeType::bcBarcode_Code39) s.Ratio = std::clamp(s.Ratio, 2.0f, 3.0f);
}

void TzelBarcodePart::SetBars(bool value) {
  if (value != (FSettings.UpBar && FSettings.DownBar))
    Change("Bars", [=](TBarSettings& s) { s.UpBar = s.DownBar = value; });
}

void TzelBarcodePart::SetNarrowElement(float mm) {
  Set(&TBarSettings::NarrowElement, RoundToDecimals(FirmRoundToRes(mm), 2), "NarrowElement");
}

void TzelBarcodePart::SetRatio(float value) {
  if (value == FSettings.Ratio || !(value > 0)) return;
  const double narrowDots = double{FSettings.NarrowElement} * GetLayerResolution();
  auto ratio = static_cast<float>(RoundToEven(narrowDots * value) / narrowDots);
  if (FBarcodeType == TzelBarcodeType::bcBarcode_Code39) ratio = std::clamp(ratio, 2.0f, 3.0f);
  if (ratio > 0) Set(&TBarSettings::Ratio, ratio, "Ratio");
}

void TzelBarcodePart::SetWSArea(bool value) {
  Change("WSarea", [&](TBarSettings& s) {
    const int barHeight = GetRawBarcodeHeight();
    s.WSarea = value ? kMarkerBand : 0;
    StoreHeight(static_cast<float>(HeightWithBand(barHeight)));
  });
}

void TzelBarcodePart::SetText(const QString& value) {
  if (value == GetText()) return;
  const TShapeUpdate update(*this);
  FNeedToRecalculate = true;
  TzelCustomRectangle::SetText(value);
}

QString TzelBarcodePart::GetCompleteText() const {
  return TzelUtils::ParseForUnicodeChars(FSettings.Prefix + GetText() + FSettings.Suffix);
}

QString TzelBarcodePart::GetCompleteTextTrimmed() const {
  return TzelUtils::ParseForUnicodeChars(FSettings.Prefix + TrimmedData(GetText()) +
                                         FSettings.Suffix);
}

void TzelBarcodePart::NeedToRecalculate() {
  const TShapeUpdate update(Recorder());
  FNeedToRecalculate = true;
}

bool TzelBarcodePart::IsOutOfDate() const {
  return FNeedToRecalculate || FRenderedResolution != GetLayerResolution();
}

void TzelBarcodePart::DoEndUpdate() {
  if (FBarsOwner || UpdateCount() != 1 || !FNeedToRecalculate) return;
  RecalculateBarCode();
}

void TzelBarcodePart::RecalculateBarCode() {
  const TShapeUpdate update(Recorder());
  FNeedToRecalculate = false;
  FRenderedResolution = GetLayerResolution();
  FBitmap = {};
  FResult = GetText().isEmpty() ? TorvBarCodeResult() : Encode(FBitmap);
  if (FBitmap.IsEmpty()) {
    FWidth = 0;
  } else {
    const QSizeF size = SizeOfBitmap();
    FResult.BarcodeWidth = FWidth = static_cast<float>(size.width());
    FHeight = static_cast<float>(size.height());
  }
  FBarsOwner ? FBarsOwner->BarsRendered() : PlaceAt({GetBounds().Left, GetBounds().Bottom}, 0);
}

QSizeF TzelBarcodePart::SizeOfBitmap() const {
  const double modules = 1.0 * FBitmap.Width / FInternalResolution;
  return QSizeF(modules * NarrowElement() * CoordsPixelsPerMMConvertValue, FBitmap.Height);
}

int TzelBarcodePart::GetRawBarcodeHeight() const {
  const int wanted = RoundToEven(BarcodeHeight());
  if (FSettings.WSarea <= 0) return wanted;
  // The band for the corner marks adds to the height. How much depends on the readable line, whose
  // height depends on that of the bars, so the height is found by trial.
  int height = std::max(wanted - 2 * FSettings.WSarea, 1);
  while (HeightWithBand(height) < wanted) ++height;
  return height;
}

TPoint TzelBarcodePart::ResizePoint(TPoint p) const {
  return {p.x / FInternalResolution, p.y};
}

float TzelBarcodePart::GetSilentSize() const {
  constexpr float kSilentSize = 10;
  return kSilentSize * NarrowElement() * CoordsPixelsPerMMConvertValue /
         static_cast<float>(FInternalResolution);
}

void TzelBarcodePart::StoreHeight(float height) {
  constexpr float kHighest = 30000;
  FHeight = height > 0 ? std::min(height, kHighest) : 0;
}

void TzelBarcodePart::PlaceAt(TPointF anchor, double share) {
  constexpr float kLowest = 0.1f;
  const double left = anchor.x - share * FWidth;
  const bool isFlat = FBitmap.IsEmpty() && FHeight <= kLowest;
  const TRectF box(left, isFlat ? anchor.y : anchor.y - FHeight, left + FWidth,
                   isFlat ? anchor.y + kLowest : anchor.y);
  if (box != GetBounds()) SetBox(box);
}

void TzelBarcodePart::Resize(float width, float height) {
  const TShapeUpdate update(Recorder());
  if (FBitmap.IsEmpty()) {
    FWidth = std::max(width, 0.0f);
  } else {
    FitModules(width, height);
    Constrain();
  }
  StoreHeight(height);
  FNeedToRecalculate = true;
}

void TzelBarcodePart::FitModules(float width, float /*height*/) {
  if (IsNear(width, FWidth)) return;
  const double modules = 1.0 * FBitmap.Width / FInternalResolution;
  FSettings.NarrowElement = NormalizeToLayerRes(width / modules / CoordsPixelsPerMMConvertValue);
}

TBarColors TzelBarcodePart::Colors() const {
  const TzelPackage* const barcode = FBarsOwner ? &FBarsOwner->Package() : nullptr;
  const TColor pen = barcode ? barcode->GetPenColor() : GetPenColor();
  const TColor brush = barcode ? barcode->GetBrushColor() : GetBrushColor();
  if (FSettings.Inverted) return {brush == clNone ? clWhite : brush, pen};
  return {pen, brush};
}

int TzelBarcodePart::DarkZone() const {
  const bool isMatrix = FBitmap.Module.y > 0;
  return FSettings.Inverted && isMatrix ? FBitmap.QuietZone : 0;
}

TBarsPainter TzelBarcodePart::Painter(TPlacement place, int rotation, bool isOnPaper) const {
  const TZWDeShapeBase& turned =
      FBarsOwner ? static_cast<const TZWDeShapeBase&>(FBarsOwner->Package()) : *this;
  // The centre is rounded to a whole dot, so that bars on whole dots stay there after the rotation.
  const QPoint center = place.Dot(turned.RotationPoint());
  const QTransform turn = QTransform::fromTranslate(center.x(), center.y())
                              .rotate(QuarterTurns(-double{turned.Rotation()} - rotation) * 90)
                              .translate(-center.x(), -center.y());
  const TRectF box = BitmapBox();
  const auto hasRoom = [&turned, place](const QRectF& onCanvas) {
    const QRectF r = onCanvas.translated(-place.X, -place.Y);
    TRectF onPage(r.left(), r.top(), r.right(), r.bottom());
    onPage.Zoom(1 / place.Zoom);
    return HasRoom(turned, onPage);
  };
  return {FBitmap,
          {.Box = {place.Exact(box.TopLeft()), place.Exact(box.BottomRight())},
           .Turn = turn,
           .IsOnPaper = isOnPaper,
           .DarkZone = DarkZone()},
          hasRoom};
}

void TzelBarcodePart::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                            const TzelDeviceCapsInfo* device) {
  TBarColors colors = Colors();
  if (FSettings.DrawTransparent && !FSettings.Inverted) colors.Background = clNone;
  colors = {FineInk(colors.Bars, device), FineInk(colors.Background, device)};
  Painter({x, y, zoom}, rotation, !IsScreen(device)).Paint(canvas, colors);
}

}  // namespace orv
