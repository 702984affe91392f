// The values that a model offers for darkness and speed, in the form in which label programs get
// them.
#pragma once

#include <string>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct ParamValueList {
  std::string List;  // "value|name|value|name"
  std::string Unit;  // empty when the model names each value
};

// The values for Darkness or Speed; empty for any other parameter.
ParamValueList FormatParamValueList(const PrinterModel& model, int number);

}  // namespace thermdrv
