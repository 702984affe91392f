#include "driver/render/symbologies/font_symbols.h"

#include <bit>
#include <cstring>
#include <optional>
#include <string>

#include "base/fixed_text.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/symbologies/barcode_records.h"
#include "driver/render/symbologies/check_digits.h"
#include "driver/render/symbologies/code128.h"
#include "driver/render/symbologies/symbol_sizes.h"
#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {
namespace {

using base::IsOneOf;
using Bytes = std::vector<uint8_t>;

enum FontFlag : int32_t {
  kTextBelow = 0x4,
  kTextAbove = 0x8,
  kAddsCheckDigit = 0x800,
  kDescenders = 0x1000,
};
constexpr int kVerificationShift = 26;

// Returns the number of quarter turns, which one of the bits 4 to 7 stands for.
uint8_t RotationOf(int32_t flags) {
  const unsigned bits = flags >> 4 & 15;
  return std::has_single_bit(bits) ? static_cast<uint8_t>(std::countr_zero(bits)) : 0;
}

template <typename Record>
Bytes Pack(Record record, int16_t type, std::string_view data) {
  record.Head = {kRecordLength<Record>, type};
  if constexpr (requires { record.DataLength; }) {
    if (data.size() > UINT16_MAX) return {};
    record.DataLength = static_cast<uint16_t>(data.size());
  }
  Bytes bytes(sizeof record + data.size());
  std::memcpy(bytes.data(), &record, sizeof record);
  std::ranges::copy(data, bytes.begin() + sizeof record);
  return bytes;
}

uint16_t Word(int32_t value) {
  return static_cast<uint16_t>(value);
}

// Returns the size of a MicroPDF417 symbol. The font dialog stores the columns in Rows, but
// settings files may have either order.
int MicroPdf417Index(int columns, int rows) {
  return std::min(SizeIndex(kMicroPdf417Sizes, {.Rows = rows, .Columns = columns}),
                  SizeIndex(kMicroPdf417Sizes, {.Rows = columns, .Columns = rows}));
}

Bytes BuildPdf417Record(const BarcodeFontRecord& font, std::string_view data) {
  const auto& pdf = font.Pdf417;
  Pdf417Shape shape{Word(pdf.Width),   Word(pdf.Height), Word(pdf.Security),
                    Word(pdf.Columns), Word(pdf.Rows),   RotationOf(pdf.Flags)};
  if (font.Type == "PDF417"_barcode) return Pack(Pdf417Record{.Shape = shape}, font.Type, data);
  shape.Security = Word(MicroPdf417Index(pdf.Columns, pdf.Rows));
  return Pack(ShortPdf417Record{.Shape = shape}, font.Type, data);
}

Bytes BuildDataMatrixRecord(const BarcodeFontRecord& font, std::string_view data) {
  const auto& matrix = font.DataMatrix;
  return Pack(DataMatrixRecord{.ModuleWidth = Word(matrix.Width),
                               .ModuleHeight = Word(matrix.Height),
                               .Rows = Word(matrix.Rows),
                               .Columns = Word(matrix.Columns),
                               .Rotation = RotationOf(matrix.Flags),
                               .FormatId = matrix.FormatID,
                               .Ecc = Word(matrix.ECC)},
              font.Type, data);
}

// Creates the record of a MaxiCode symbol. In the modes for carriers, the text begins with the
// service class, the country and the postal code. With mode 1, the country determines which of
// these modes is used.
Bytes BuildMaxiCodeRecord(const BarcodeFontRecord& font, std::string_view data) {
  constexpr size_t kShortestCarrierText = 16;
  constexpr int32_t kUnitedStates = 840;
  constexpr char kEndOfTransmission = 4;
  MaxiCodeRecord record{.Rotation = RotationOf(font.MaxiCode.Flags), .Mode = font.MaxiCode.Mode};
  if (IsOneOf(font.MaxiCode.Mode, 1, 2, 3) && data.size() >= kShortestCarrierText) {
    if (record.Mode == 1) record.Mode = ParseDecimal(data.substr(3, 3)) == kUnitedStates ? 2 : 3;
    const size_t postalLength = record.Mode == 2 ? 9 : 6;
    base::SetText(record.ServiceClass, data.substr(0, 3));
    base::SetText(record.Country, data.substr(3, 3));
    base::SetText(record.PostalCode, data.substr(6, postalLength));
    data.remove_prefix(6 + postalLength);
  }
  (std::string(data) + kEndOfTransmission).copy(record.Message, sizeof record.Message);
  return Pack(record, font.Type, {});
}

Bytes BuildQrRecord(const BarcodeFontRecord& font, std::string_view data) {
  const auto& qr = font.QR;
  return Pack(QrRecord{.Module = Word(qr.Expansion),
                       .Rotation = RotationOf(qr.Flags),
                       .Model = qr.Model,
                       .Correction = qr.Correction,
                       .Mask = static_cast<int16_t>(qr.Mask <= 9 ? '0' + qr.Mask : qr.Mask)},
              font.Type, data);
}

// Returns the height of the bars. The font's height includes the line of text.
template <typename Settings>
int32_t BarHeight(const BarcodeFontRecord& font, const Settings& bars, int32_t fontHeight,
                  int32_t textLine) {
  if (!font.UseHeight) return bars.Height;
  return std::max(fontHeight - (bars.Flags & (kTextBelow | kTextAbove) ? textLine : 0), 1);
}

Bytes BuildRssRecord(const BarcodeFontRecord& font, std::string_view data, int32_t fontHeight) {
  const auto& rss = font.RSS;
  const int32_t height = BarHeight(font, rss, fontHeight, 10 * rss.Expansion);
  return Pack(RssRecord{.Bars = {Word(height), Word(rss.Expansion), RotationOf(rss.Flags)},
                        .Subtype = Word(rss.RSSType),
                        .TextLine = (rss.Flags & (kTextBelow | kTextAbove)) != 0},
              font.Type, data);
}

// Converts a text to the data of a linear barcode. Returns nullopt when the symbol could not
// contain all of it.
std::optional<std::string> PrepareLinearData(int type, std::string_view text, bool addsGs1Marker) {
  constexpr std::pair<int, Code128Mode> kModes[] = {
      {"CODE128A"_barcode, Code128Mode::OnlyA},
      {"CODE128B"_barcode, Code128Mode::OnlyB},
      {"CODE128C"_barcode, Code128Mode::OnlyC},
      {"C128PHARMACY"_barcode, Code128Mode::OnlyC},
      {"CODE128"_barcode, Code128Mode::Automatic},
      {"UCC128"_barcode, Code128Mode::Automatic},
      {"EAN128"_barcode, Code128Mode::Automatic},
      {"CODE128 AUTO A"_barcode, Code128Mode::AutomaticWithoutB}};
  std::string data(text);
  if (type == "CODE39"_barcode && data.size() > 1 && data.front() == '*' && data.back() == '*')
    return data.substr(1, data.size() - 2);
  if (IsOneOf(type, "UCC128"_barcode, "EAN128"_barcode) && !addsGs1Marker &&
      !data.starts_with("\\1"))
    data = std::string("\\1").append(text);
  for (const auto& [code128Type, mode] : kModes) {
    if (code128Type != type) continue;
    data = ConvertFncEscapes(data);
    if (LosesCharacters(data, mode)) return {};
    return EncodeCode128(data, mode);
  }
  return data;
}

// Estimates the width of a symbol in modules. Returns 0 for types without a rule.
int32_t EstimateModules(int type, int32_t length, int32_t narrow, int32_t wide) {
  const int main = WithoutAddOn(type);
  const int32_t addOn = AddOnDigits(type) == 0 ? 0 : AddOnDigits(type) == 2 ? 16 : 40;
  if (IsEan13(main) || main == "UPC_A"_barcode) return 96 + addOn;
  if (IsEan8(main) || main == "UPC_E"_barcode) return 67 + addOn;
  if (IsOneOf(type, "I2OF5"_barcode, "MSI"_barcode))
    return (2 * length + 1) * wide + 3 * (length + 2) * narrow;
  if (IsOneOf(type, "CODE39"_barcode, "CODE93"_barcode))
    return (7 * length + 13) * narrow + 3 * (length + 2) * wide;
  if (IsPlainCode128(type) || type == "EAN128"_barcode) return 11 * length + 24;
  if (type == "CODABAR"_barcode) return 2 * length * (3 * narrow + wide);
  if (IsPostnet(type)) return 50 * length + 14;
  return type == "BOOKLAND"_barcode ? 8 * length : 0;
}

FontSymbol BuildLinearBarcodeRecord(const BarcodeFontRecord& font, std::string_view text,
                                    const FontSymbolOptions& options) {
  constexpr int32_t kFixedTextLine = 40;
  const auto& linear = font.Linear;
  const int32_t flags = linear.Flags;
  std::optional<std::string> prepared = PrepareLinearData(font.Type, text, options.AddsGs1Marker);
  if (!prepared) return {};
  std::string& data = *prepared;
  if (flags & kAddsCheckDigit) AddCheckDigit(font.Type, data);

  const auto ratioByte = [&](int index) { return static_cast<uint8_t>(linear.Ratio >> 8 * index); };
  const int32_t height =
      BarHeight(font, linear, options.FontHeight,
                options.HasFixedTextLine ? kFixedTextLine : 10 * linear.Expansion);
  const LinearRecord record{
      .Bars = {static_cast<int16_t>(height), ratioByte(3), ratioByte(2)},
      .NarrowSpace = ratioByte(1),
      .WideSpace = ratioByte(0),
      .Look = {.Module = static_cast<uint8_t>(linear.Expansion),
               .Rotation = RotationOf(flags),
               .TextLine = static_cast<uint8_t>(flags & kTextAbove   ? 2
                                                : flags & kTextBelow ? 1
                                                                     : 0),
               .Descenders = (flags & kDescenders) != 0},
      .Verification = static_cast<int16_t>(static_cast<uint32_t>(flags) >> kVerificationShift)};

  const int32_t modules = EstimateModules(font.Type, static_cast<int32_t>(data.size()),
                                          record.Bars.Narrow, record.Bars.Wide);
  FontSymbol symbol{Pack(record, font.Type, data), modules * record.Look.Module, height};
  if (record.Look.Rotation % 2 != 0) std::swap(symbol.Width, symbol.Height);
  return symbol;
}

}  // namespace

FontSymbol BuildFontSymbol(const BarcodeFontRecord& font, std::string_view text,
                           const FontSymbolOptions& options) {
  if (IsPdf417(font.Type)) return {BuildPdf417Record(font, text)};
  if (IsDataMatrix(font.Type)) return {BuildDataMatrixRecord(font, text)};
  if (IsQr(font.Type)) return {BuildQrRecord(font, text)};
  if (font.Type == "MAXICODE"_barcode) return {BuildMaxiCodeRecord(font, text)};
  if (font.Type == "RSS"_barcode) return {BuildRssRecord(font, text, options.FontHeight)};
  return BuildLinearBarcodeRecord(font, text, options);
}

}  // namespace thermdrv
