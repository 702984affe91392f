// The model's values for darkness and speed, in the form that label programs expect.
#pragma once

#include <string>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct ParamValueList {
  std::string List;  // "value|name|value|name"
  std::string Unit;  // empty if the model has a name for each value
};

// The values for Darkness or Speed; empty for any other parameter.
ParamValueList FormatParamValueList(const PrinterModel& model, int number);

}  // namespace thermdrv
