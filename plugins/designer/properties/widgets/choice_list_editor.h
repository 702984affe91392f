// The "Choice list editor": the values among which the user can choose in a prompt, either a fixed
// list or the results of a lookup in a datasource.
#pragma once

#include "model/document/prompts/prompt.h"
#include "packages/framework/forms/form.h"

namespace orv {

class TzelObjectsDB;

// OK stores the prompt's choices, its lookup link, and whether the user may type other values.
// `use` is the use of the prompt that the user has just chosen.
TModalResult ShowChoiceList(QWidget* owner, TzelObjectsDB& document, TzelPrompt& prompt,
                            TzelPromptUse use);

}  // namespace orv
