#include "model/objects/barcodes/parts/stacked_parts.h"

#include "model/objects/barcodes/binding/databar_binding.h"

namespace orv {

using namespace TorvFirm2DBarCode;

TorvBarCodeResult TCodablockBars::Encode(TBarcodeBitmap& bitmap) {
  // The rows are whole pixels, so the symbol is a little higher or lower than requested. Its height
  // is stored, and must result in the same symbol when the document is loaded.
  constexpr int kAttempts = 3;
  const QString data = GetCompleteTextTrimmed();
  TorvBarCodeResult result;
  int height = GetRawBarcodeHeight();
  for (int i = 0; i < kAttempts; ++i) {
    result = DrawCodaBlock(data, bitmap, FInternalResolution, height, RoundToEven(FSettings.Ratio));
    if (bitmap.IsEmpty() || std::exchange(height, result.Height) == result.Height) break;
  }
  DrawWSBars(bitmap, FSettings.WSarea, FInternalResolution, result);
  return result;
}

bool TzelBarcodePart_RSS14_Basic::HasMode(TzelRSS14Mode mode) const {
  return BarcodeType() == TzelBarcodeType::bcBarcode_RSS14 && FSettings.RSS14Mode == mode;
}

float TzelBarcodePart_RSS14_Basic::WantedHeight() const {
  if (!HasMode(TzelRSS14Mode::rssStackedOmni)) return BarcodeHeight();
  const float least = 23 + (FSettings.CompositeData.isEmpty() ? 0 : 11 * NarrowElement());
  return std::max(BarcodeHeight(), least * CoordsPixelsPerMMConvertValue);
}

TorvBarCodeResult TzelBarcodePart_RSS14_Basic::Encode(TBarcodeBitmap& bitmap) {
  TDataBarRequest request{
      .CompositeData = FSettings.CompositeData,
      .SmallBarSize = FInternalResolution,
      .BarCodeHeight = GetRawBarcodeHeight(),
      .NarrowElement = RoundToEven(NarrowElement() * CoordsPixelsPerMMConvertValue)};
  if (BarcodeType() == TzelBarcodeType::bcBarcode_RSS14) {
    request.BarCodeHeight = RoundToEven(WantedHeight());
    request.Mode = static_cast<int>(FSettings.RSS14Mode);
  } else if (BarcodeType() == TzelBarcodeType::bcBarcode_RSS14_Limited) {
    request.Symbology = TDataBarRequest::kLimited;
  } else {
    request.Symbology = TDataBarRequest::kExpanded;
    // The number of segments in a row.
    request.Mode = FSettings.ExpandedMode == TzelRSS14ExpandedMode::rssExpanded ? 20 : 2;
  }
  const QString data = GetCompleteTextTrimmed();
  TorvBarCodeResult result = request.Symbology == TDataBarRequest::kExpanded
                                 ? DrawRSSExpanded(data, bitmap, request)
                                 : DrawRSS(data, bitmap, request);
  DrawWSBars(bitmap, FSettings.WSarea, 10 * FInternalResolution, result);
  return result;
}

QSizeF TzelBarcodePart_RSS14_Basic::SizeOfBitmap() const {
  const QSizeF size = TzelBarcodePart::SizeOfBitmap();
  // In a stacked symbol, the height of the bitmap is counted in modules.
  return {size.width(), HasMode(TzelRSS14Mode::rssStacked)
                            ? size.height() * NarrowElement() * CoordsPixelsPerMMConvertValue
                            : WantedHeight()};
}

}  // namespace orv
