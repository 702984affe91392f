#include "host/window/plugin_selector.h"

#include <QGridLayout>
#include <QToolButton>

#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

QToolButton* ButtonOf(QObject& plugin, IZelVisualModule& module, const IzelpfPlugin& described) {
  auto* const button = new QToolButton;
  button->setObjectName(described.GetPluginName());
  button->setAutoRaise(true);
  button->setFocusPolicy(Qt::NoFocus);
  button->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  button->setIcon(described.GetPluginIcon());
  KeepTranslated(*button, "texts", [button, &described] {
    button->setText(described.GetCaption());
    button->setToolTip(described.GetHint());
    button->setStatusTip(described.GetHint());
  });
  QObject::connect(button, &QToolButton::clicked, &plugin, [&] { module.OnPluginIconClick(); });
  QObject::connect(&plugin, &QObject::destroyed, button, [button] { delete button; });
  return button;
}

}  // namespace

TPluginSelector::TPluginSelector() {
  auto* const grid = new QGridLayout(this);
  grid->setContentsMargins({});
  grid->setSpacing(0);
}

void TPluginSelector::SetModules(const QObjectList& modules) {
  constexpr int kRows = 3;
  qDeleteAll(findChildren<QToolButton*>());
  auto& grid = static_cast<QGridLayout&>(*layout());
  for (QObject* const plugin : modules) {
    auto* const module = qobject_cast<IZelVisualModule*>(plugin);
    const auto* const described = qobject_cast<IzelpfPlugin*>(plugin);
    if (!described || !module->ShowInPluginSelector()) continue;
    const int place = grid.count();
    grid.addWidget(ButtonOf(*plugin, *module, *described), place % kRows, place / kRows);
  }
}

}  // namespace orv
