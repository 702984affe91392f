#include "plugins/designer/properties/formula/reorder_list.h"

#include <QDropEvent>
#include <QTimer>

namespace orv {

TReorderList::TReorderList() {
  setDragDropMode(InternalMove);
  setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
}

void TReorderList::dropEvent(QDropEvent* event) {
  const QModelIndex target = indexAt(event->position().toPoint());
  const int from = currentRow();
  const int to = target.isValid() ? target.row() : count() - 1;
  // If the drop counted as a move, the view would delete the dragged row.
  event->setDropAction(Qt::IgnoreAction);
  event->ignore();
  stopAutoScroll();
  setState(NoState);
  viewport()->update();
  if (from >= 0 && from != to) QTimer::singleShot(0, this, [this, from, to] { OnMove(from, to); });
}

}  // namespace orv
