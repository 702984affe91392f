#include "driver/modeldb/devmode/device_params.h"

#include <algorithm>
#include <span>

#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

constexpr int kCardSlots = 4;

int32_t SlotType(const DriverDevMode& devMode, int slot) {
  return GetDevModeParam(devMode, "MCSlotType1"_param + slot);
}
int32_t SlotSize(const DriverDevMode& devMode, int slot) {
  return GetDevModeParam(devMode, "MCSlotSize1"_param + slot);
}

// The first slot whose type has one of the bits; -1 when there is none.
int FirstSlotWith(const DriverDevMode& devMode, int32_t bits) {
  for (int slot = 0; slot < kCardSlots; ++slot)
    if (SlotType(devMode, slot) & bits) return slot;
  return -1;
}

int32_t DefaultModule(const DriverDevMode& devMode) {
  if (GetDevModeParam(devMode, "DefaultProduction"_param) != 0) return 4;
  return FirstSlotWith(devMode, kModuleSlot | kMemorySlot);
}

int32_t MemorySize(const DriverDevMode& devMode) {
  if (GetDevModeParam(devMode, "DefaultProduction"_param) != 0) {
    int32_t smallest = 9999999;
    for (int slot = 0; slot < kCardSlots; ++slot)
      if (SlotSize(devMode, slot) >= 1) smallest = std::min(smallest, SlotSize(devMode, slot));
    return smallest;
  }
  const int slot = FirstSlotWith(devMode, kMemorySlot);
  if (slot >= 0) return SlotSize(devMode, slot);
  return GetInstallNumber(101) <= 0 ? 0 : SlotSize(devMode, 0);
}

int32_t OrientationCode(const DriverDevMode& devMode) {
  return (devMode.Public.dmOrientation == DMORIENT_LANDSCAPE ? 1 : 0) +
         (devMode.Private.Flip180 ? 2 : 0);
}

}  // namespace

int32_t GetDevModeParam(const DriverDevMode& devMode, int number) {
  const platform::DEVMODEW& common = devMode.Public;
  switch (number) {
    case "PageWidth"_param:
      return static_cast<uint16_t>(common.dmPaperWidth);
    case "PageHeight"_param:
      return static_cast<uint16_t>(common.dmPaperLength);
    case "HDPI"_param:
      return common.dmPrintQuality;
    case "VDPI"_param:
      return common.dmYResolution;
    case "Orientation"_param:
      return OrientationCode(devMode);
    case "Quantity"_param: {
      // The public field has no room for more than 32767 copies.
      const int32_t quantity = devMode.Private.Params[number - kJobParams.First];
      return quantity > INT16_MAX ? quantity : common.dmCopies;
    }
    case "DefaultModule"_param:
      return DefaultModule(devMode);
    case "MemorySize"_param:
      return MemorySize(devMode);
    case "Overlay"_param:
      return FirstSlotWith(devMode, kOverlay) >= 0;
    case "OverlayTop"_param:
      return FirstSlotWith(devMode, kOverlayTop) >= 0;
    case "OverlayBottom"_param:
      return FirstSlotWith(devMode, kOverlayBottom) >= 0;
  }
  return kJobParams.Holds(number) ? devMode.Private.Params[number - kJobParams.First]
                                  : kParamNotSet;
}

void SetDevModeParam(DriverDevMode& devMode, int number, int32_t value) {
  if (!kJobParams.Holds(number)) return;
  platform::DEVMODEW& common = devMode.Public;
  const auto word = static_cast<int16_t>(value);
  switch (number) {
    case "PageWidth"_param:
      common.dmPaperWidth = word;
      break;
    case "PageHeight"_param:
      common.dmPaperLength = word;
      break;
    case "HDPI"_param:
      common.dmPrintQuality = word;
      break;
    case "VDPI"_param:
      common.dmYResolution = word;
      break;
    case "Orientation"_param:
      common.dmOrientation = value % 2 != 0 ? DMORIENT_LANDSCAPE : DMORIENT_PORTRAIT;
      devMode.Private.Flip180 = value > 1;
      break;
    case "Quantity"_param:
      common.dmCopies = word;
      break;
  }
  devMode.Private.Params[number - kJobParams.First] = value;
}

int32_t GetModelCapability(const PrinterModel* model, int number) {
  if (!model) return 0;
  if (number == "UseOverlay"_param)
    return std::ranges::any_of(model->MemoryCards,
                               [](const MemoryCardSlot& slot) { return slot.Flags & kOverlay; });
  if (!kCapabilities.Holds(number)) return 0;
  const int32_t value = model->Capabilities[number];
  if (number == "RotateOrient"_param && value != 0)
    if (const std::string_view define = GetInstallDefine(109); !define.empty())
      return ParseDecimal(define);
  return value;
}

int32_t GetObjectCapability(const PrinterModel* model, int number) {
  return model && kObjectCapabilities.Holds(number) ? model->ObjectCapabilities[number] : 0;
}

bool IsPrivateMode(const DriverDevMode& devMode) {
  return devMode.Private.TrailerVersion > 2;
}

}  // namespace thermdrv
