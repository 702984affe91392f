// The numbered parameters of a device context. Only the rendering library has device contexts; its
// own record derives from this one.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct DeviceState {
  DriverDevMode DevMode{};
  std::unique_ptr<PrinterModel> Model;  // without one every number reads 0

  // The element that is being printed, by number from 100 on.
  std::array<int32_t, kObjectParams.Names.size()> ObjectParams{};
  std::string_view PageData;  // its text

  int32_t PageNum = 0;
  int32_t FreeMem = 0;
  int32_t CurrentPass = 0;
  int32_t BatchNum = 0;
  int32_t PageNumInBatch = 0;
  int32_t UniquePageNum = 0;
  int16_t CurrentRecallModes = 0;
  int32_t OverlayElementCount = 0;
  int32_t PageElementCount = 0;
  int32_t ElementCount = 0;

  int32_t LabelProgramJob = 0;
  int16_t LabelProgramMode = 0;
};

int32_t GetDeviceParam(DeviceState& device, int number);
void SetDeviceParam(DeviceState& device, int number, int32_t value);

// Quarter turns from the page as the application sees it to the one that the printer prints.
int32_t GetPageRotation(DeviceState& device);

// How graphics reach the printer, when the job decides it; 0 leaves it to the model. A label
// program's job may change the model's own mode.
int32_t GetDownloadMode(DeviceState& device);

// Copies a text of the model with its NUL, or the element's data without one. Gives the length; 0,
// and nothing copied, when it does not fit.
int GetModelString(const DeviceState& device, std::span<char> buffer, int number);

}  // namespace thermdrv
