// A list whose rows the user can drag onto one another. The list does not move the rows itself: its
// owner changes the underlying data and fills the list again.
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
