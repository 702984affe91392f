#include "driver/modeldb/fonts/barcode_fonts.h"

#include <cstring>

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/fonts/font_options.h"
#include "driver/modeldb/storage/companion_files.h"
#include "driver/modeldb/storage/printer_data.h"

namespace thermdrv {
namespace {

enum BarcodeKind : int32_t { kLinear, kPdf417, kMaxiCode, kDataMatrix, kQR, kRSS };

// Flags of the text line above and below the bars.
constexpr int32_t kHasTextLine = 0xC;

BarcodeFontRecord ReadRecord(const ModelSection& section) {
  const auto word = [&](const char* key) { return static_cast<int16_t>(section.Number(key)); };
  constexpr int kPdf417Type = 22;
  BarcodeFontRecord record{};
  record.Type = word("ID");
  record.UseHeight = word("UseHeight");
  record.JoinMode = section.Number("JoinMode");
  record.StripTrailingSpaces = static_cast<int16_t>(
      section.Number("StripTrailingSpaces", record.Type == kPdf417Type ? 0 : 1));
  record.Kind = section.Number("Kind");
  const int32_t flags = section.Number("Flags");
  switch (record.Kind) {
    default:
      record.Kind = kLinear;
      [[fallthrough]];
    case kLinear:
      record.Linear = {section.Number("Height"), section.Number("Ratio"), word("Expansion"), flags};
      break;
    case kPdf417:
      record.Pdf417 = {word("Height"),  word("Width"), word("Security"),
                       word("Columns"), word("Rows"),  flags};
      break;
    case kMaxiCode:
      record.MaxiCode = {word("Mode"), flags};
      break;
    case kDataMatrix:
      record.DataMatrix = {
          word("Width"), word("Height"), word("Columns"), word("Rows"),    word("FormatID"),
          word("ECC"),   word("Border"), word("Mirror"),  word("Inverse"), word("QuietZone"),
          flags};
      break;
    case kQR:
      record.QR = {word("Model"), word("Correction"), word("Mask"), word("Expansion"), flags};
      break;
    case kRSS:
      record.RSS = {section.Number("Height"), section.Number("RSSType"), word("Expansion"), flags};
      break;
  }
  return record;
}

// Copies a stored record without the settings of other kinds of symbol.
BarcodeFontRecord KeepOwnKind(const BarcodeFontRecord& stored) {
  BarcodeFontRecord record{};
  std::memcpy(&record, &stored, offsetof(BarcodeFontRecord, Linear));
  switch (record.Kind) {
    default:
      record.Kind = kLinear;
      [[fallthrough]];
    case kLinear:
      record.Linear = stored.Linear;
      break;
    case kPdf417:
      record.Pdf417 = stored.Pdf417;
      break;
    case kMaxiCode:
      record.MaxiCode = stored.MaxiCode;
      break;
    case kDataMatrix:
      record.DataMatrix = stored.DataMatrix;
      break;
    case kQR:
      record.QR = stored.QR;
      break;
    case kRSS:
      record.RSS = stored.RSS;
      break;
  }
  return record;
}

int ExpansionOf(const BarcodeFontRecord& record) {
  switch (record.Kind) {
    case kLinear:
      return record.Linear.Expansion;
    case kQR:
      return record.QR.Expansion;
    case kRSS:
      return record.RSS.Expansion;
    default:
      return 0;
  }
}

// The width in dots of one character of a linear barcode at expansion 1.
int CharacterWidth(int type) {
  switch (type) {
    case 1:
    case 2:
    case 3:
    case 4:
      return 8;
    case 5:
      return 28;
    case 6:
      return 9;
    case 7:
    case 8:
    case 11:
      return 7;
    case 9:
      return 4;
    default:
      return 14;
  }
}

void SetSize(DeviceFont& font, const BarcodeFontRecord& record, int64_t width, int64_t height) {
  const auto clamp = [](int64_t dots) {
    return static_cast<int16_t>(std::clamp<int64_t>(dots, INT16_MIN, INT16_MAX));
  };
  const bool smallestIsOne = record.Kind == kLinear || record.Kind == kRSS;
  font.Width = clamp(width);
  font.Height = clamp(height);
  font.MinWidth = smallestIsOne ? 1 : font.Width;
  font.MinHeight = smallestIsOne ? 1 : font.Height;
}

DeviceFont MakeDeviceFont(int index, std::string_view name, const BarcodeFontRecord& record,
                          int expansion) {
  DeviceFont font;
  font.Number = static_cast<int16_t>(index & 0xFF);
  font.BarcodeFont = static_cast<int16_t>(index);
  base::SetText(font.Family, name);
  font.Height = font.MinHeight = 20;
  font.Width = font.MinWidth = static_cast<int16_t>(expansion * 3 / 2 + 1);
  OfferInOwnSize(font);
  base::SetText(font.OrigFaceName, record.UseHeight ? "Courier New" : "Arial");
  font.FontFamily = record.UseHeight ? '1' : ' ';
  font.VectorFont = record.UseHeight ? 2 : 0;
  if (record.UseHeight) return font;

  const auto withTextLine = [](const auto& part) {
    return int64_t{part.Height} + (part.Flags & kHasTextLine ? part.Expansion * 10 : 0);
  };
  switch (record.Kind) {
    case kLinear:
      SetSize(font, record, expansion * CharacterWidth(record.Type), withTextLine(record.Linear));
      break;
    case kPdf417:
      SetSize(font, record, 10 * record.Pdf417.Height, 10 * record.Pdf417.Width);
      break;
    case kMaxiCode:
      SetSize(font, record, 20, 20);
      break;
    case kDataMatrix:
      SetSize(font, record, 10 * record.DataMatrix.Width, 10 * record.DataMatrix.Height);
      break;
    case kQR:
      SetSize(font, record, 10 * expansion, 10 * expansion);
      break;
    case kRSS:
      SetSize(font, record, 4 * font.Width, withTextLine(record.RSS));
      break;
  }
  return font;
}

BarcodeFontSet LoadBarcodeFontsFromPrinterData(platform::Handle printer, uint32_t count) {
  BarcodeFontSet set;
  for (uint32_t index = 0; index < count; ++index) {
    const std::string key = kBarcodeFontsKey + std::to_string(index);
    BarcodeFontRecord stored;
    const auto name = ReadPrinterText(printer, key, "Name");
    if (!name || !ReadPrinterRecord(printer, key, "Data", &stored, sizeof stored)) break;
    set.Records.push_back(KeepOwnKind(stored));
    set.Fonts.push_back(MakeDeviceFont(static_cast<int>(index), *name, set.Records.back(),
                                       ExpansionOf(set.Records.back())));
  }
  return set;
}

}  // namespace

BarcodeFontSet LoadBarcodeFonts(const PrinterModel& model) {
  if (const auto count = ReadPrinterNumber(model.Printer, kBarcodeFontsKey, "BarcodeFontNum"))
    return LoadBarcodeFontsFromPrinterData(model.Printer, *count);
  return LoadBarcodeFontFile(MakeBarFontFilePath(model.DataFilePath));
}

BarcodeFontSet LoadBarcodeFontFile(const std::string& path) {
  BarcodeFontSet set;
  for (int index = 0;; ++index) {
    const ModelSection section(path, "BARFONT" + std::to_string(index));
    if (section.Text("ID", 31).empty()) return set;
    set.Records.push_back(ReadRecord(section));
    set.Fonts.push_back(MakeDeviceFont(index, section.Text("Name", 39), set.Records.back(),
                                       static_cast<int16_t>(section.Number("Expansion"))));
  }
}

}  // namespace thermdrv
