#include "driver/modeldb/compiler/font_sections.h"

#include <algorithm>
#include <charconv>

#include "base/little_endian.h"
#include "base/number_text.h"
#include "base/text.h"

namespace thermdrv::compiler {
namespace {

constexpr int kFirstPrintable = 32;
constexpr char kNotPrintable = 27;  // the driver prints a blank instead

// The fields of a font's line, in the order in which the driver reads them.
constexpr std::string_view kFontKeys[] = {
    "Family",      "OrigFaceName", "Esc",        "Width",           "Height",
    "MinWidth",    "MinHeight",    "ExtLeading", "IntLeading",      "Descent",
    "XExpansions", "YExpansions",  "bItalic",    "bBold",           "bVectorFont",
    "FontFamily",  "ProportTable", "AnsiToOem",  "MinPitch",        "MaxPitch",
    "Format",      "Codepage",     "Unicode",    "UnicodeEncoding", "DBCharWidth"};

int CodePageOf(const std::string& charSet) {
  constexpr struct {
    std::string_view CharSet;
    int CodePage;
  } kCodePages[] = {{"0", 1252},   {"161", 1253}, {"162", 1254}, {"177", 1255},
                    {"178", 1256}, {"186", 1257}, {"204", 1251}, {"238", 1250}};
  for (const auto& entry : kCodePages)
    if (entry.CharSet == charSet) return entry.CodePage;
  throw SourceError("no code page for the character set " + charSet);
}

// Returns whether the code page defines this code. In the table, an undefined code is mapped to
// itself.
bool IsDefined(const std::array<char16_t, 256>& page, int code) {
  return code < 0x80 || code >= 0xA0 || page[code] != code;
}

std::string MakeCharMap(int codePage) {
  const auto& page = base::CodePageTable(codePage);
  std::string map(256, ' ');
  for (int code = kFirstPrintable; code < 256; ++code)
    map[code] = IsDefined(page, code) ? static_cast<char>(code) : kNotPrintable;
  return map;
}

const std::string& Value(const SourceSection& section, const std::string& key) {
  const auto found = section.find(key);
  if (found == section.end()) throw SourceError("no value for " + key);
  return found->second;
}

// Returns the widths of a typeface. They are stored in groups, and the key of each group is its
// first character.
std::map<char16_t, uint16_t> ReadWidths(const SourceSection& section) {
  std::map<char16_t, uint16_t> widths;
  for (const auto& [first, run] : section) {
    uint16_t character = 0;
    std::from_chars(first.data(), first.data() + first.size(), character, 16);
    for (const std::string& width : SplitList(run, ' ')) {
      const auto dots = base::ParseInteger<uint16_t>(width);
      if (!dots) throw SourceError("no width: " + width);
      widths[character++] = *dots;
    }
  }
  return widths;
}

std::string MakeWidthTable(const SourceSection& section, int codePage, uint16_t otherwise) {
  const std::map<char16_t, uint16_t> widths = ReadWidths(section);
  std::string table((256 - kFirstPrintable) * 2, '\0');
  for (int code = kFirstPrintable; code < 256; ++code) {
    const auto width = widths.find(base::CodePageTable(codePage)[code]);
    base::StoreLe<uint16_t>(&table[2 * (code - kFirstPrintable)],
                            width == widths.end() ? otherwise : width->second);
  }
  return table;
}

std::string JoinFontLine(const SourceSection& font) {
  std::string line;
  for (const std::string_view key : kFontKeys) {
    const std::string& value = Value(font, std::string(key));
    const bool quoted = value.find(',') != std::string::npos;
    line += (line.empty() ? "" : ",") + (quoted ? '"' + value + '"' : value);
  }
  return line;
}

}  // namespace

void AddFonts(ModelDescription& model, const SourceSection& fonts, const SourceText& typefaces,
              const SourceText& widths) {
  Section& resolution = model.Sections["Resolution0"];
  Section& tables = model.Sections["ProportTables"];
  Section& maps = model.Sections["AnsiToOem"];
  const std::vector<std::string> charSets = SplitList(Value(fonts, "CharSets"), '|');
  for (size_t i = 0; i < charSets.size(); ++i)
    maps["AnsiToOem" + std::to_string(i)] = MakeCharMap(CodePageOf(charSets[i]));
  maps["AnsiToOemNum"] = std::to_string(charSets.size());

  std::map<std::string, int> tableNumbers;
  int count = 0;
  for (size_t i = 0; i < charSets.size(); ++i) {
    const int codePage = CodePageOf(charSets[i]);
    for (const std::string& face : SplitList(Value(fonts, "Faces"), '|')) {
      SourceSection font = typefaces.at("All");
      const auto typeface = typefaces.find(face);
      if (typeface == typefaces.end()) throw SourceError("no typeface " + face);
      for (const auto& [key, value] : typeface->second) font[key] = value;

      font["Family"] = font["OrigFaceName"] = face;
      font["Codepage"] = charSets[i];
      font["AnsiToOem"] = std::to_string(i);
      font["ProportTable"] = "0";
      if (const std::string& name = font["Widths"]; !name.empty()) {
        int& number = tableNumbers[name + charSets[i]];
        if (number == 0) {
          number = static_cast<int>(tableNumbers.size());
          tables["ProportTable" + std::to_string(number) + "_bin"] = MakeWidthTable(
              widths.at(name), codePage, *base::ParseInteger<uint16_t>(font["Width"]));
        }
        font["ProportTable"] = std::to_string(number);
      }

      const std::string section = i == 0 ? face : face + " " + std::to_string(codePage);
      model.Sections[section]["font"] = JoinFontLine(font);
      resolution["Font" + std::to_string(count++)] = section + ",12";
    }
  }
  tables["ProportTableNum"] = std::to_string(tableNumbers.size());
  tables["ProportTableRes"] = typefaces.at("All").at("Em");

  // Each font has its own character set.
  Section& constants = model.Sections["ConstParams"];
  constants["NumFonts"] = constants["NumFontsCP"] = std::to_string(count);
  constants["NumFontsNoCP"] = "0";
}

}  // namespace thermdrv::compiler
