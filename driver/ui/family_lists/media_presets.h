// Media lists and their preset lengths, which some families keep in their model's command slots.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

// ShowMediaPresets and LockThermalRadios are for family 226.
void ShowMediaPresets(Window& window, const PageData& data);
void LockThermalRadios(Window& window, const PageData& data);

// The functions below are for families 210, 211, 216 and 522, unless they name another.
void ShowRadioPresets(Window& window, const PageData& data);
void FillMediaList(Window& window, const PageData& data, bool select);
void ShowListPresets(Window& window, const PageData& data);

void FillFamily512List(Window& window, const PageData& data);

}  // namespace thermui
