#include "drawing/controls/inspector/editor_link.h"

namespace orv {

TzelVTCustomEditorLink* TzelVTCustomEditorLink::Of(const QObject& edit) {
  for (QObject* const child : edit.children()) {
    if (auto* const link = dynamic_cast<TzelVTCustomEditorLink*>(child)) return link;
  }
  return nullptr;
}

void TzelVTCustomEditorLink::PrepareEdit(const QModelIndex& node) {
  FPrepared = node.data(Qt::EditRole).toString();
  FValue.SetText(FPrepared);
  if (OnPrepareEdit) OnPrepareEdit(*this, node);
  FValue.SetModified(false);
}

void TzelVTCustomEditorLink::RefreshEdit(const QModelIndex& node) {
  if (FValue.GetModified() || node.data(Qt::EditRole).toString() == FPrepared) return;
  auto* const line = qobject_cast<QLineEdit*>(&FEdit);
  if (!line) return PrepareEdit(node);
  // The next key has to go where the user expects it, and to replace a text that was selected.
  const int cursor = line->cursorPosition();
  const bool isAtEnd = cursor == line->text().size();
  const bool isSelected = line->selectedText() == line->text();
  PrepareEdit(node);
  if (!isAtEnd) line->setCursorPosition(cursor);
  if (isSelected) line->selectAll();
}

void TzelVTCustomEditorLink::EndEdit(QAbstractItemModel& model, const QModelIndex& node) {
  if (!FValue.GetModified()) return;
  FValue.SetModified(false);
  model.setData(node, EditedValue());
}

void TzelVTCustomEditorLink::SetBounds(QRect cell, Qt::Alignment alignment) {
  constexpr int kMinWidth = 30;
  cell.setLeft(std::max(cell.left(), 0));
  if (const int missing = kMinWidth - cell.width(); missing > 0) {
    const bool growsLeft = alignment.testFlag(Qt::AlignRight);
    cell.adjust(growsLeft ? -missing : 0, 0, growsLeft ? 0 : missing, 0);
  }
  cell.setRight(std::min(cell.right(), FEdit.parentWidget()->rect().right()));
  FEdit.setGeometry(cell);
}

void TzelVTComboEditorLink::SetItems(const QStringList& items) {
  Edit().clear();
  Edit().addItems(items);
}

}  // namespace orv
