#include "driver/modeldb/loading/data_file_overlay.h"

#include "base/fixed_text.h"
#include "driver/modeldb/loading/memory_card_slots.h"
#include "driver/modeldb/parameters/barcode_types.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

std::string_view Unquote(std::string_view value) {
  if (value.size() > 1 && value.front() == '"' && value.back() == '"')
    return value.substr(1, value.size() - 2);
  return value;
}

class OverlayReader {
 public:
  explicit OverlayReader(PrinterModel& model) : FModel(model) {}

  // Applies one line; false when it is no part of a model description and reading must stop.
  bool Apply(std::string_view line) {
    line.remove_prefix(std::min(line.find_first_not_of(" \t"), line.size()));
    if (line.empty() || line.front() == ';') return true;
    if (line.front() == '[') return SelectSection(line.substr(1));
    const size_t equals = line.find('=');
    if (equals == std::string_view::npos || !FApplyLine) return false;
    return (this->*FApplyLine)(line.substr(0, equals), Unquote(line.substr(equals + 1)));
  }

 private:
  using ApplyLine = bool (OverlayReader::*)(std::string_view key, std::string_view value);

  // Selects the section whose name begins with the given one, so "[Def]" is "Defaults".
  bool SelectSection(std::string_view header) {
    constexpr struct {
      std::string_view Name;
      ApplyLine Apply;
    } kSections[] = {{"FileInfo", &OverlayReader::ApplyFileInfo},
                     {"ConstParams", &OverlayReader::ApplyConstant},
                     {"Defaults", &OverlayReader::ApplyDefault},
                     {"VeskInfo", &OverlayReader::ApplyObjectCapability},
                     {"MemoryCards", &OverlayReader::ApplyMemoryCard},
                     {"Escapes", &OverlayReader::CheckEscape},
                     {"ToolInfo", &OverlayReader::Ignore},
                     {"Barcodes", &OverlayReader::ApplyBarcode},
                     {"Fonts", &OverlayReader::ApplyFont},
                     {"About", &OverlayReader::ApplyAbout}};
    for (const auto& section : kSections) {
      const auto differs = std::ranges::mismatch(section.Name, header).in2;
      if (differs == header.end() || *differs != ']') continue;
      FApplyLine = section.Apply;
      return true;
    }
    return false;
  }

  bool ApplyFileInfo(std::string_view key, std::string_view value) {
    constexpr size_t kLongestName = 31;
    if (key == "Name") FModel.PrinterName = value.substr(0, kLongestName);
    return true;
  }

  bool ApplyConstant(std::string_view key, std::string_view value) {
    constexpr size_t kLongestString = 299;
    if (const int text = GetStringParamIdByName(key); kStringParams.Holds(text)) {
      FModel.Strings[text - kStringParams.First] = value.substr(0, kLongestString);
      return true;
    }
    return ApplyNumber(kCapabilities, FModel.Capabilities, key, value);
  }
  bool ApplyDefault(std::string_view key, std::string_view value) {
    return ApplyNumber(kJobParams, FModel.JobDefaults, key, value);
  }
  bool ApplyObjectCapability(std::string_view key, std::string_view value) {
    return ApplyNumber(kObjectCapabilities, FModel.ObjectCapabilities, key, value);
  }
  template <typename Values>
  static bool ApplyNumber(const ParamGroup& group, Values& values, std::string_view key,
                          std::string_view value) {
    const int number = GetParamIdByName(key);
    if (!group.Holds(number)) return false;
    values[number] = ParseDecimal(value);
    return true;
  }

  // The value is "name,kilobytes,flags,text,text"; fields from the first missing one on stay
  // unchanged.
  bool ApplyMemoryCard(std::string_view key, std::string_view value) {
    constexpr std::string_view kPrefix = "MCSlot";
    if (key.size() != kPrefix.size() + 1 || !key.starts_with(kPrefix)) return true;
    if (key.back() < '1' || key.back() > '4') return true;
    MemoryCardSlot& slot = FModel.MemoryCards[key.back() - '1'];

    const auto take = [&]() -> std::optional<std::string_view> {
      if (!value.data()) return std::nullopt;
      const size_t comma = value.find(',');
      const std::string_view field = value.substr(0, comma);
      value = comma == std::string_view::npos ? std::string_view() : value.substr(comma + 1);
      return field;
    };
    if (value.find(',') == std::string_view::npos) return true;
    base::SetText(slot.Name, Unquote(*take()));
    if (const auto size = take()) slot.Size = ParseCardSize(*size);
    if (const auto flags = take()) slot.Flags = ParseDecimal(*flags);
    if (const auto text = take()) base::SetText(slot.Protocol, *text);
    if (const auto text = take()) base::SetText(slot.Protocol2, *text);
    return true;
  }

  // Checks only the slot's name: the commands remain those of the base model.
  bool CheckEscape(std::string_view key, std::string_view) { return GetEscapeSlotByName(key) > 0; }
  bool Ignore(std::string_view, std::string_view) { return true; }

  bool ApplyBarcode(std::string_view key, std::string_view value) {
    if (ParseDecimal(value) != 0) return true;
    const int type = GetBarcodeTypeByName(key);
    const auto barcode = std::ranges::find(FModel.Barcodes, type, &ModelBarcode::Type);
    if (barcode != FModel.Barcodes.end()) barcode->Type = -1;
    return true;
  }

  bool ApplyFont(std::string_view key, std::string_view value) {
    const auto font = std::ranges::find_if(FModel.Fonts, [&](const DeviceFont& candidate) {
      return base::TextOf(candidate.Family) == key;
    });
    if (font != FModel.Fonts.end()) base::SetText(font->Family, value);
    return true;
  }

  bool ApplyAbout(std::string_view key, std::string_view value) {
    if (key == "Version") {
      FModel.VersionText = value.substr(0, 31);
      return true;
    }
    if (!FModel.About) FModel.About = std::make_unique<AboutBlock>();
    if (key == "Logo") base::SetText(FModel.About->Logo, value);
    if (key == "URL") base::SetText(FModel.About->URL, value);
    if (key.size() == 5 && key.starts_with("Text") && key[4] >= '1' && key[4] <= '5')
      ApplyAboutText(FModel.About->Texts[key[4] - '1'], value);
    return true;
  }

  // The value is "x,y,text".
  static void ApplyAboutText(AboutText& text, std::string_view value) {
    const size_t first = value.find(',');
    if (first == std::string_view::npos) return;
    text.X = ParseDecimal(value.substr(0, first));
    const size_t second = value.find(',', first + 1);
    if (second == std::string_view::npos) return;
    text.Y = ParseDecimal(value.substr(first + 1, second - first - 1));
    text.Flags = text.X == 0 ? 1 : 0;
    base::SetText(text.Text, value.substr(second + 1));
  }

  PrinterModel& FModel;
  ApplyLine FApplyLine = nullptr;
};

}  // namespace

void ApplyDataFileOverlay(PrinterModel& model) {
  const std::string text = ReadDriverFile(model.DataFilePath).value_or(std::string());
  OverlayReader reader(model);
  for (std::string_view rest = text; !rest.empty();) {
    const size_t length = std::min(rest.find_first_of("\r\n"), rest.size());
    if (!reader.Apply(rest.substr(0, length))) return;
    rest.remove_prefix(length + (length < rest.size() ? 1 : 0));
  }
}

}  // namespace thermdrv
