#include "plugins/designer/fields/buttons.h"

#include <QPushButton>
#include <QToolButton>

#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {

QPushButton* MakePushButton(const char* caption, const char* hint, std::function<void()> clicked) {
  auto* const button = new QPushButton;
  button->setObjectName(caption);
  button->setAutoDefault(false);
  SetText(*button, caption);
  if (*hint) SetHint(*button, caption, hint);
  QObject::connect(button, &QPushButton::clicked, button, std::move(clicked));
  return button;
}

QToolButton* MakeIconButton(const char* iconName, const char* title, const char* hint,
                            std::function<void()> clicked) {
  auto* const button = new QToolButton;
  button->setObjectName(title);
  button->setIcon(Icon(iconName));
  SetText(*button, title, "accessibleName");
  SetHint(*button, title, hint);
  QObject::connect(button, &QToolButton::clicked, button, std::move(clicked));
  return button;
}

QToolButton* MakeRemoveLinkButton(std::function<void()> clicked) {
  return MakeIconButton("remove-link", N_("Remove link"), N_("Remove link to datasource"),
                        std::move(clicked));
}

}  // namespace orv
