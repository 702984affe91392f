// Mnemonics that are handed out at run time, so that they are unique in every language and on every
// page of a dialog.
#pragma once

class QWidget;

namespace orv {

// Gives each tab, label and button that shows in the window a letter of its own, as far as the
// letters last. To be called again when other widgets show.
void AssignMnemonics(QWidget& window);

}  // namespace orv
