#include "driver/modeldb/fonts/character_tables.h"

#include <numeric>

#include "base/fixed_text.h"
#include "base/little_endian.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/model/font_records.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

constexpr int32_t kMostTables = 1000;
constexpr size_t kFirstPrintable = 32;

uint16_t ParseHexWidth(std::string_view digits) {
  uint16_t width = 0;
  for (const char c : digits) {
    const std::string_view all = "0123456789ABCDEFabcdef";
    const size_t value = all.find(c);
    if (value == std::string_view::npos) break;
    width = static_cast<uint16_t>(width << 4 | (value < 16 ? value : value - 6));
  }
  return width;
}

// Two bytes a width, from the character `first` on.
template <typename Table>
void TakeBinaryWidths(Table& table, size_t first, std::string_view bytes) {
  for (size_t i = 0; 2 * i + 1 < bytes.size() && first + i + 1 < table.Widths.size(); ++i)
    table.Widths[first + i + 1] = base::LoadLe<uint16_t>(&bytes[2 * i]);
}

// Lines of 32 widths, four hexadecimal digits each. False when a line is missing.
template <typename Table>
bool TakeTextWidths(Table& table, size_t first, int lines, const std::string& key,
                    const ModelSection& section) {
  constexpr size_t kWidthsInLine = 32;
  constexpr size_t kDigits = 4;
  for (int line = 0; line < lines; ++line) {
    const std::string text =
        section.Text(key + "_" + std::to_string(line + 1), kWidthsInLine * kDigits);
    if (text.empty()) return false;
    for (size_t i = 0; i * kDigits < text.size(); ++i)
      table.Widths[first + line * kWidthsInLine + i + 1] =
          ParseHexWidth(std::string_view(text).substr(i * kDigits, kDigits));
  }
  return true;
}

template <typename Table>
std::optional<Table> LoadWidths(const std::string& key, const std::string& section,
                                const ModelSource& source, size_t first, int lines) {
  Table table;
  const ModelSection values(source, section);
  const auto binary =
      source.IsPath() ? std::nullopt : values.Find(key + "_bin", sizeof table.Widths);
  if (binary)
    TakeBinaryWidths(table, first, *binary);
  else if (!TakeTextWidths(table, first, lines, key, values))
    return std::nullopt;
  return table;
}

}  // namespace

std::vector<CharMap> LoadCharMaps(int block) {
  const ModelSection section(block, "AnsiToOem");
  std::vector<CharMap> maps;
  const int32_t count = std::min(section.Number("AnsiToOemNum"), kMostTables);
  for (int i = 0; i < count; ++i) {
    CharMap& map = maps.emplace_back();
    map.Number = static_cast<int16_t>(i);
    std::iota(std::begin(map.Codes), std::begin(map.Codes) + 256, uint8_t{0});
    const std::string codes = section.Text(AppendNumber("AnsiToOem", i), 256);
    if (codes.size() > kFirstPrintable)  // control characters stay what they are
      std::copy(codes.begin() + kFirstPrintable, codes.end(), map.Codes + kFirstPrintable);
  }
  return maps;
}

std::vector<FormatTable> LoadFormatTables(int block) {
  const ModelSection section(block, "FormatTables");
  std::vector<FormatTable> tables;
  const int32_t count = std::min(section.Number("FormatTablesNum"), kMostTables);
  for (int i = 0; i < count; ++i) {
    FormatTable& table = tables.emplace_back();
    table.Id = static_cast<int16_t>(kFirstFormat + i);
    base::SetText(table.Name, section.Text(AppendNumber("Name", i), 15));
    const std::string digits = section.Text(AppendNumber("FormatTable", i), 256);
    for (size_t code = 0; code < digits.size(); ++code)
      if (digits[code] == '1') table.Allow(static_cast<uint8_t>(code));
  }
  return tables;
}

std::optional<ProportTable> LoadProportTable(const std::string& key, const std::string& section,
                                             const ModelSource& source) {
  return LoadWidths<ProportTable>(key, section, source, kFirstPrintable, 7);
}

std::optional<UnicodeProportTable> LoadUnicodeProportTable(const std::string& key,
                                                           const std::string& section,
                                                           const ModelSource& source) {
  return LoadWidths<UnicodeProportTable>(key, section, source, 0, 31);
}

}  // namespace thermdrv
