#include "container/tree/node_list.h"

#include <algorithm>

#include "common/errors.h"
#include "container/tree/texts.h"

namespace orv {

size_t TDTNodeList::Place(const QString& id) const {
  const auto key = [](const auto& item) -> const QString& { return item->Key; };
  return std::ranges::lower_bound(FItems, id, {}, key) - FItems.begin();
}

int TDTNodeList::Search(const QString& id) const {
  const size_t place = Place(id);
  return place < FItems.size() && FItems[place]->Key == id ? static_cast<int>(place) : -1;
}

TDTNodeItem& TDTNodeList::InsertItem(const QString& id, QTreeWidgetItem* node) {
  if (Search(id) >= 0) throw Ezel(QString::asprintf(gettext(sDuplicateListID), qUtf8Printable(id)));
  return **FItems.insert(FItems.begin() + Place(id), std::make_unique<TDTNodeItem>(node, id));
}

std::unique_ptr<TDTNodeItem> TDTNodeList::DeleteItem(const QString& id) {
  const int index = Search(id);
  if (index < 0) return nullptr;
  std::unique_ptr<TDTNodeItem> item = std::move(FItems[index]);
  FItems.erase(FItems.begin() + index);
  return item;
}

QTreeWidgetItem* TDTNodeList::NodeByID(const QString& id) const {
  const int index = Search(id);
  return index < 0 ? nullptr : GetNodes(index);
}

}  // namespace orv
