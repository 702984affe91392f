// The dialog "Mask settings". It edits the mask of a text, or the mask for the values that the user
// may type into a prompt.
#pragma once

#include "model/document/text/prompt_mask.h"

class QWidget;

namespace orv {

class TzelMask;

// Both functions return whether the user has changed something and pressed OK. Only then is the
// mask changed.
bool ShowMaskDialog(QWidget* owner, TzelMask& mask);
bool ShowMaskDialog(QWidget* owner, TzelPromptMaskRec& mask);

}  // namespace orv
