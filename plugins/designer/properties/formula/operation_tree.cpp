#include "plugins/designer/properties/formula/operation_tree.h"

#include <QKeyEvent>
#include <QTextDocument>

#include "common/text/translate.h"
#include "model/document/operations/operation_registry.h"
#include "packages/framework/look/icons.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr int kNameRole = Qt::UserRole;

QString Translated(const QString& key) {
  return Tr(qUtf8Printable(key));
}

}  // namespace

TOperationTree::TOperationTree() {
  setObjectName("vtOpList");
  setHeaderHidden(true);
  setIndentation(fontMetrics().averageCharWidth() * 2);
  // Has room for the longest name in German.
  setMinimumWidth(fontMetrics().averageCharWidth() * 42);
  connect(this, &QTreeWidget::itemDoubleClicked, this, &TOperationTree::Choose);
}

void TOperationTree::Fill(const std::function<bool(const TzelOperationClass&)>& canUse) {
  QFont larger = font();
  larger.setPointSizeF(larger.pointSizeF() + 1);
  // Reuses the items instead of deleting them, because one of them may currently be handling a
  // double click.
  const auto itemAt = [](QTreeWidgetItem& parent, int row) {
    return row < parent.childCount() ? parent.child(row) : new QTreeWidgetItem(&parent);
  };
  const auto dropFrom = [](QTreeWidgetItem& parent, int row) {
    while (parent.childCount() > row) delete parent.child(row);
  };
  int categories = 0;
  for (const QString& name : TzelRegisterOperation::GetCategories()) {
    const auto operations = TzelRegisterOperation::GetOperationByCategory(name);
    QTreeWidgetItem& category = *itemAt(*invisibleRootItem(), categories++);
    category.setText(0, u"%1 (%2)"_s.arg(Translated(name), QString::number(operations.size())));
    category.setIcon(0, Icon("label"));
    category.setFont(0, larger);
    int rows = 0;
    for (const TRegisterOperationRec& operation : operations) {
      QTreeWidgetItem& item = *itemAt(category, rows++);
      item.setText(0, Translated(operation.Name));
      item.setIcon(0, Icon("code-function"));
      item.setToolTip(
          0, Qt::convertFromPlainText(Translated(operation.Description), Qt::WhiteSpaceNormal));
      item.setData(0, kNameRole, operation.Name);
      item.setDisabled(!canUse(*operation.OperationClass));
    }
    dropFrom(category, rows);
  }
  dropFrom(*invisibleRootItem(), categories);
}

bool TOperationTree::Choose(const QTreeWidgetItem* item) {
  const TzelOperationClass* const operation =
      item && !item->isDisabled()
          ? TzelRegisterOperation::FindOperation(item->data(0, kNameRole).toString())
          : nullptr;
  if (operation) OnChoose(*operation);
  return operation != nullptr;
}

void TOperationTree::keyPressEvent(QKeyEvent* event) {
  const int key = event->key();
  const bool chooses = key == Qt::Key_Return || key == Qt::Key_Enter || key == Qt::Key_Space;
  if (!chooses || !Choose(currentItem())) QTreeWidget::keyPressEvent(event);
}

}  // namespace orv
