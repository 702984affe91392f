// A dialog that keeps the user's input until its owner is destroyed.
#pragma once

#include <QWidget>

namespace orv {

// Returns the owner's dialog of this class, which is made on first use from the owner and the
// arguments.
template <typename Dialog>
Dialog& KeptDialog(QWidget& owner, auto&... arguments) {
  for (QObject* const child : owner.children())
    if (auto* const dialog = dynamic_cast<Dialog*>(child)) return *dialog;
  return *new Dialog(owner, arguments...);
}

}  // namespace orv
