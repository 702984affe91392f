// Template functions that return texts of the printer model.
#include <algorithm>

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/loading/model_barcodes.h"
#include "driver/render/templates/functions/function_table.h"

namespace thermdrv {
namespace {

using base::TextOf;

std::string BarcodeName(DriverPdev& pdev, int32_t type) {
  // One printer type has a name for each of its seven ratios, which differ in the last character.
  constexpr int32_t kNamesEachRatio = 970, kSevenRatios = 7;
  constexpr int32_t kWideWidths[] = {2, 3, 5, 8, 13, 11, 7};
  const ModelBarcode* barcode = FindModelBarcode(pdev.Model.get(), type);
  std::string name(barcode ? TextOf(barcode->Name) : "");
  if (name.empty() || pdev.PrinterType() != kNamesEachRatio || barcode->Bound1 != kSevenRatios)
    return name;
  const auto* ratio = std::ranges::find(kWideWidths, pdev.Param("hiRat"_param));
  if (ratio != std::end(kWideWidths)) name.back() += static_cast<char>(ratio - kWideWidths + 1);
  return name;
}

template <auto kText>
std::string_view FontText(DriverPdev& pdev, int32_t number) {
  const DeviceFont* font = GetModelFont(pdev, number);
  return font ? TextOf(font->*kText) : "";
}

int32_t FontId(DriverPdev& pdev, int32_t number) {
  const DeviceFont* font = GetModelFont(pdev, number);
  return font ? font->Number : 0;
}

std::string_view CodePageCommand(DriverPdev& pdev, int32_t charSet) {
  std::string_view command;
  for (const CodePageEntry& entry : pdev.Model->CodePages)
    if (charSet >= 0 && entry.CharSet == charSet) command = TextOf(entry.Text);
  return command;
}

std::string_view ListField(DriverPdev& pdev, int32_t list, int32_t field) {
  constexpr int32_t kLists = "String20"_slot - "String1"_slot + 1;
  return list >= 1 && list <= kLists ? GetModelStringField(pdev.Model.get(), list, field) : "";
}

std::string_view CustomFontCommand(DriverPdev& pdev, int32_t list) {
  if (pdev.Param("CustomFonts"_param)) return pdev.Model->Card.EndOfLabel;
  const std::string_view command = ListField(pdev, list, 1);
  return command == "\\014\\r\\n" ? "\f\r\n" : command;
}

// Formats a selection of two colours, which is packed as a mode of 2 bits and two positions of 15
// bits.
std::string FormatTwoColorSelection(uint32_t selection) {
  constexpr int32_t kModes[] = {0, 1, 0, 2};
  constexpr uint32_t kPosition = 0x7FFF;
  return "\0332S" + FormatDecimalPadded(kModes[selection >> 30]) + "V" +
         FormatDecimalPadded(static_cast<int32_t>(selection >> 15 & kPosition), 4) + "Y" +
         FormatDecimalPadded(static_cast<int32_t>(selection & kPosition), 4);
}

std::string TwoColorCommands(DriverPdev& pdev) {
  std::string commands;
  if (!pdev.Param("TCSupport"_param)) return commands;
  for (int number = "TCSel0"_param; number <= "TCSel9"_param; ++number)
    if (const int32_t selection = pdev.Param(number))
      commands += FormatTwoColorSelection(selection);
  return commands;
}

int32_t MemoryCardsDisabled() {
  return ParseDecimal(GetInstallDefine(101));
}

constexpr FunctionBinding kBindings[] = {
    Bind<BarcodeName>("BarEsc"),
    Bind<FontText<&DeviceFont::Esc>>("FontEsc"),
    Bind<FontText<&DeviceFont::Family>>("FontName"),
    Bind<FontId>("FontID"),
    Bind<CodePageCommand>("CodepageEsc"),
    Bind<ListField>("EscStr"),
    Bind<CustomFontCommand>("CustomEsc"),
    Bind<TwoColorCommands>("TwoColorEsc"),
    Bind<MemoryCardsDisabled>("MCDisabled"),
};

}  // namespace

std::span<const FunctionBinding> ModelFunctions() {
  return kBindings;
}

}  // namespace thermdrv
