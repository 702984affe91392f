// A dialog's button for a command that a newcomer would not look for in the context menu.
#pragma once

#include <QAction>
#include <QDialogButtonBox>
#include <QPushButton>

namespace orv {

inline QPushButton& AddCommandButton(QDialogButtonBox& buttons, QAction& command) {
  // The button gets a mnemonic, because the Tab key does not leave a memo.
  QPushButton* const button = buttons.addButton(u'&' + command.text(), QDialogButtonBox::ResetRole);
  button->setIcon(command.icon());
  button->setAutoDefault(false);
  QObject::connect(button, &QPushButton::clicked, &command, &QAction::trigger);
  return *button;
}

}  // namespace orv
