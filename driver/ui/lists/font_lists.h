// Loads and saves the barcode fonts and command fonts in a printer's settings.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/printer/model_loading.h"
#include "driver/ui/printer/printer_values.h"

namespace thermui {

inline constexpr size_t kLongestFontName = 39;

enum BarcodeKind : int32_t { kLinear, kPdf417, kMaxiCode, kDataMatrix, kQr, kRss };

// The types of a command font's prefix and suffix. Beware: CommandKind, the similar enumeration for
// custom commands, has the values 2 and 3 swapped.
enum AffixType : int32_t { kNoAffix, kFileAffix, kTextAffix, kParsedAffix };

template <typename Record>
struct Font {
  std::string Name;
  Record Settings{};
};
using BarcodeFontList = std::vector<Font<BarcodeFontRecord>>;
using CommandFontList = std::vector<Font<CommandFontRecord>>;

// Pairs the names and records that the model database has read.
template <typename Set>
auto NamedFonts(const Set& set) {
  std::vector<Font<typename decltype(Set::Records)::value_type>> fonts;
  for (size_t i = 0; i < set.Records.size(); ++i)
    fonts.push_back({set.Fonts[i].Family, set.Records[i]});
  return fonts;
}

// Loads the printer's fonts. If the printer has never stored any, stores the model's default fonts
// first.
BarcodeFontList LoadBarcodeFontList(const PrinterModel& model);
CommandFontList LoadCommandFontList(const PrinterModel& model);

// Adds the fonts to `change`, which replaces all fonts of this kind in the printer's settings once
// it is stored.
void SaveFonts(const BarcodeFontList& fonts, PrinterDataChange& change);
void SaveFonts(const CommandFontList& fonts, PrinterDataChange& change);

struct BarcodeFontField {
  const char* Key;  // the field's name in a settings file
  size_t Offset;
  size_t Size;

  int32_t ValueIn(const BarcodeFontRecord& record) const;
};

// The fields that apply to fonts of this kind, in the order of a settings file.
std::vector<BarcodeFontField> BarcodeFontFields(int32_t kind);

}  // namespace thermui
