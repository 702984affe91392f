// Asks for the values of a document's prompts before it is printed.
#pragma once

#include <span>

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelDocument;
class TzelPrompt;
struct TzelPrintQty;

// On mrOk the prompts have their new values, and `qty`, which may be null, its PromptFrequency.
TModalResult ShowPromptsDialog(QWidget& owner, THostSettings& settings, TzelDocument& document,
                               std::span<TzelPrompt* const> prompts, TzelPrintQty* qty);

}  // namespace orv
