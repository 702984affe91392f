#include "driver/resources/qt/radio_group.h"

#include <QAbstractButton>
#include <QKeyEvent>
#include <algorithm>

#include "base/one_of.h"

namespace thermui {

void RadioGroup::Add(QAbstractButton* radio) {
  FRadios.push_back(radio);
  radio->setAutoExclusive(false);
  radio->installEventFilter(this);
  connect(radio, &QAbstractButton::clicked, this, [this, radio] {
    for (QAbstractButton* const other : FRadios) other->setChecked(other == radio);
  });
}

bool RadioGroup::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() != QEvent::KeyPress) return false;
  const int key = static_cast<QKeyEvent*>(event)->key();
  if (!base::IsOneOf(key, Qt::Key_Up, Qt::Key_Left, Qt::Key_Down, Qt::Key_Right)) return false;
  const size_t count = FRadios.size();
  const size_t step = base::IsOneOf(key, Qt::Key_Down, Qt::Key_Right) ? 1 : count - 1;
  const size_t current = std::ranges::find(FRadios, watched) - FRadios.begin();
  for (size_t i = (current + step) % count; i != current; i = (i + step) % count) {
    if (!FRadios[i]->isEnabled() || !FRadios[i]->isVisible()) continue;
    FRadios[i]->setFocus(Qt::TabFocusReason);
    FRadios[i]->click();
    break;
  }
  return true;
}

}  // namespace thermui
