#include "host/settings_dialog/font_style_buttons.h"

#include <QButtonGroup>
#include <QHBoxLayout>
#include <QToolButton>

#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {

TFieldControl FontStyleButtons(const std::function<void()>& edited) {
  // The buttons in the order of their bits in TFontStyles.
  static constexpr std::pair<const char*, const char*> kStyles[] = {
      {N_("Bold"), "format-text-bold"},
      {N_("Italic"), "format-text-italic"},
      {N_("Underline"), "format-text-underline"}};
  auto* const panel = new QWidget;
  auto* const row = new QHBoxLayout(panel);
  row->setContentsMargins({});
  auto* const group = new QButtonGroup(panel);
  group->setExclusive(false);
  for (const auto& [caption, icon] : kStyles) {
    auto* const button = new QToolButton;
    button->setCheckable(true);
    button->setIcon(Icon(icon));
    SetText(*button, caption);
    SetHint(*button, caption, "");
    group->addButton(button, 1 << row->count());
    row->addWidget(button);
  }
  row->addStretch();

  const auto bits = std::make_shared<qlonglong>();
  QObject::connect(group, &QButtonGroup::idClicked, panel, [bits, edited](int bit) {
    *bits ^= bit;
    edited();
  });
  return {panel, [bits] { return *bits; },
          [bits, group](const QVariant& value) {
            *bits = value.toLongLong();
            for (QAbstractButton* const button : group->buttons())
              button->setChecked(*bits & group->id(button));
          }};
}

}  // namespace orv
