#include "model/objects/barcodes/binding/linear_drawing.h"

#include "drawing/geometry/rounding.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

constexpr int kGuardBar = 0x8000;  // added to the width of a guard bar

int WidthOf(uint16_t word) {
  return word % kGuardBar;
}

// Rows of the bitmap. When corner marks are drawn, the bottoms of the bars are counted from the
// lower edge of the upper band.
struct TRows {
  int TextHeight = 0;
  int TextTop = 0;
  int BarTop = 0;
  int LongBottom = 0;
  int ShortBottom = 0;
  int Height = 0;
};

TRows RowsOf(TzelBarcodeType type, const TDrawData& data) {
  const int height = data.BarCodeHeight;
  TRows rows{.BarTop = data.WSBars, .LongBottom = height, .ShortBottom = height, .Height = height};
  if (data.HumanReadLine) {
    const int smallest = type == bcBarcode_PZN ? 8 : data.DPMM == 8 ? 5 : 4;
    rows.TextHeight = std::max(smallest, RoundToEven(height / 10.0));
    const int half = RoundToEven(rows.TextHeight / 2.0);
    rows.LongBottom = height - (HasGuardBars(type) ? half : rows.TextHeight) - 1;
    rows.ShortBottom = rows.LongBottom - (HasGuardBars(type) ? half : 0);
    rows.TextTop = rows.ShortBottom + 1;
    if (type == bcBarcode_Add_On2 || type == bcBarcode_Add_On5) {
      rows.TextTop = data.WSBars;
      rows.BarTop += rows.TextHeight + 1;
    }
  }
  if (data.WSBars > 0)
    rows.Height = std::max(rows.LongBottom + 2 * data.WSBars, rows.TextTop + rows.TextHeight);
  return rows;
}

double TextWidthOf(QString line, TzelBarcodeType type, const TDrawData& data, int textHeight,
                   int barsWidth) {
  if (HasGuardBars(type)) return barsWidth;
  if (type == bcBarcode_PZN) line.replace(0, 1, QStringLiteral("PZN - "));
  if (line.isEmpty()) return 0;
  const double charWidth = data.GetCharWidth(textHeight, line);
  const auto length = static_cast<double>(line.size());
  return RoundToEven(barsWidth / length) >= charWidth ? length * charWidth * 1.1 : barsWidth;
}

void FillBars(TBarcodeBitmap& bitmap, std::span<const uint16_t> words, int x, int top,
              int longBottom, int shortTop, int shortBottom) {
  bitmap.Bars.reserve(words.size() / 2 + 1);
  for (size_t i = 0; i < words.size(); x += WidthOf(words[i++])) {
    const int right = x + WidthOf(words[i]);
    if (words[i] > kGuardBar) {
      bitmap.Fill({x, top, right, longBottom});
    } else if (i % 2 == 0) {
      bitmap.Fill({x, shortTop, right, shortBottom});
    }
  }
}

}  // namespace

bool HasGuardBars(TzelBarcodeType type) {
  return type == bcBarcode_EAN_8 || type == bcBarcode_EAN_13 || type == bcBarcode_JAN_8 ||
         type == bcBarcode_JAN_13 || type == bcBarcode_UPC_A || type == bcBarcode_UPC_E ||
         type == bcBarcode_UPC_E0;
}

int BitmapHeight(TzelBarcodeType type, const TDrawData& data) {
  return RowsOf(type, data).Height;
}

void DrawBarcode(TorvBarCodeResult& result, std::span<const uint16_t> bars, TBarcodeBitmap& bitmap,
                 TzelBarcodeType type, const TDrawData& data) {
  if (data.BarCodeHeight <= 0) return;
  const TRows rows = RowsOf(type, data);
  const int module = data.SmallBarSize;
  const int left = result.WSAreaSize + data.WSBars;
  std::vector<int> edges{left};
  edges.reserve(bars.size() + 1);
  for (const uint16_t word : bars) edges.push_back(edges.back() + WidthOf(word));
  const int right = edges.back();

  result.Width = right + left;
  result.Height = rows.Height;
  result.LongBCLine = rows.LongBottom;
  result.SmallBCLine = rows.ShortBottom;
  result.SetPoints(0, {left, rows.BarTop});
  if (data.HumanReadLine) {
    result.TextHeight = rows.TextHeight;
    result.TextWidth = TextWidthOf(result.HumanReadLine, type, data, rows.TextHeight, right - left);
    const int indent = HasGuardBars(type) ? 0 : RoundToEven((result.Width - result.TextWidth) / 2);
    result.SetPoints(1, {left + indent, rows.TextTop});
  }

  bitmap = {};
  bitmap.Width = result.Width;
  bitmap.Height = result.Height;
  bitmap.Module = {module, 0};
  if (data.BigBarSize % module != 0) bitmap.Edges = std::move(edges);

  const int bottom = rows.LongBottom + data.WSBars;
  int shortTop = rows.BarTop;
  if (type == bcBarcode_Postnet) {
    result.SmallBCLine = RoundToEven(data.DPMM * 1.33);
    shortTop = bottom - result.SmallBCLine;
  }
  FillBars(bitmap, bars, left, rows.BarTop, bottom, shortTop, rows.ShortBottom + data.WSBars);
  if (data.UpBars)
    bitmap.Fill({left - module, rows.BarTop, right + module, rows.BarTop + data.BearerHeight});
  if (data.DownBars)
    bitmap.Fill({left - module, bottom - data.BearerHeight, right + module, bottom});
  if (data.WSBars > 0) {
    bitmap.MarkCorners({data.WSBars, rows.BarTop, right + result.WSAreaSize, bottom}, data.WSBars);
  }
}

}  // namespace orv
