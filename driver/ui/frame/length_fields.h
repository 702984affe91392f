// Lengths are kept in tenths of a millimetre and shown with two decimals in the DEVMODE's unit.
#pragma once

#include "driver/resources/interface/window.h"
#include "driver/ui/printer/model_loading.h"

namespace thermui {

// Values of the parameter UnitMM; any other means inches too.
enum LengthUnit : int32_t { kInch = 0, kCentimetre = 1, kLocaleUnit = 2, kMillimetre = 3 };

// Puts the user's unit in place of kLocaleUnit.
void ResolveLocaleUnit(DriverDevMode& devMode);

std::u16string FormatLength(int32_t tenths, int32_t unit, char16_t separator);
// Takes "." and "," alike. A text without digits is 0; the magnitude is at most 32767.
int32_t ParseLength(std::u16string_view text, int32_t unit);

std::u16string LoadUnitName(const DriverDevMode& devMode);
void SetDlgItemUnitName(Window& window, int control, const DriverDevMode& devMode);

// A field that still shows what was put into it reads as exactly that value.
void SetDlgItemLength(Window& window, int control, const DriverDevMode& devMode, int32_t tenths);
int32_t GetDlgItemLength(const Window& window, const DriverDevMode& devMode, int control);

void SetDlgItemParamLength(Window& window, int control, const DriverDevMode& devMode, int param);
void SetParamFromDlgItem(const Window& window, DriverDevMode& devMode, int control, int param);
// Stores the field within the bounds, shows what was stored and answers it.
int32_t GetDlgItemParamClamped(Window& window, DriverDevMode& devMode, int control, int param,
                               int32_t minimum, int32_t maximum);

}  // namespace thermui
