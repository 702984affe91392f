#include "model/objects/barcodes/binding/databar_binding.h"

#include "barcode/barq2d.h"
#include "drawing/geometry/rounding.h"
#include "model/objects/barcodes/binding/library_words.h"

namespace orv::TorvFirm2DBarCode {
namespace {

constexpr int kCompositeRowHeight = 2;
constexpr int kStackedOmnidirectional = 3;

// The library returns a vertical line for each column of dark pixels.
int Encode(const QString& code, TBarcodeBitmap& bitmap, const TDataBarRequest& request) {
  TLibraryBuffer starts;
  TLibraryBuffer tops;
  TLibraryBuffer ends;
  TLibraryBuffer bottoms;
  bitmap = {};
  const int result = rss_Barcode(
      LibraryText(code), LibraryText(request.CompositeData), starts.Data(), tops.Data(),
      ends.Data(), bottoms.Data(), request.SmallBarSize, request.BarCodeHeight, request.Symbology,
      request.Mode, kCompositeRowHeight, !request.CompositeData.isEmpty());
  if (result != 0) return result;
  bitmap.Width = starts[0];
  bitmap.Height = starts[1];
  for (size_t i = 0; const uint16_t x : starts.List(2)) {
    const TRect line(x, tops[i], ends[i] + 1, bottoms[i] + 1);
    TRect* const last = bitmap.Bars.empty() ? nullptr : &bitmap.Bars.back();
    if (last && last->Right == line.Left && last->Top == line.Top) {
      last->Right = line.Right;
    } else {
      bitmap.Bars.push_back(line);
    }
    ++i;
  }
  return 0;
}

// Returns the height of the composite component with the separator below it. Everything above the
// bars has an even Top, so the first bar with an odd one lies below.
int CompositeHeight(const TBarcodeBitmap& bitmap, const TDataBarRequest& request) {
  if (request.CompositeData.isEmpty()) return 0;
  const auto first = std::ranges::find_if(
      bitmap.Bars, [](const TRect& bar) { return bar.Top % kCompositeRowHeight != 0; });
  return first == bitmap.Bars.end() ? 0 : first->Top;
}

// Turns a stacked symbol, whose rows are 5, 1 and 7 pixels high, into one with two high rows.
void StretchRows(TBarcodeBitmap& bitmap, int top, const TDataBarRequest& request) {
  const int gap = 3 * request.NarrowElement;
  const int half = std::max(RoundToEven((request.BarCodeHeight - top - gap) / 2.0), 1);
  const int separatorTop = top + half + 1;
  const int separatorBottom = separatorTop + gap + 1;
  bitmap.Height = separatorBottom + half;
  const auto stretched = [&](int y) {
    if (y <= top) return y;
    return y == top + 5 ? separatorTop : y == top + 6 ? separatorBottom : bitmap.Height;
  };
  for (TRect& bar : bitmap.Bars) {
    bar.Top = stretched(bar.Top);
    bar.Bottom = stretched(bar.Bottom);
  }
}

TorvBarCodeResult Finish(int callResult, TBarcodeBitmap& bitmap, int module, int compositeHeight) {
  TorvBarCodeResult result;
  result.CallResult = callResult;
  if (bitmap.Bars.empty()) return result;
  BeginSymbol(bitmap, result, {bitmap.Width, bitmap.Height}, {module, 0});
  result.SetPoints(0, bitmap.Bars.front().TopLeft());
  result.SetPoints(2, {compositeHeight, 0});
  return result;
}

}  // namespace

TorvBarCodeResult DrawRSS(const QString& code, TBarcodeBitmap& bitmap,
                          const TDataBarRequest& request) {
  const int result = Encode(code, bitmap, request);
  const int composite = CompositeHeight(bitmap, request);
  if (result == 0 && request.Mode == kStackedOmnidirectional)
    StretchRows(bitmap, composite, request);
  return Finish(result, bitmap, request.SmallBarSize, composite);
}

TorvBarCodeResult DrawRSSExpanded(const QString& code, TBarcodeBitmap& bitmap,
                                  TDataBarRequest request) {
  int result = Encode(code, bitmap, request);
  const int composite = CompositeHeight(bitmap, request);
  if (composite > 0) {
    request.BarCodeHeight -= composite;
    result = Encode(code, bitmap, request);
  }
  return Finish(result, bitmap, request.SmallBarSize, composite);
}

}  // namespace orv::TorvFirm2DBarCode
