#include "host/window/quick_access.h"

#include <QMenu>
#include <QToolBar>
#include <QToolButton>

#include "packages/framework/controls/command.h"
#include "packages/framework/forms/form_storage.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

// Adds a button for the command. The returned action can hide the button without disabling the
// command.
QAction* AddButton(QToolBar& bar, QAction& command) {
  auto* const button = new QToolButton;
  button->setAutoRaise(true);
  button->setFocusPolicy(Qt::NoFocus);
  button->setIconSize(bar.iconSize());
  button->setDefaultAction(&command);
  return bar.addWidget(button);
}

}  // namespace

void FillQuickAccess(QToolBar& bar, TFormStorage& storage,
                     std::initializer_list<TQuickCommand> commands, bool canCustomize) {
  auto* const menu = new QMenu(&bar);
  for (const TQuickCommand& command : commands) {
    const QString key = QString::fromLatin1(command.Name) + QStringLiteral(".Checked");
    QAction* const place = AddButton(bar, command.Command);
    QAction* const choice =
        MakeAction(*menu, {.Name = command.Name, .Caption = command.Caption, .IsCheckable = true});
    choice->setChecked(storage.ReadBool(key, command.IsShownAtFirst));
    place->setVisible(choice->isChecked());
    QObject::connect(choice, &QAction::toggled, place, [place, key, &storage](bool isShown) {
      place->setVisible(isShown);
      storage.WriteBool(key, isShown);
    });
    menu->addAction(choice);
  }
  if (!canCustomize) return;

  auto* const more = new QToolButton;
  more->setAutoRaise(true);
  more->setFocusPolicy(Qt::NoFocus);
  more->setPopupMode(QToolButton::InstantPopup);
  more->setMenu(menu);
  more->setIcon(Icon("overflow-menu"));
  more->setIconSize(bar.iconSize());
  SetHint(*more, N_("Customize the quick access toolbar"), "");
  bar.addWidget(more);
}

}  // namespace orv
