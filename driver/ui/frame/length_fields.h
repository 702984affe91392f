// Lengths are kept in tenths of a millimetre and shown with two decimals in the DEVMODE's unit.
#pragma once

#include "driver/resources/interface/window.h"
#include "driver/ui/printer/model_loading.h"

namespace thermui {

// Values of the parameter UnitMM; any other value also means inches.
enum LengthUnit : int32_t { kInch = 0, kCentimetre = 1, kLocaleUnit = 2, kMillimetre = 3 };

// Replaces kLocaleUnit in the DEVMODE by the unit of the user's locale.
void ResolveLocaleUnit(DriverDevMode& devMode);

std::u16string FormatLength(int32_t tenths, int32_t unit, char16_t separator);
// Parses a length with "." or "," as the decimal separator. A text without digits gives 0. The
// result is limited to +-32767.
int32_t ParseLength(std::u16string_view text, int32_t unit);

std::u16string LoadUnitName(const DriverDevMode& devMode);
void SetDlgItemUnitName(Window& window, int control, const DriverDevMode& devMode);

// Shows a length. Until the user edits the field, GetDlgItemLength returns exactly this value,
// without rounding errors.
void SetDlgItemLength(Window& window, int control, const DriverDevMode& devMode, int32_t tenths);
int32_t GetDlgItemLength(const Window& window, const DriverDevMode& devMode, int control);

void SetDlgItemParamLength(Window& window, int control, const DriverDevMode& devMode, int param);
void SetParamFromDlgItem(const Window& window, DriverDevMode& devMode, int control, int param);
// Reads the length, limits it to the range, stores and shows the result and returns it.
int32_t GetDlgItemParamClamped(Window& window, DriverDevMode& devMode, int control, int param,
                               int32_t minimum, int32_t maximum);

}  // namespace thermui
