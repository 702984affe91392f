#include "driver/modeldb/fonts/command_fonts.h"

#include <charconv>

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/fonts/font_options.h"
#include "driver/modeldb/storage/companion_files.h"
#include "driver/modeldb/storage/printer_data.h"

namespace thermdrv {
namespace {

enum AffixType : int32_t { kNone, kPlainText };

// Decodes a text in which a backslash and two hexadecimal digits stand for one byte.
std::string DecodeHexBytes(std::string_view text) {
  std::string bytes;
  for (size_t i = 0; i < text.size(); ++i) {
    uint8_t byte = 0;
    const char* const digits = text.data() + i + 1;
    if (text[i] == '\\' && i + 2 < text.size() &&
        std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
      bytes += static_cast<char>(byte);
      i += 2;
    } else {
      bytes += text[i];
    }
  }
  return bytes;
}

std::string ReadAffix(const ModelSection& section, int32_t type, std::string_view key) {
  if (type == kNone) return {};
  return type == kPlainText ? section.Text(key, 255) : DecodeHexBytes(section.Text(key, 499));
}

DeviceFont MakeDeviceFont(int index, std::string_view name) {
  DeviceFont font;
  font.Number = font.CommandFont = static_cast<int16_t>(index);
  base::SetText(font.Family, name);
  base::SetText(font.OrigFaceName, "Courier New");
  font.Height = font.Width = font.MinHeight = font.MinWidth = 20;
  OfferInOwnSize(font);
  font.FontFamily = '1';
  font.VectorFont = 2;
  return font;
}

CommandFontSet LoadCommandFontsFromPrinterData(platform::Handle printer, uint32_t count) {
  CommandFontSet set;
  for (uint32_t index = 0; index < count; ++index) {
    const std::string key = kCommandFontsKey + std::to_string(index);
    CommandFontRecord record;
    const auto name = ReadPrinterText(printer, key, "Name");
    if (!name || !ReadPrinterRecord(printer, key, "Data", &record, sizeof record)) break;
    record.Prefix[sizeof record.Prefix - 1] = record.Suffix[sizeof record.Suffix - 1] = '\0';
    set.Records.push_back(record);
    set.Fonts.push_back(MakeDeviceFont(static_cast<int>(index), *name));
  }
  return set;
}

}  // namespace

CommandFontSet LoadCommandFonts(const PrinterModel& model) {
  if (const auto count = ReadPrinterNumber(model.Printer, kCommandFontsKey, "CommandFontNum"))
    return LoadCommandFontsFromPrinterData(model.Printer, *count);
  return LoadCommandFontFile(MakeCompanionPath(model.DataFilePath, ".CMF"));
}

CommandFontSet LoadCommandFontFile(const std::string& path) {
  CommandFontSet set;
  for (int index = 0;; ++index) {
    const ModelSection section(path, "COMMAND_FONT" + std::to_string(index));
    const std::string name = section.Text("Name", 39);
    if (name.empty()) return set;
    CommandFontRecord& record = set.Records.emplace_back();
    record.JoinMode = section.Number("JoinMode");
    record.Location = section.Number("Location");
    record.PrefixType = section.Number("PrefixType");
    record.SuffixType = section.Number("SuffixType");
    base::SetText(record.Prefix, ReadAffix(section, record.PrefixType, "Prefix"));
    base::SetText(record.Suffix, ReadAffix(section, record.SuffixType, "Suffix"));
    set.Fonts.push_back(MakeDeviceFont(index, name));
  }
}

}  // namespace thermdrv
