// Reads and writes the numbered parameters of a DEVMODE and a model. Unknown numbers are no error:
// reading one gives kParamNotSet or 0, and writing one does nothing.
#pragma once

#include <cstdint>

#include "driver/modeldb/parameters/vocabulary.h"

namespace thermdrv {

struct DriverDevMode;
struct MemoryCardSlot;
struct PrinterModel;

// The value of an unknown job setting, and of an element's parameter that is not set.
inline constexpr int32_t kParamNotSet = 0x7FFF;

// Reads a job setting, or a value computed from several of them: the default module, the memory
// size and the overlays.
int32_t GetDevModeParam(const DriverDevMode& devMode, int number);

// Writes a job setting, and the public DEVMODE field for the same setting if there is one.
void SetDevModeParam(DriverDevMode& devMode, int number, int32_t value);

// A capability of the model, by its parameter number. 0 without a model or for an unknown number.
int32_t GetModelCapability(const PrinterModel* model, int number);
int32_t GetObjectCapability(const PrinterModel* model, int number);

// True when a label program made the DEVMODE and drives the printer element by element. The version
// in the DEVMODE's trailer is above 2 then.
bool IsPrivateMode(const DriverDevMode& devMode);

}  // namespace thermdrv
