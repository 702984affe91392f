#include "host/devices/peripherals/cut_rhythm.h"

#include <QGridLayout>
#include <QLabel>
#include <QRadioButton>

#include "host/controls/layouts.h"
#include "packages/framework/translation/texts.h"

namespace orv {

TFieldControl CutRhythm(const std::function<void()>& edited) {
  static constexpr int kAfterBatch = -1;
  auto* const afterEach = new QRadioButton;
  auto* const afterBatch = new QRadioButton;
  auto* const amount = new TzelSpinEdit({1, 9999});
  QLabel* const unit = NewLabel(N_("label(s)"));
  SetText(*afterEach, N_("after each"));
  SetText(*afterBatch, N_("after batch"));

  auto* const panel = new QWidget;
  auto* const grid = new QGridLayout(panel);
  grid->setContentsMargins({});
  grid->addWidget(afterEach, 0, 0);
  grid->addWidget(amount, 0, 1);
  grid->addWidget(unit, 0, 2);
  grid->addWidget(afterBatch, 1, 0, 1, 3);
  grid->setColumnStretch(2, 1);

  afterEach->setChecked(true);
  for (QWidget* const control : std::initializer_list<QWidget*>{amount, unit})
    QObject::connect(afterEach, &QRadioButton::toggled, control, &QWidget::setEnabled);
  QObject::connect(afterEach, &QRadioButton::toggled, panel, edited);
  QObject::connect(amount, &TzelSpinEdit::Edited, panel, edited);
  return {panel, [=] { return afterBatch->isChecked() ? kAfterBatch : amount->Value(); },
          [=](const QVariant& value) {
            (value.toInt() == kAfterBatch ? afterBatch : afterEach)->setChecked(true);
            amount->SetFloatValue(value.toInt());
          }};
}

}  // namespace orv
