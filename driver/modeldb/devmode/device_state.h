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
  std::unique_ptr<PrinterModel> Model;  // without a model, every parameter reads as 0

  // Parameters of the element that is being printed; the first one has the number 100.
  std::array<int32_t, kObjectParams.Names.size()> ObjectParams{};
  std::string_view PageData;  // text of the element that is being printed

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

// The number of quarter turns between the page that the application draws and the printed one.
int32_t GetPageRotation(DeviceState& device);

// How graphics are sent to the printer, when the job decides that; 0 when the model's capability
// "Download" applies. In a label program's job, the call may change that capability.
int32_t GetDownloadMode(DeviceState& device);

// Copies a text of the model with its NUL, or the element's data without one. Returns the length,
// or 0 with nothing copied when the buffer is too small.
int GetModelString(const DeviceState& device, std::span<char> buffer, int number);

}  // namespace thermdrv
