// "Choice list editor": the values among which a prompt lets the user choose, as a fixed list or as
// a lookup into a datasource.
#pragma once

#include "model/document/prompts/prompt.h"
#include "packages/framework/forms/form.h"

namespace orv {

class TzelObjectsDB;

// OK writes the prompt's choices, its lookup link and whether other values may be typed. `use` is
// the one that the prompt is about to get.
TModalResult ShowChoiceList(QWidget* owner, TzelObjectsDB& document, TzelPrompt& prompt,
                            TzelPromptUse use);

}  // namespace orv
