// The infix operators of the template language. Numbers have 32 bits and wrap around.
#pragma once

#include "driver/render/templates/functions/template_value.h"

namespace thermdrv {

// Applies an operator and stores the result in `left`. Throws TemplateFailure.
void ApplyBinaryOperator(Operation infix, TemplateValue& left, TemplateValue& right);

}  // namespace thermdrv
