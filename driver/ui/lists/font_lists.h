// The barcode fonts and command fonts that a printer keeps.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/printer/model_loading.h"
#include "driver/ui/printer/printer_values.h"

namespace thermui {

inline constexpr size_t kLongestFontName = 39;

enum BarcodeKind : int32_t { kLinear, kPdf417, kMaxiCode, kDataMatrix, kQr, kRss };

// Of a command font's prefix and suffix. A custom command has 2 and 3 the other way round.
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

// A printer that has never stored any gets the model's defaults stored at once.
BarcodeFontList LoadBarcodeFontList(const PrinterModel& model);
CommandFontList LoadCommandFontList(const PrinterModel& model);

// They replace the printer's fonts when the change is stored.
void SaveFonts(const BarcodeFontList& fonts, PrinterDataChange& change);
void SaveFonts(const CommandFontList& fonts, PrinterDataChange& change);

struct BarcodeFontField {
  const char* Key;  // in a settings file
  size_t Offset;
  size_t Size;

  int32_t ValueIn(const BarcodeFontRecord& record) const;
};

// The fields that count for a font of this kind, in the order of a settings file.
std::vector<BarcodeFontField> BarcodeFontFields(int32_t kind);

}  // namespace thermui
