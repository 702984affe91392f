#include "host/colors/tolerance_range.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QSlider>

namespace orv {
namespace {

// Creates the slider for one half of the track. Its values increase away from the middle.
QSlider* NewHalf(QLabel& number, bool isNegative, const std::function<void()>& edited) {
  auto* const slider = new QSlider(Qt::Horizontal);
  slider->setRange(0, 100);
  slider->setInvertedAppearance(isNegative);
  number.setNum(0);
  number.setAlignment(Qt::AlignCenter);
  number.setMinimumWidth(number.fontMetrics().horizontalAdvance(QStringLiteral("-100")));
  QObject::connect(slider, &QSlider::valueChanged, &number, [=, &number](int value) {
    number.setNum(isNegative ? -value : value);
    edited();
  });
  return slider;
}

}  // namespace

TFieldControl ToleranceRange(const std::function<void()>& edited) {
  auto* const belowNumber = new QLabel;
  auto* const aboveNumber = new QLabel;
  QSlider* const below = NewHalf(*belowNumber, true, edited);
  QSlider* const above = NewHalf(*aboveNumber, false, edited);

  auto* const panel = new QWidget;
  auto* const row = new QHBoxLayout(panel);
  row->setContentsMargins({});
  row->setSpacing(0);
  row->addWidget(belowNumber);
  row->addWidget(below, 1);
  row->addWidget(above, 1);
  row->addWidget(aboveNumber);
  panel->setFocusProxy(below);
  return {panel, [=] { return QPoint(-below->value(), above->value()); },
          [=](const QVariant& value) {
            below->setValue(-std::max(value.toPoint().x(), -below->maximum()));
            above->setValue(value.toPoint().y());
          }};
}

}  // namespace orv
