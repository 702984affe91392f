#include "driver/modeldb/loading/card_images.h"

#include "base/ascii.h"
#include "base/fixed_text.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/fonts/character_tables.h"
#include "driver/modeldb/fonts/font_options.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

constexpr int kFirstCustomFont = 100;

// Writes a text as a string literal of the template language.
std::string QuoteForTemplate(std::string_view text) {
  std::string quoted = "\"";
  for (const char c : text) {
    if (base::IsLetter(c) || base::IsDigit(c)) {
      quoted += c;
      continue;
    }
    const auto byte = static_cast<uint8_t>(c);
    quoted += '\\';
    for (const int shift : {6, 3, 0}) quoted += static_cast<char>('0' + (byte >> shift & 7));
  }
  return quoted + '"';
}

// Replaces a backslash and three octal digits, \\, \e, \n, \r and \t by the byte they stand for.
std::string DecodeEscapedText(std::string_view text) {
  constexpr std::string_view kLetters = "\\enrt";
  constexpr std::string_view kBytes = "\\\x1b\n\r\t";
  std::string decoded;
  while (!text.empty()) {
    const std::string_view digits = text.substr(1, 3);
    const size_t letter = text.size() > 1 ? kLetters.find(text[1]) : std::string_view::npos;
    size_t length = 1;
    if (text.front() != '\\') {
      decoded += text.front();
    } else if (digits.size() == 3 &&
               digits.find_first_not_of("01234567") == std::string_view::npos) {
      decoded +=
          static_cast<char>((digits[0] - '0') << 6 | (digits[1] - '0') << 3 | (digits[2] - '0'));
      length = 4;
    } else if (letter != std::string_view::npos) {
      decoded += kBytes[letter];
      length = 2;
    } else {
      decoded += '\\';
    }
    text.remove_prefix(length);
  }
  return decoded;
}

class CardImageReader {
 public:
  CardImageReader(PrinterModel& model, const DriverDevMode* devMode, int slot, std::string path)
      : FModel(model), FDevMode(devMode), FSlot(slot), FPath(std::move(path)) {}

  // The model's own card, whose texts the driver's text mode uses too.
  void ReadCustomCard() {
    const ModelSection card(FPath, "CARD");
    const auto text = [&](const char* key) { return DecodeEscapedText(card.Text(key, 79)); };
    FModel.Card = {.DefFont = text("DefFont"),
                   .DefFontHeight = card.Number("DefFontHeight"),
                   .EndOfLine = text("EndOfLine"),
                   .EndOfLabel = text("EndOfLabel"),
                   .InvOn = text("InvOn"),
                   .InvOff = text("InvOff")};
    FCustom = true;
  }

  bool Read() {
    ReadFormats();
    if (!ReadFonts()) return false;
    ReadGraphics();
    return true;
  }

 private:
  ModelSection Section(const char* name, int index) const {
    return {FPath, name + std::to_string(index)};
  }

  void ReadFormats() {
    constexpr int kUnnumberedFormat = 1100;
    for (int i = 1;; ++i) {
      const ModelSection section = Section("FORMAT", i);
      const auto id = section.Find("Id", 31);
      if (!id) return;
      FormatTable& table = FModel.FormatTables.emplace_back();
      table.Id = static_cast<int16_t>(id->empty() ? kUnnumberedFormat : ParseDecimal(*id));
      base::SetText(table.Name, section.Text("Name", 15));
      std::array<int32_t, 256> codes;
      ParseIntList(section.Text("Codes", 2000), codes, -1);
      for (const int32_t code : codes)
        if (code >= 0 && code <= 255) table.Allow(static_cast<uint8_t>(code));
    }
  }

  bool ReadFonts() {
    for (int i = 0;; ++i) {
      const ModelSection section = Section("FONT", i);
      const std::string downloaded = section.Text("Downloaded", 31);
      if (downloaded.empty()) return true;
      if (ParseDecimal(downloaded) != 0 && !ReadFont(section, "FONT" + std::to_string(i), i))
        return false;
    }
  }

  bool ReadFont(const ModelSection& section, const std::string& name, int index) {
    const auto word = [&](const char* key, int missing = 0) {
      return static_cast<int16_t>(section.Number(key, missing));
    };
    DeviceFont font;
    const auto widths = LoadProportTable("ProportTable", name, FPath);
    if (!widths) return false;
    FModel.ProportTables.push_back(*widths);
    font.ProportTable = static_cast<int16_t>(FModel.ProportTables.size());
    font.Unicode = word("Unicode");
    if (font.Unicode) {
      const auto unicodeWidths = LoadUnicodeProportTable("UnicodeProportTable", name, FPath);
      if (!unicodeWidths) return false;
      FModel.UnicodeProportTables.push_back(*unicodeWidths);
      font.ProportTable = static_cast<int16_t>(FModel.UnicodeProportTables.size());
    }

    font.Number = static_cast<int16_t>(FCustom ? kFirstCustomFont + index : word("DownloadID"));
    font.CardSlot = static_cast<int16_t>(FSlot);
    base::SetText(font.Family, section.Text("Name", 39));
    base::SetText(font.OrigFaceName, section.Text("OrigFaceName", 39));
    font.RecallTemplate = static_cast<int32_t>(AppendToStringPool(
        FModel.RecallTemplates, RecallTemplate(section.Text("RecallEsc", 1023))));
    font.XYIndependent = word("XYIndependent");
    font.Width = word("AveWidth");
    font.Height = word("Height");
    if (font.Width == 0) font.Width = 10;
    if (font.Height == 0) font.Height = 10;
    font.MinWidth = word("MinWidth");
    font.MinHeight = word("MinHeight");
    font.ExtLeading = word("ExtLeading");
    font.IntLeading = word("IntLeading");
    font.Descent = word("Descent");
    ReadExpansions(section, "XExpansions", font.XExpansions);
    ReadExpansions(section, "YExpansions", font.YExpansions);
    font.YExpansionCount = CountExpansions(font.YExpansions);
    font.Italic = word("Italic");
    font.Bold = word("Bold");
    font.VectorFont = word("VectorFont");
    font.FontFamily = static_cast<uint8_t>(word("Family") & 0xF0);
    font.MinPitch = word("MinPitch", FModel.ObjectCapabilities["MCFntMinPitch"_param]);
    font.MaxPitch = word("MaxPitch", FModel.ObjectCapabilities["MCFntMaxPitch"_param]);
    font.Codepage = word("CharSet");
    font.UnicodeEncoding = word("UnicodeEncoding");
    if (FModel.Capabilities["EscapingType"_param] == 2 && TakesUnicode(FModel, FDevMode))
      font.UnicodeEncoding = 2;
    font.DBCharWidth = word("DBCharWidth");
    font.Format = word("FormatID", kFirstFormat);
    FModel.Fonts.push_back(font);
    return true;
  }

  // Reads a list of expansion factors; a font without one is offered at factor 1, its own size.
  static void ReadExpansions(const ModelSection& section, const char* key,
                             uint8_t (&factors)[kFontExpansions]) {
    ParseExpansionList(section.Text(key, 127), factors);
    if (factors[0] == kNoExpansion) factors[0] = 1;
  }

  // The font's recall command. For a font on the model's own card, the driver adds position, size
  // and data around it.
  std::string RecallTemplate(const std::string& recall) const {
    if (!FCustom) return recall;
    const auto whenInverse = [](std::string_view text) {
      return "{Flag&2048?" + QuoteForTemplate(text) + ":\"\"}";
    };
    return "{x#4}\\000{y#4}\\000{xThick#4}\\000{yThick#4}\\000{width#4}\\000{ID#3}\\000" + recall +
           "\\000" + whenInverse(FModel.Card.InvOn) + "{Data}" + whenInverse(FModel.Card.InvOff) +
           "\\000";
  }

  void ReadGraphics() {
    for (int i = 0;; ++i) {
      const ModelSection section = Section("GRAPHIC", i);
      const std::string downloaded = section.Text("Downloaded", 31);
      if (downloaded.empty()) return;
      if (ParseDecimal(downloaded) == 0) continue;
      FModel.StoredGraphics.push_back(
          {.CardSlot = static_cast<int16_t>(FSlot),
           .DownloadID = static_cast<int16_t>(section.Number("DownloadID")),
           .Name = section.Text("Name", 299),
           .Width = section.Number("Width"),
           .Height = section.Number("Height"),
           .RecallTemplate = section.Text("RecallEsc", 1023)});
    }
  }

  PrinterModel& FModel;
  const DriverDevMode* const FDevMode;
  const int FSlot;
  const std::string FPath;
  bool FCustom = false;
};

// Only a file with the value "CardSize" describes a memory card.
bool DescribesCard(const std::string& path) {
  return !path.empty() && ModelSection(path, "CARD").Has("CardSize");
}

}  // namespace

bool LoadCardImages(PrinterModel& model, const DriverDevMode* devMode) {
  constexpr int kSlots = 4;
  if (model.Capabilities["CustomFonts"_param] != 0) {
    const std::string folder(FolderPart(model.DataFilePath));
    const std::string path = folder + "CUSTOM.MMC";
    if (folder.empty() || !DescribesCard(path)) return true;
    CardImageReader reader(model, devMode, 0, path);
    reader.ReadCustomCard();
    return reader.Read();
  }
  for (int slot = 0; devMode && slot < kSlots; ++slot) {
    const std::string path = GetSlotImagePath(*devMode, slot, model.DataFilePath);
    if (DescribesCard(path) && !CardImageReader(model, devMode, slot, path).Read()) return false;
  }
  return true;
}

}  // namespace thermdrv
