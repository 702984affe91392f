#include "drawing/controls/inspector/editor_link.h"

namespace orv {

TzelVTCustomEditorLink* TzelVTCustomEditorLink::Of(const QObject& edit) {
  for (QObject* const child : edit.children()) {
    if (auto* const link = dynamic_cast<TzelVTCustomEditorLink*>(child)) return link;
  }
  return nullptr;
}

void TzelVTCustomEditorLink::PrepareEdit(const QModelIndex& node) {
  FValue.SetText(node.data(Qt::EditRole).toString());
  if (OnPrepareEdit) OnPrepareEdit(*this, node);
  FValue.SetModified(false);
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
