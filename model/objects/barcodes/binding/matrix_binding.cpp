#include "model/objects/barcodes/binding/matrix_binding.h"

#include <numeric>

#include "barcode/barq2d.h"
#include "common/text/escapes.h"
#include "drawing/geometry/rounding.h"
#include "model/objects/barcodes/binding/library_words.h"

namespace orv::TorvFirm2DBarCode {
namespace {

using TRow = std::span<const uint16_t>;
using TRows = std::vector<TRow>;

// Calls the encoder with its buffer and the options, and passes the encoded rows to `draw`.
TorvBarCodeResult DrawRows(const QString& code, TBarcodeBitmap& bitmap, auto draw, auto encoder,
                           auto... options) {
  TLibraryBuffer words;
  TorvBarCodeResult result;
  bitmap = {};
  result.CallResult = encoder(LibraryText(code), words.Data(), options...);
  if (result.CallResult != 0) return result;
  if (const TRows rows = words.Rows(); !rows.empty()) draw(rows, result);
  return result;
}

// Returns a function that draws the dark modules. Adjacent ones in a row become one rectangle.
auto ModuleDrawer(TBarcodeBitmap& bitmap, int size, uint16_t dark, int quietZone) {
  return [=, &bitmap](const TRows& rows, TorvBarCodeResult& result) {
    result.Rows = static_cast<int>(rows.size());
    result.Cols = static_cast<int>(rows.front().size());
    BeginSymbol(bitmap, result, {result.Cols * size, result.Rows * size}, {size, size}, quietZone);
    int top = 0;
    for (const TRow row : rows) {
      const auto x = [&](TRow::iterator at) { return static_cast<int>(at - row.begin()) * size; };
      for (auto begin = std::ranges::find(row, dark); begin != row.end();) {
        const auto end = std::find_if(begin, row.end(), [=](uint16_t w) { return w != dark; });
        bitmap.Bars.emplace_back(x(begin), top, x(end), top + size);
        begin = std::find(end, row.end(), dark);
      }
      top += size;
    }
  };
}

// Draws bars and gaps by turns, beginning with a bar. Returns the right edge of the last element.
int FillElements(TBarcodeBitmap& bitmap, TRow widths, int x, int top, int bottom) {
  for (size_t i = 0; i < widths.size(); x += widths[i++]) {
    if (i % 2 == 0) bitmap.Fill({x, top, x + widths[i], bottom});
  }
  return x;
}

bool IsFunction(QChar c) {
  return c >= kFirstFunctionCharacter && c <= kLastFunctionCharacter;
}

TorvBarCodeResult Refused(TBarcodeBitmap& bitmap) {
  bitmap = {};
  return TorvBarCodeResult::Refused();
}

int Sum(TRow widths) {
  return std::reduce(widths.begin(), widths.end(), 0);
}

struct TCodablockRow {
  explicit TCodablockRow(TRow row) {
    constexpr uint16_t kDataStart = 996;
    constexpr uint16_t kDataEnd = 999;
    const auto start = std::ranges::find(row, kDataStart);
    const auto end = std::ranges::find(row, kDataEnd);
    Start = {row.begin(), start};
    Data = {start + 1, end};
    Stop = {end + 1, row.end()};
  }

  TRow Start;
  TRow Data;
  TRow Stop;
};

}  // namespace

void BeginSymbol(TBarcodeBitmap& bitmap, TorvBarCodeResult& result, TPoint size, TPoint module,
                 int quietZone) {
  result.Width = bitmap.Width = size.x;
  result.Height = bitmap.Height = size.y;
  bitmap.Module = module;
  bitmap.QuietZone = quietZone * module.x;
}

TorvBarCodeResult DrawCodaBlock(const QString& code, TBarcodeBitmap& bitmap, int smallBarSize,
                                int barCodeHeight, int ratio) {
  const auto draw = [&](const TRows& rows, TorvBarCodeResult& result) {
    const int line = smallBarSize;
    const TCodablockRow first(rows.front());
    const int width = Sum(first.Start) + Sum(first.Data) + Sum(first.Stop);
    result.Rows = static_cast<int>(rows.size());
    const int rowHeight = std::max(RoundToEven(1.0 * barCodeHeight / result.Rows - line), 1);
    BeginSymbol(bitmap, result, {width, result.Rows * (rowHeight + line) + line}, {line, 0}, 10);

    // Start and stop patterns have no gaps between the rows. The rows of data are separated by
    // lines.
    int top = line;
    for (const TRow words : rows) {
      const TCodablockRow row(words);
      const int bottom = top + rowHeight + line;
      const int dataStart = FillElements(bitmap, row.Start, 0, top, bottom);
      const int dataEnd = FillElements(bitmap, row.Data, dataStart, top, bottom);
      FillElements(bitmap, row.Stop, dataEnd, top, bottom);
      bitmap.Fill({dataStart, bottom - line, dataEnd, bottom});
      top = bottom;
    }
    bitmap.Fill({0, 0, width, line});
    bitmap.Fill({0, top - line, width, top});
  };
  return DrawRows(code, bitmap, draw, codaBlockF_Barcode, smallBarSize, barCodeHeight, ratio);
}

TorvBarCodeResult DrawMicroPDF(const QString& code, TBarcodeBitmap& bitmap, int moduleWidth,
                               int moduleHeight, int ratio, TPDFVariant variant, int level) {
  const auto draw = [&](const TRows& rows, TorvBarCodeResult& result) {
    BeginSymbol(bitmap, result, {Sum(rows.front()), static_cast<int>(rows.size())},
                {moduleWidth, 1}, variant == TPDFVariant::MicroPDF417 ? 1 : 2);
    for (int y = 0; const TRow row : rows) {
      FillElements(bitmap, row, 0, y, y + 1);
      ++y;
    }
  };
  return DrawRows(code, bitmap, draw, microPDF_Barcode, moduleWidth, moduleHeight, ratio,
                  static_cast<int>(variant), level);
}

TorvBarCodeResult DrawQRCode(const QString& code, TBarcodeBitmap& bitmap, int dotWidth, int model,
                             int level, bool utf8Header) {
  // The encoder does not support FNC1 and similar characters, and would encode their code points as
  // text.
  if (std::ranges::any_of(code, IsFunction)) return Refused(bitmap);
  // The encoder takes one word for each byte. Converted to Latin-1, a euro sign or a Polish name
  // would contain question marks.
  const bool fitsLatin1 = QString::fromLatin1(code.toLatin1()) == code;
  const QByteArray bytes = utf8Header   ? "\xEF\xBB\xBF" + code.toUtf8()
                           : fitsLatin1 ? code.toLatin1()
                                        : code.toUtf8();
  return DrawRows(QString::fromLatin1(bytes), bitmap, ModuleDrawer(bitmap, dotWidth, 1, 4),
                  qrcode_Barcode, dotWidth, dotWidth, model, level);
}

TorvBarCodeResult DrawAztec(const QString& code, TBarcodeBitmap& bitmap, int dotWidth,
                            int errorPercentage) {
  return DrawRows(code, bitmap, ModuleDrawer(bitmap, dotWidth, 0, 0), aztec_Barcode,
                  errorPercentage);
}

TorvBarCodeResult DrawDatamtrx(const QString& code, TBarcodeBitmap& bitmap, int dotWidth,
                               bool asRectangle, TMatrixSize size) {
  return DrawRows(code, bitmap, ModuleDrawer(bitmap, dotWidth, 1, 1), datamatx_Barcode,
                  asRectangle ? 1 : -1, size.Rows, size.Cols);
}

TorvBarCodeResult DrawEanDatamtrx(const QString& code, TBarcodeBitmap& bitmap, int dotWidth,
                                  bool asRectangle, TMatrixSize size) {
  // The encoder would replace an unsupported character by "?".
  const auto isUnknown = [](QChar c) {
    const bool isControl = c >= u'\u2400' && c <= u'\u241F';
    return c > u'\x7F' && !isControl && !IsFunction(c);
  };
  if (std::ranges::any_of(code, isUnknown)) return Refused(bitmap);
  return DrawRows(code, bitmap, ModuleDrawer(bitmap, dotWidth, 1, 1), eandatamatx_Barcode,
                  asRectangle ? 1 : -1, size.Rows, size.Cols);
}

TorvBarCodeResult DrawMAXICODE(const QString& code, TBarcodeBitmap& bitmap, int mode,
                               int dotsPerMM) {
  struct TGeometry {
    int DotsPerMM;  // also the side of the square around a hexagon
    int Bullseye;
    TPoint Size;
    TPoint BullseyeOffset;
  };
  constexpr TGeometry kGeometries[] = {
      {8, 62, {212, 200}, {13, 7}}, {12, 92, {304, 300}, {18, 10}}, {24, 186, {631, 625}, {24, 8}}};

  TLibraryBuffer xs;
  TLibraryBuffer ys;
  TorvBarCodeResult result;
  bitmap = {};
  result.CallResult = ups_Barcode(LibraryText(code), xs.Data(), ys.Data(), mode, dotsPerMM);
  const TGeometry* const geometry =
      std::ranges::find(kGeometries, dotsPerMM, &TGeometry::DotsPerMM);
  if (result.CallResult != 0 || geometry == std::end(kGeometries)) return result;

  BeginSymbol(bitmap, result, geometry->Size, {1, 1});
  // The encoder counts positions from the bottom right corner.
  const TPoint last = geometry->Size - TPoint{dotsPerMM, dotsPerMM};
  const TPoint eye = last + geometry->BullseyeOffset - TPoint{xs[0], ys[0]};
  bitmap.Bullseye = {eye.x - geometry->Bullseye, eye.y - geometry->Bullseye, eye.x, eye.y};
  const size_t count = xs.List().size();
  for (size_t i = 1; i < count; ++i) {
    const TPoint corner = last - TPoint{xs[i], ys[i]};
    bitmap.Hexagons.emplace_back(corner.x, corner.y, corner.x + dotsPerMM, corner.y + dotsPerMM);
  }
  return result;
}

void DrawWSBars(TBarcodeBitmap& bitmap, int band, int module, TorvBarCodeResult& result) {
  if (band <= 0 || bitmap.IsEmpty()) return;
  const TRect symbol(band, band, band + bitmap.Width, band + bitmap.Height);
  bitmap.Grow(band);
  // The marks extend inwards by at most half the width of the band. Otherwise, nothing would be
  // left of them.
  bitmap.MarkCorners(symbol.Grown(std::min(module, band / 2)), band);
  result.SetPoints(0, symbol.TopLeft());
}

}  // namespace orv::TorvFirm2DBarCode
