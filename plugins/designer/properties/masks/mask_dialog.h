// "Mask settings": edits the mask of a text, or what a prompt lets the user type.
#pragma once

#include "model/document/text/prompt_mask.h"

class QWidget;

namespace orv {

class TzelMask;

// Both tell whether the user has changed something and confirmed. Only then is the mask written.
bool ShowMaskDialog(QWidget* owner, TzelMask& mask);
bool ShowMaskDialog(QWidget* owner, TzelPromptMaskRec& mask);

}  // namespace orv
