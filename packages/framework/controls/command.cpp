#include "packages/framework/controls/command.h"

#include <QAction>

#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {

QAction* MakeAction(QObject& parent, const TCommand& command) {
  auto* const action = new QAction(&parent);
  action->setObjectName(command.Name);
  action->setCheckable(command.IsCheckable);
  if (*command.IconName) action->setIcon(Icon(command.IconName));
  if (*command.Shortcuts)
    action->setShortcuts(QKeySequence::listFromString(QString::fromLatin1(command.Shortcuts)));
  SetText(*action, command.Caption);
  SetHint(*action, command.Caption, command.Hint);
  if (command.Execute) QObject::connect(action, &QAction::triggered, action, command.Execute);
  return action;
}

}  // namespace orv
