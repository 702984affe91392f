// Requests the values for a document's prompts before printing.
#pragma once

#include <span>

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelDocument;
class TzelPrompt;
struct TzelPrintQty;

// Shows the dialog. If the result is mrOk, the prompts have their new values, and `qty` has the new
// PromptFrequency. `qty` can be null.
TModalResult ShowPromptsDialog(QWidget& owner, THostSettings& settings, TzelDocument& document,
                               std::span<TzelPrompt* const> prompts, TzelPrintQty* qty);

}  // namespace orv
