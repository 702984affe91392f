// The infix operators of the template language. Numbers have 32 bits and wrap around.
#pragma once

#include "driver/render/templates/functions/template_value.h"

namespace thermdrv {

// Leaves the result in `left`. Throws TemplateFailure.
void ApplyBinaryOperator(Operation infix, TemplateValue& left, TemplateValue& right);

}  // namespace thermdrv
