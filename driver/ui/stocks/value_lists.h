// The darkness and speed values that a model offers, with their texts for the user.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

// The value that is stored for a model without such a list.
inline constexpr int32_t kNoListValue = -30000;

struct ListValue {
  int32_t Value;  // the value in the model and the DEVMODE
  std::u16string Text;
};

std::vector<ListValue> DarknessValues(const PrinterModel& model);

struct SpeedList {
  std::vector<ListValue> Values;
  std::u16string UnitText;
};

// Returns the model's speeds, converted to `lengthUnit` if the model's unit is known.
SpeedList SpeedValues(const PrinterModel& model, int32_t lengthUnit);

}  // namespace thermui
