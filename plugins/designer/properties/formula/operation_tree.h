// The registered operations of formulas, by category.
#pragma once

#include <QTreeWidget>
#include <functional>

namespace orv {

struct TzelOperationClass;

class TOperationTree : public QTreeWidget {
 public:
  TOperationTree();

  // Lists the operations, and disables those that cannot be used. Open categories stay open.
  void Fill(const std::function<bool(const TzelOperationClass&)>& canUse);

  // Called when the user chooses an operation by a double click, Enter or the space bar.
  std::function<void(const TzelOperationClass&)> OnChoose;

 protected:
  void keyPressEvent(QKeyEvent* event) override;

 private:
  // Calls OnChoose for the item's operation. False for a category or a disabled operation.
  bool Choose(const QTreeWidgetItem* item);
};

}  // namespace orv
