// Mnemonics that are handed out at run time, so that they are unique in every language and on every
// page of a dialog.
#pragma once

class QWidget;

namespace orv {

// Gives each visible tab, label and button of the window a different mnemonic, as long as there are
// unused letters. Must be called again when other widgets become visible.
void AssignMnemonics(QWidget& window);

}  // namespace orv
