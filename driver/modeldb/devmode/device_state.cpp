#include "driver/modeldb/devmode/device_state.h"

#include <cstring>

namespace thermdrv {
namespace {

int32_t ReadCapability(DeviceState& device, int number) {
  const int32_t mode = GetDownloadMode(device);
  const int32_t value = GetModelCapability(device.Model.get(), number);
  if (number == "Download"_param && mode != 0) return mode;
  if (number == "InvertGr"_param && mode != 0 &&
      device.Model->Capabilities["PrinterType"_param] == 500)
    return 1;
  return value;
}

int32_t ReadCounter(DeviceState& device, int number) {
  switch (number) {
    case "PageNum"_param:
      return device.PageNum;
    case "FreeMem"_param:
      return device.FreeMem;
    case "UseOverlay"_param:
      return GetModelCapability(device.Model.get(), number);
    case "PassCount"_param:
      return device.CurrentPass;
    case "NumElements"_param:
      if (!IsPrivateMode(device.DevMode))
        device.ElementCount = device.OverlayElementCount + device.PageElementCount;
      return device.ElementCount;
    case "BatchNum"_param:
      return device.BatchNum;
    case "PageNumInBatch"_param:
      return device.PageNumInBatch;
    case "CurrentRecallModes"_param:
      return device.CurrentRecallModes;
    case "UniquePageNum"_param:
      return device.UniquePageNum;
    default:
      return GetDevModeParam(device.DevMode, number);
  }
}

}  // namespace

int32_t GetDeviceParam(DeviceState& device, int number) {
  if (!device.Model) return 0;
  if (kObjectParams.Holds(number)) return device.ObjectParams[number - kObjectParams.First];
  if (number == "Orientation"_param) return GetPageRotation(device);
  if (kJobParams.Holds(number)) return GetDevModeParam(device.DevMode, number);
  if (kCounterParams.Holds(number)) return ReadCounter(device, number);
  if (kObjectCapabilities.Holds(number)) return GetObjectCapability(device.Model.get(), number);
  return kCapabilities.Holds(number) ? ReadCapability(device, number) : 0;
}

void SetDeviceParam(DeviceState& device, int number, int32_t value) {
  if (!device.Model) return;
  if (kCapabilities.Holds(number)) device.Model->Capabilities[number] = value;
  if (kObjectParams.Holds(number)) device.ObjectParams[number - kObjectParams.First] = value;
  SetDevModeParam(device.DevMode, number, value);
}

int32_t GetPageRotation(DeviceState& device) {
  constexpr int32_t kTurnPortrait = 4;
  constexpr int32_t kTurnLandscape = 8;
  const bool landscape = device.DevMode.Public.dmOrientation == DMORIENT_LANDSCAPE;
  const int32_t turns = GetDeviceParam(device, "RotateOrient"_param);
  const bool modelTurns = turns & (landscape ? kTurnLandscape : kTurnPortrait);
  const bool turned = modelTurns != (device.DevMode.Private.Flip180 != 0);
  return (landscape ? 1 : 0) + (turned ? 2 : 0);
}

int32_t GetDownloadMode(DeviceState& device) {
  if (!device.Model) return 0;
  auto& model = device.Model->Capabilities;
  const int32_t printerType = model["PrinterType"_param];
  const int32_t family = model["AdvancedDlg"_param];
  const int32_t instead = model["OverrideDownload"_param];
  const auto setting = [&](int number) { return GetDevModeParam(device.DevMode, number); };

  int32_t mode = 0;
  if (setting("NativeGr"_param) != 0 ||
      (setting("ImmediatePrint"_param) != 0 && printerType != 450))
    mode = instead;
  if (device.LabelProgramJob) {
    if (printerType == 400) mode = model["Download"_param];
    if (printerType == 1030) mode = instead;
    const bool storesForm = device.LabelProgramMode == 1 || device.LabelProgramMode == 4;
    if ((family == 223 || family == 217) && storesForm) mode = model["Download"_param] = 3;
  }
  if (printerType == 970 && setting("DrawMode"_param) == 0) mode = instead;
  return mode;
}

int GetModelString(const DeviceState& device, std::span<char> buffer, int number) {
  if (!device.Model) return 0;
  const bool isData = number == kDataParam;
  if (!isData && !kStringParams.Holds(number)) return 0;
  const std::string_view text =
      isData ? device.PageData : device.Model->Strings[number - kStringParams.First];
  if (text.size() >= buffer.size()) return 0;
  std::memcpy(buffer.data(), text.data(), text.size());
  if (!isData) buffer[text.size()] = '\0';
  return static_cast<int>(text.size());
}

}  // namespace thermdrv
