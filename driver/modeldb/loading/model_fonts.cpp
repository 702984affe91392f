#include "driver/modeldb/loading/model_fonts.h"

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/fonts/barcode_fonts.h"
#include "driver/modeldb/fonts/command_fonts.h"
#include "driver/modeldb/fonts/font_options.h"
#include "driver/modeldb/loading/card_images.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

constexpr size_t kLongestValue = 499;

// The values of a font's section, which stand either under keys of their own or all in the line
// "font".
class FontValues {
 public:
  FontValues(std::string section, int block) : FSection(block, std::move(section)) {
    if (const auto line = FSection.Find("font", kLongestValue)) FFields = SplitQuotedFields(*line);
  }

  std::string Text(std::string_view key, size_t longest) {
    if (!FFields) return FSection.Text(key, longest);
    return FNext < FFields->size() ? (*FFields)[FNext++].substr(0, longest) : std::string();
  }
  int16_t Word(std::string_view key, int16_t missing = 0) {
    const std::string text = Text(key, kLongestNumber);
    return text.empty() ? missing : static_cast<int16_t>(ParseDecimal(text));
  }
  int16_t Flags(std::string_view key) {
    return static_cast<int16_t>(ParseBinaryDigits(Text(key, kLongestNumber)));
  }

 private:
  static constexpr size_t kLongestNumber = 31;

  ModelSection FSection;
  std::optional<std::vector<std::string>> FFields;
  size_t FNext = 0;
};

// The user's settings that change the list of fonts.
class FontSelection {
 public:
  FontSelection(const PrinterModel& model, const DriverDevMode* devMode)
      : FModel(model), FDevMode(devMode) {
    constexpr int kMarkpointDriver = 319;
    if (!devMode) return;
    FMarkpoint = GetInstallNumber(107) == kMarkpointDriver && Setting("Switch2"_param) != 0;
    const auto chosen = static_cast<uint32_t>(Setting("CPDefault"_param));
    FDefaultCharSet = model.CodePages[chosen < model.CodePages.size() ? chosen : 0].CharSet;
  }

  void Add(const DeviceFont& font, std::vector<DeviceFont>& fonts) const {
    const bool anyCodePage = font.Codepage == -1;
    if (anyCodePage || font.Codepage == FDefaultCharSet || (font.Codepage != 0 && font.Unicode))
      fonts.push_back(font);
    const std::string family(base::TextOf(font.Family));
    if (FMarkpoint) base::SetText(fonts.emplace_back(font).Family, "Markpoint" + family);
    if (anyCodePage || !FDevMode) return;
    const auto page = std::ranges::find(FModel.CodePages, font.Codepage, &CodePageEntry::CharSet);
    if (page == FModel.CodePages.end()) return;
    if (Setting("CPSel0"_param + static_cast<int>(page - FModel.CodePages.begin())) == 0) return;
    constexpr size_t kLongestFaceName = 31;
    const std::string name = family + " (" + std::string(base::TextOf(page->Name)) + ")";
    base::SetText(fonts.emplace_back(font).Family, name.substr(0, kLongestFaceName));
  }

 private:
  int32_t Setting(int number) const { return GetDevModeParam(*FDevMode, number); }

  const PrinterModel& FModel;
  const DriverDevMode* const FDevMode;
  bool FMarkpoint = false;
  int32_t FDefaultCharSet = 0;
};

template <typename FontSet, typename Records>
void AddFonts(PrinterModel& model, FontSet&& set, Records& records) {
  model.Fonts.insert(model.Fonts.end(), set.Fonts.begin(), set.Fonts.end());
  records = std::move(set.Records);
}

// Reads a font; nullopt when it has no size.
std::optional<DeviceFont> LoadDeviceFont(int number, const std::string& section, int block,
                                         const PrinterModel& model, const DriverDevMode* devMode) {
  constexpr size_t kLongestSection = 49;
  constexpr size_t kLongestList = 127;
  const std::string line =
      ModelSection(block, section).Text(AppendNumber("Font", number), kLongestValue);
  FontValues values(SplitQuotedFields(line)[0].substr(0, kLongestSection), block);

  DeviceFont font;
  font.Number = static_cast<int16_t>(number);
  base::SetText(font.Family, values.Text("Family", 39));
  base::SetText(font.OrigFaceName, values.Text("OrigFaceName", 39));
  base::SetText(font.Esc, values.Text("Esc", 31));
  font.Width = values.Word("Width");
  font.Height = values.Word("Height");
  font.MinWidth = values.Word("MinWidth");
  font.MinHeight = values.Word("MinHeight");
  font.ExtLeading = values.Word("ExtLeading");
  font.IntLeading = values.Word("IntLeading");
  font.Descent = values.Word("Descent");
  ParseExpansionList(values.Text("XExpansions", kLongestList), font.XExpansions);
  ParseExpansionList(values.Text("YExpansions", kLongestList), font.YExpansions);
  font.Italic = values.Word("bItalic");
  font.Bold = values.Word("bBold");
  font.VectorFont = values.Word("bVectorFont");
  font.FontFamily = static_cast<uint8_t>(values.Word("FontFamily"));
  font.ProportTable = values.Word("ProportTable");
  font.CharMap = values.Word("AnsiToOem");
  font.MinPitch = values.Word("MinPitch");
  font.MaxPitch = values.Word("MaxPitch");
  font.Format = values.Word("Format", kFirstFormat);
  font.Codepage = values.Word("Codepage", -1);
  font.Unicode = values.Word("Unicode");
  font.UnicodeEncoding = values.Flags("UnicodeEncoding");
  font.DBCharWidth = values.Flags("DBCharWidth");
  if (font.Unicode) font.ProportTable = values.Word("UnicodeProportTable");
  if (!TakesUnicode(model, devMode)) {
    font.Unicode = font.UnicodeEncoding = 0;
    font.CharMap = 1;
  }
  font.YExpansionCount = CountExpansions(font.YExpansions);
  if (font.Height == 0 || font.Width == 0) return std::nullopt;
  return font;
}

}  // namespace

bool LoadModelFonts(PrinterModel& model, const std::string& section, int block,
                    const platform::DEVMODEW* devMode) {
  const DriverDevMode* const own = AsFullPrivateDevMode(devMode);
  const FontSelection selection(model, own);
  for (int i = 0; i < model.Capabilities["NumFonts"_param]; ++i) {
    const auto font = LoadDeviceFont(i, section, block, model, own);
    if (!font) return false;
    selection.Add(*font, model.Fonts);
  }
  if (!LoadCardImages(model, own)) return false;
  AddFonts(model, LoadBarcodeFonts(model), model.BarcodeFonts);
  AddFonts(model, LoadCommandFonts(model), model.CommandFonts);
  return true;
}

}  // namespace thermdrv
