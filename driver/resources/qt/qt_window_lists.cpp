// A window's lists and drop-down lists.
#include <QComboBox>
#include <QListWidget>

#include "driver/resources/qt/qt_text.h"
#include "driver/resources/qt/qt_window.h"

namespace thermui {

void QtWindow::ClearItems(int control) {
  const QSignalBlocker quiet(FForm->Find(control));
  if (auto* const box = FForm->Find<QComboBox>(control)) box->clear();
  if (auto* const list = FForm->Find<QListWidget>(control)) list->clear();
}

int QtWindow::AddItem(int control, std::u16string_view text, int32_t data) {
  const QSignalBlocker quiet(FForm->Find(control));
  if (auto* const box = FForm->Find<QComboBox>(control)) {
    const int selected = box->currentIndex();
    box->addItem(ToQString(text), data);
    box->setCurrentIndex(selected);
    return box->count() - 1;
  }
  auto* const list = FForm->Find<QListWidget>(control);
  if (!list) return -1;
  auto* const item = new QListWidgetItem(ToQString(text));
  item->setData(Qt::UserRole, data);
  list->addItem(item);
  return list->row(item);
}

void QtWindow::RemoveItem(int control, int index) {
  const QSignalBlocker quiet(FForm->Find(control));
  if (index == Selection(control)) Select(control, -1);
  if (auto* const box = FForm->Find<QComboBox>(control)) box->removeItem(index);
  if (auto* const list = FForm->Find<QListWidget>(control)) delete list->takeItem(index);
}

int QtWindow::ItemCount(int control) const {
  if (const auto* const box = FForm->Find<QComboBox>(control)) return box->count();
  const auto* const list = FForm->Find<QListWidget>(control);
  return list ? list->count() : 0;
}

QVariant QtWindow::ItemValue(int control, int index, int role) const {
  if (index < 0 || index >= ItemCount(control)) return {};
  if (const auto* const box = FForm->Find<QComboBox>(control)) return box->itemData(index, role);
  return FForm->Find<QListWidget>(control)->item(index)->data(role);
}

std::u16string QtWindow::ItemText(int control, int index) const {
  return ItemValue(control, index, Qt::DisplayRole).toString().toStdU16String();
}

int32_t QtWindow::ItemData(int control, int index) const {
  return ItemValue(control, index, Qt::UserRole).toInt();
}

int QtWindow::Selection(int control) const {
  if (const auto* const box = FForm->Find<QComboBox>(control)) return box->currentIndex();
  const auto* const list = FForm->Find<QListWidget>(control);
  if (!list) return 0;
  const QList<QListWidgetItem*> selected = list->selectedItems();
  return selected.isEmpty() ? -1 : list->row(selected.first());
}

void QtWindow::Select(int control, int index) {
  const QSignalBlocker quiet(FForm->Find(control));
  if (auto* const box = FForm->Find<QComboBox>(control)) box->setCurrentIndex(index);
  if (auto* const list = FForm->Find<QListWidget>(control))
    list->setCurrentRow(index, QItemSelectionModel::ClearAndSelect);
}

bool QtWindow::IsItemSelected(int control, int index) const {
  const auto* const list = FForm->Find<QListWidget>(control);
  return list && list->item(index) && list->item(index)->isSelected();
}

void QtWindow::SelectItem(int control, int index, bool selected) {
  auto* const list = FForm->Find<QListWidget>(control);
  const QSignalBlocker quiet(list);
  if (list && list->item(index)) list->item(index)->setSelected(selected);
}

}  // namespace thermui
