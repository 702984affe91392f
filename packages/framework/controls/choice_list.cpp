#include "packages/framework/controls/choice_list.h"

#include <QAbstractItemView>
#include <QKeyEvent>
#include <QStylePainter>
#include <QStyledItemDelegate>

#include "packages/framework/translation/texts.h"

namespace orv {

void SetChoices(QComboBox& box, std::span<const char* const> keys) {
  box.clear();
  box.addItems(QStringList(std::ssize(keys), QString()));
  box.setSizeAdjustPolicy(QComboBox::AdjustToContents);
  KeepTranslated(box, "items", [&box, keys = std::vector(keys.begin(), keys.end())] {
    for (int i = 0; i < std::ssize(keys); ++i) box.setItemText(i, Tr(keys[i]));
  });
}

TzelCheckListEdit::TzelCheckListEdit(std::span<const char* const> keys, QWidget* parent)
    : QComboBox(parent) {
  // The default delegate of a combo box would draw the check marks like those of a menu.
  setItemDelegate(new QStyledItemDelegate(this));
  SetChoices(*this, keys);
  SetChecked(0);
  view()->installEventFilter(this);
  view()->viewport()->installEventFilter(this);
}

uint64_t TzelCheckListEdit::Checked() const {
  uint64_t bits = 0;
  for (int i = 0; i < count(); ++i)
    bits |= uint64_t{itemData(i, Qt::CheckStateRole).toInt() == Qt::Checked} << i;
  return bits;
}

void TzelCheckListEdit::SetChecked(uint64_t bits) {
  for (int i = 0; i < count(); ++i)
    setItemData(i, static_cast<int>(bits >> i & 1 ? Qt::Checked : Qt::Unchecked),
                Qt::CheckStateRole);
  update();
}

void TzelCheckListEdit::Toggle(int index) {
  if (index < 0) return;
  SetChecked(Checked() ^ uint64_t{1} << index);
  emit Edited();
}

// Toggles an item when the user clicks it or presses the space bar. The list remains open.
bool TzelCheckListEdit::eventFilter(QObject* watched, QEvent* event) {
  if (watched == view()->viewport() && event->type() == QEvent::MouseButtonRelease) return true;
  if (watched == view()->viewport() &&
      (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonDblClick)) {
    Toggle(view()->indexAt(static_cast<QMouseEvent*>(event)->pos()).row());
    return true;
  }
  if (event->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(event)->key() == Qt::Key_Space) {
    Toggle(view()->currentIndex().row());
    return true;
  }
  return QComboBox::eventFilter(watched, event);
}

void TzelCheckListEdit::paintEvent(QPaintEvent*) {
  const uint64_t checked = Checked();
  QStringList names;
  for (int i = 0; i < count(); ++i)
    if (checked >> i & 1) names += itemText(i);
  QStyleOptionComboBox option;
  initStyleOption(&option);
  const QRect field =
      style()->subControlRect(QStyle::CC_ComboBox, &option, QStyle::SC_ComboBoxEditField, this);
  option.currentText = fontMetrics().elidedText(names.join(u", "), Qt::ElideRight, field.width());
  QStylePainter painter(this);
  painter.drawComplexControl(QStyle::CC_ComboBox, option);
  painter.drawControl(QStyle::CE_ComboBoxLabel, option);
}

}  // namespace orv
