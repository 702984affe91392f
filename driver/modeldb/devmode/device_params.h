// Reads and writes the numbered parameters of a DEVMODE and a model. Unknown numbers never fail:
// they read as told below, and writing them does nothing.
#pragma once

#include <cstdint>

#include "driver/modeldb/parameters/vocabulary.h"

namespace thermdrv {

struct DriverDevMode;
struct MemoryCardSlot;
struct PrinterModel;

// What an unknown number reads as, and an element's parameter that is not set.
inline constexpr int32_t kParamNotSet = 0x7FFF;

// Job settings, and what follows from them: the default module, the memory size and the overlays.
int32_t GetDevModeParam(const DriverDevMode& devMode, int number);

// Keeps the public fields that stand for the same setting in step.
void SetDevModeParam(DriverDevMode& devMode, int number, int32_t value);

// 0 without a model or for another number.
int32_t GetModelCapability(const PrinterModel* model, int number);
int32_t GetObjectCapability(const PrinterModel* model, int number);

// Above 2 in the trailer: a label program made the DEVMODE and drives the printer element by
// element.
bool IsPrivateMode(const DriverDevMode& devMode);

}  // namespace thermdrv
