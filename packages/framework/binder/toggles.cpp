#include "packages/framework/binder/toggles.h"

#include <QAction>
#include <QHBoxLayout>
#include <QToolButton>

#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

class TToggleButton : public QToolButton {
 public:
  explicit TToggleButton(const TToggle& toggle) : Toggle(toggle) {
    setCheckable(true);
    setIcon(Icon(toggle.IconName));
    SetText(*this, toggle.Title, "accessibleName");
    ShowHint();
  }

  void ShowHint() { SetHint(*this, Toggle.Title, Toggle.Hint); }

  const TToggle Toggle;
};

using TIsDown = bool (*)(qlonglong value, int button);
using TClicked = std::function<qlonglong(qlonglong value, int button)>;

TControlMaker ToggleRow(std::vector<TToggle> toggles, TIsDown isDown, TClicked clicked) {
  return [=](const std::function<void()>& edited) {
    auto* const panel = new QWidget;
    auto* const row = new QHBoxLayout(panel);
    row->setContentsMargins({});
    row->setSpacing(2);
    std::vector<TToggleButton*> buttons;
    for (const TToggle& toggle : toggles)
      row->addWidget(buttons.emplace_back(new TToggleButton(toggle)));
    row->addStretch();
    panel->setFocusProxy(buttons.front());

    const auto value = std::make_shared<qlonglong>(0);
    const auto show = [=](const QVariant& shown) {
      *value = shown.toLongLong();
      for (TToggleButton* const button : buttons)
        button->setChecked(isDown(*value, button->Toggle.Value));
    };
    for (TToggleButton* const button : buttons) {
      QObject::connect(button, &QToolButton::clicked, panel, [=] {
        show(clicked(*value, button->Toggle.Value));
        edited();
      });
    }
    return TFieldControl{panel, [value] { return *value; }, show};
  };
}

}  // namespace

TControlMaker controls::Toggles(std::vector<TToggle> toggles) {
  return ToggleRow(
      std::move(toggles), [](qlonglong value, int bits) { return (value & bits) != 0; },
      [](qlonglong value, int bits) { return value ^ bits; });
}

TControlMaker controls::OneToggle(std::vector<TToggle> toggles, std::optional<int> none) {
  return ToggleRow(
      std::move(toggles), [](qlonglong value, int button) { return value == button; },
      [none](qlonglong value, int button) { return value == button && none ? *none : button; });
}

void TakeShortcuts(QWidget& form, const QWidget& window) {
  for (QToolButton* const button : form.findChildren<QToolButton*>()) {
    auto* const toggle = dynamic_cast<TToggleButton*>(button);
    if (!toggle || !*toggle->Toggle.ActionName) continue;
    if (const auto* const action = window.findChild<QAction*>(toggle->Toggle.ActionName)) {
      toggle->setShortcut(action->shortcut());
      toggle->ShowHint();
    }
  }
}

}  // namespace orv
