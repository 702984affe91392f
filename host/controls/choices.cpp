#include "host/controls/choices.h"

#include <QComboBox>
#include <QHBoxLayout>
#include <QLabel>
#include <QSlider>

#include "common/text/translate.h"

namespace orv::controls {

TControlMaker ValueList(std::vector<TListItem> items, int fallback) {
  return [items = std::move(items), fallback](const std::function<void()>& edited) {
    auto* const box = new QComboBox;
    for (const TListItem& item : items) box->addItem(item.Text, item.Value);
    QObject::connect(box, &QComboBox::activated, box, edited);
    const auto given = std::make_shared<QVariant>();
    return TFieldControl{
        box, [box, given] { return box->currentIndex() < 0 ? *given : box->currentData(); },
        [box, given, fallback](const QVariant& value) {
          *given = value;
          const int index = box->findData(value);
          box->setCurrentIndex(index < 0 ? fallback : index);
        }};
  };
}

TControlMaker NumberList(const std::vector<int64_t>& numbers, const char* unit, int fallback) {
  std::vector<TListItem> items;
  for (const qlonglong number : numbers)
    items.push_back({QString::number(number) + u' ' + Tr(unit), number});
  return ValueList(std::move(items), fallback);
}

TControlMaker TextList(const QStringList& texts) {
  std::vector<TListItem> items;
  for (const QString& text : texts) items.push_back({text, text});
  return ValueList(std::move(items));
}

TControlMaker Slider(int min, int max, int step, std::function<QString(int)> describe) {
  return [=](const std::function<void()>& edited) {
    constexpr int kMostTicks = 50;
    auto* const slider = new QSlider(Qt::Horizontal);
    slider->setRange(min, max);
    slider->setSingleStep(step);
    slider->setMinimumWidth(140);
    if ((max - min) / step <= kMostTicks) {
      slider->setTickInterval(step);
      slider->setTickPosition(QSlider::TicksBelow);
    }
    auto* const label = new QLabel(describe(slider->value()));
    // The label has room for the longest text. Otherwise the slider would change its length while
    // it is dragged.
    const QFontMetrics metrics = label->fontMetrics();
    label->setMinimumWidth(std::max(metrics.horizontalAdvance(describe(min)),
                                    metrics.horizontalAdvance(describe(max))));

    auto* const panel = new QWidget;
    auto* const row = new QHBoxLayout(panel);
    row->setContentsMargins({});
    row->addWidget(slider, 1);
    row->addWidget(label);
    panel->setFocusProxy(slider);
    QObject::connect(slider, &QSlider::actionTriggered, slider, [slider, min, step] {
      slider->setSliderPosition(min + (slider->sliderPosition() - min + step / 2) / step * step);
    });
    QObject::connect(slider, &QSlider::valueChanged, label, [label, describe, edited](int value) {
      label->setText(describe(value));
      edited();
    });
    return TFieldControl{panel, [slider] { return qlonglong{slider->value()}; },
                         [slider](const QVariant& value) { slider->setValue(value.toInt()); }};
  };
}

}  // namespace orv::controls
