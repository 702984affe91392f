#include "model/document/widget_registration.h"

#include "common/text/translate.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/formulas/formula.h"
#include "model/document/operations/built_in_operations.h"
#include "model/document/prompts/prompt.h"
#include "model/document/variables/variable.h"
#include "model/document/variables/variable_registry.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"

namespace orv {

void RegisterWidgets() {
  using TZWDeRegister::RegisterShape;
  RegisterShape(TzelCounter::kClass, N_("Counter"));
  RegisterShape(TzelDateTime::kClass, N_("DateTime"));
  RegisterShape(TzelPrompt::kClass, N_("Prompt"));
  RegisterShape(TzelFormula::kClass, N_("Formula"));
  RegisterShape(TzelVariable::kClass, N_("Variable"));
  RegisterBuiltInOperations();
}

void UnregisterWidgets() {
  TzelRegisterOperation::Clear();
  TzelRegisterVariables::Clear();
}

}  // namespace orv
