// The darkness and speed values that a model offers, as a user reads them.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

// What a model without such a list stores.
inline constexpr int32_t kNoListValue = -30000;

struct ListValue {
  int32_t Value;  // as the model and the DEVMODE have it
  std::u16string Text;
};

std::vector<ListValue> DarknessValues(const PrinterModel& model);

struct SpeedList {
  std::vector<ListValue> Values;
  std::u16string UnitText;
};

// Converted to the length unit, where the model's own unit is a known one.
SpeedList SpeedValues(const PrinterModel& model, int32_t lengthUnit);

}  // namespace thermui
