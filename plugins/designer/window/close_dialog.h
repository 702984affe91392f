// Asks the user whether to save a changed label before it is closed.
#pragma once

#include <vector>

class QWidget;

namespace orv {

class TzelDocument;

enum class TCloseAnswer { Cancel, Yes, No, NoToAll };

// Returns whether closing the label would lose changes that can still be saved.
bool HasChangesToSave(TzelDocument& document);

// Asks about a label. `others` are those that "No to All" closes too; without them, it is not
// offered.
TCloseAnswer AskToSave(QWidget& parent, TzelDocument& document,
                       const std::vector<TzelDocument*>& others = {});

}  // namespace orv
