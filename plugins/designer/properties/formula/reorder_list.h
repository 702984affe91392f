// A list whose rows the user can drag onto one another. It moves nothing itself: its owner changes
// what the list shows, and fills it again.
#pragma once

#include <QListWidget>
#include <functional>

namespace orv {

class TReorderList : public QListWidget {
 public:
  TReorderList();

  // When the drag has ended.
  std::function<void(int from, int to)> OnMove;

 protected:
  void dropEvent(QDropEvent* event) override;
};

}  // namespace orv
