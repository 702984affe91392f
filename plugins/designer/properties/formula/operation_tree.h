// The registered operations of formulas, by category.
#pragma once

#include <QTreeWidget>
#include <functional>

namespace orv {

struct TzelOperationClass;

class TOperationTree : public QTreeWidget {
 public:
  TOperationTree();

  // The categories that were open stay so.
  void Fill(const std::function<bool(const TzelOperationClass&)>& canUse);

  // By a double click, Enter or the space bar.
  std::function<void(const TzelOperationClass&)> OnChoose;

 protected:
  void keyPressEvent(QKeyEvent* event) override;

 private:
  // False for a category.
  bool Choose(const QTreeWidgetItem* item);
};

}  // namespace orv
