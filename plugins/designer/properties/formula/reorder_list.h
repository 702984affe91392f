// A list whose rows the user can drag onto one another. It moves nothing itself: its owner changes
// what the list shows, and fills it again.
#pragma once

#include <QListWidget>
#include <functional>

namespace orv {

class TReorderList : public QListWidget {
 public:
  TReorderList();

  // Called when the user has dropped row `from` onto row `to`.
  std::function<void(int from, int to)> OnMove;

 protected:
  void dropEvent(QDropEvent* event) override;
};

}  // namespace orv
