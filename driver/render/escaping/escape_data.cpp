#include "driver/render/escaping/escape_data.h"

#include "base/one_of.h"
#include "driver/modeldb/loading/model_barcodes.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_rules.h"

namespace thermdrv {
namespace {

constexpr int32_t kFamilyWithFncEscapes = 235;
constexpr int32_t kFamilyWithClockPrefix = 223;

Escaping EscapingOf(const DeviceState& device) {
  return Escaping{device.Model->Capabilities["EscapingType"_param]};
}

const CharMap* FindCharMap(const PrinterModel& model, const DeviceFont* font) {
  const bool known = font && font->CharMap >= 0 && font->CharMap < std::ssize(model.CharMaps);
  return known ? &model.CharMaps[font->CharMap] : nullptr;
}

EscapeOptions OptionsFor(const DriverPdev& pdev, const DeviceFont* font, int barcodeType) {
  const ModelBarcode* barcode =
      barcodeType > 0 ? FindModelBarcode(pdev.Model.get(), barcodeType) : nullptr;
  return {.Type = EscapingOf(pdev),
          .Font = font,
          .FontMap = FindCharMap(*pdev.Model, font),
          .BarcodeType = barcodeType,
          .ClockField = base::IsOneOf(pdev.ElementKind, kTimeField, kDateField),
          .TrustsReferences = IsPrivateMode(pdev),
          .QuotedExpression = UseAltEscapingType2(pdev),
          .KeepsFncEscapes = pdev.Family() == kFamilyWithFncEscapes,
          .BackslashIsSyntax = barcode && barcode->Flags & kTakesCode128Dialect};
}

}  // namespace

void EscapePrinterData(const DriverPdev& pdev, std::string& data, const DeviceFont* font,
                       int barcodeType) {
  const EscapeOptions options = OptionsFor(pdev, font, barcodeType);
  if (font && font->Unicode > 0)
    data = EscapeUnicode(Utf16FromBytes(data), options);
  else if (!options.TrustsReferences || !IsVariableRefData(data))
    data = EscapeBytes(data, options);
}

bool TranslateFontChars(const DriverPdev& pdev, std::string& text, const DeviceFont* font,
                        bool keepEscape) {
  const CharMap* map = FindCharMap(*pdev.Model, font);
  if (!map) return false;
  const bool clock = pdev.Family() == kFamilyWithClockPrefix && text.starts_with("\033WA");
  ApplyCharMap(text, *map, keepEscape ? text.size() : clock ? 1 : 0);
  return true;
}

bool IsVariableRefData(std::string_view data) {
  return data.starts_with(kVariableRefMarker) ||
         (data.starts_with('*') && data.substr(1).starts_with(kVariableRefMarker)) ||
         (data.size() > 2 && data.substr(2).starts_with(kVariableRefMarker));
}

bool UseAltEscapingType2(const DeviceState& device) {
  return EscapingOf(device) == Escaping::DoubledHash &&
         device.Model->Capabilities["ConstPar7"_param] != 0 &&
         GetDevModeParam(device.DevMode, "MediaType"_param) != 0;
}

}  // namespace thermdrv
