// Gives records another parent when their nodes are dragged to it.
#include <QDropEvent>

#include "base/scope_guard.h"
#include "container/tree/db_tree_parts.h"

namespace orv {

void TDTDBTreeView::startDrag(Qt::DropActions supportedActions) {
  FDraggedNode = currentItem();
  QTreeWidget::startDrag(supportedActions);
  FDraggedNode = nullptr;
}

void TDTDBTreeView::dragEnterEvent(QDragEnterEvent* event) {
  QTreeWidget::dragEnterEvent(event);
  if (OnDragOver) event->setAccepted(OnDragOver(*event));
}

void TDTDBTreeView::dragMoveEvent(QDragMoveEvent* event) {
  QTreeWidget::dragMoveEvent(event);
  if (OnDragOver) event->setAccepted(OnDragOver(*event));
}

void TDTDBTreeView::dropEvent(QDropEvent* event) {
  if (event->source() == this) {
    ShowFailure([&] { DoDragDrop(itemAt(event->position().toPoint()), dropIndicatorPosition()); });
  }
  // With any other action, the view would remove the dragged nodes as if they had moved to another
  // program.
  event->setDropAction(Qt::IgnoreAction);
  event->accept();
  stopAutoScroll();
  setState(NoState);
  viewport()->update();
}

void TDTDBTreeView::DoDragDrop(QTreeWidgetItem* target, DropIndicatorPosition position) {
  if (!Following() || (target && target == FDraggedNode)) return;
  const bool onto = target && position == OnItem;
  QTreeWidgetItem* const parent = onto ? target : target ? NodeAbove(target) : invisibleRootItem();

  std::vector<QTreeWidgetItem*> nodes;
  for (QTreeWidgetItemIterator node(this, QTreeWidgetItemIterator::Selected); *node; ++node) {
    if (*node != target && GetListNode(*node) && !IsWithin(parent, *node)) nodes.push_back(*node);
  }

  const TInternalOperation operation(*this);
  QTreeWidgetItem* const focused = currentItem();
  // The existing children must be created before their records get new siblings.
  if (onto) ExpandNode(parent);
  const TDTNodeItem* const item = GetListNode(parent);
  const QString key = item ? item->Key : FDBTreeFields.ParentOfRootValue;
  QTreeWidgetItem* neighbour = onto ? nullptr : target;
  // This must happen even when a record is refused, so that the dataset stays at the record that
  // the tree shows.
  const base::ScopeGuard follow([&] {
    SelectNode(focused);
    for (QTreeWidgetItem* const node : nodes) node->setSelected(true);
    if (const TDTNodeItem* const current = GetListNode(focused)) KeyChanged(current->Key);
  });
  for (QTreeWidgetItem* const node : nodes) {
    WriteRecord(GetListNode(node)->Key, FDBTreeFields.ParentFieldName,
                key.isEmpty() ? QVariant() : KeyToVarArray(key));
    TakeValues(*GetListNode(node), *DataSet());
    QTreeWidgetItem* const before = NodeAbove(node);
    before->removeChild(node);
    const int place = neighbour ? parent->indexOfChild(neighbour) : parent->childCount();
    parent->insertChild(neighbour && position == BelowItem ? place + 1 : place, node);
    if (position == BelowItem) neighbour = node;
  }
}

}  // namespace orv
