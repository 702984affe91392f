#include "plugins/designer/fields/source_tree.h"

#include <QScopedValueRollback>
#include <QTextDocument>

#include "model/document/datasources/connections.h"
#include "model/document/links/data_link.h"
#include "model/document/objects_db.h"
#include "model/document/variables/variable.h"
#include "packages/framework/look/icons.h"
#include "plugins/designer/fields/services.h"

namespace orv {
namespace {

// Opens all connections except those that have failed before.
void OpenDatasources(const TzelDBConnections& connections) {
  for (TzelDBConnection& connection : connections.All())
    if (!connection.ConnectError()) connection.Connect(true);
}

}  // namespace

// Creates texts only for visible rows, so that the tree is fast even with thousands of objects.
class TSourceTree::TModel : public QAbstractItemModel {
 public:
  explicit TModel(QWidget* view) : QAbstractItemModel(view), FCategoryFont(view->font()) {
    FCategoryFont.setPointSizeF(FCategoryFont.pointSizeF() + 1);
  }

  void Reset(const TSourceNode::TRoot& root) {
    beginResetModel();
    FRoot = std::make_unique<TSourceNode>(root);
    endResetModel();
  }

  TSourceNode& NodeAt(const QModelIndex& index) const {
    return index.isValid() ? *static_cast<TSourceNode*>(index.internalPointer()) : *FRoot;
  }
  QModelIndex IndexOf(const TSourceNode& node) const {
    return node.Parent() ? createIndex(node.Row(), 0, &node) : QModelIndex();
  }

  QModelIndex index(int row, int column, const QModelIndex& parent) const override {
    return hasIndex(row, column, parent) ? IndexOf(NodeAt(parent).Children()[row]) : QModelIndex();
  }
  QModelIndex parent(const QModelIndex& index) const override {
    return index.isValid() ? IndexOf(*NodeAt(index).Parent()) : QModelIndex();
  }
  int rowCount(const QModelIndex& parent) const override {
    return static_cast<int>(NodeAt(parent).Children().size());
  }
  int columnCount(const QModelIndex&) const override { return 1; }

  QVariant data(const QModelIndex& index, int role) const override {
    if (!index.isValid()) return {};
    TSourceNode& node = NodeAt(index);
    if (role == Qt::DisplayRole) return node.Caption();
    if (role == Qt::DecorationRole) return Icon(node.IconName());
    if (role == Qt::FontRole && node.Category()) return FCategoryFont;
    if (role == Qt::ToolTipRole && !node.Hint().isEmpty())
      return Qt::convertFromPlainText(node.Hint(), Qt::WhiteSpaceNormal);
    return {};
  }

 private:
  std::unique_ptr<TSourceNode> FRoot = std::make_unique<TSourceNode>(TSourceNode::TRoot{});
  QFont FCategoryFont;
};

TSourceTree::TSourceTree() : FModel(new TModel(this)) {
  setHeaderHidden(true);
  setUniformRowHeights(true);
  setModel(FModel);
}

void TSourceTree::Show(TzelObjectsDB& document, TzelWidgetCategories categories) {
  const QScopedValueRollback showing(FIsShowing, true);
  const bool withDatabases = services::DBPluginExists();
  // The databases are opened first. The tree may be painted while the program waits for them, so it
  // must not contain the new document yet.
  if (withDatabases && categories.Contains(TzelWidgetCategory::wdcDatasources))
    OpenDatasources(document.GetDBConnections());
  FModel->Reset({categories, &document, withDatabases});
}

void TSourceTree::Clear() {
  const QScopedValueRollback showing(FIsShowing, true);
  FModel->Reset({});
}

void TSourceTree::ShowDataLink(const TzelDatalink& link) {
  const QScopedValueRollback showing(FIsShowing, true);
  selectionModel()->clear();
  if (link.Variable()) {
    ShowVariable(*link.Variable());
  } else if (link.zelDatasource()) {
    ShowField(link.zelDatasource(), link.GetFieldName());
  } else {
    expandAll();
  }
}

void TSourceTree::ShowVariable(TZWDeShapeBase& variable) {
  const auto* const custom = dynamic_cast<const TzelCustomVariable*>(&variable);
  const TzelVariableItemClass* const kind =
      custom && custom->VariableItem() ? &custom->VariableItem()->Class() : nullptr;
  for (TSourceNode& category : FModel->NodeAt({}).Children()) {
    for (TSourceNode& node : category.Children())
      if (kind ? node.VariableKind() == kind : node.Widget() == &variable) return Select(node);
  }
}

void TSourceTree::ShowField(const IzelDatasource* datasource, const QString& name) {
  TSourceNode* const databases = FindCategory(TzelWidgetCategory::wdcDatasources);
  if (!databases) return;
  for (TSourceNode& connection : databases->Children()) {
    for (TSourceNode& query : connection.Children()) {
      if (query.Datasource() != datasource) continue;
      for (const TSourceNode* node : {databases, &connection, &query})
        expand(FModel->IndexOf(*node));
      for (TSourceNode& field : query.Children())
        if (field.Field()->Name.compare(name, Qt::CaseInsensitive) == 0) return Select(field);
    }
  }
}

TSourceNode* TSourceTree::FindCategory(TzelWidgetCategory category) const {
  for (TSourceNode& node : FModel->NodeAt({}).Children())
    if (*node.Category() == category) return &node;
  return nullptr;
}

void TSourceTree::Select(TSourceNode& node) {
  const QScopedValueRollback showing(FIsShowing, true);
  expand(FModel->IndexOf(*node.Parent()));
  setCurrentIndex(FModel->IndexOf(node));
  scrollTo(currentIndex());
}

TSourceNode* TSourceTree::Selected() const {
  const QModelIndexList rows = selectedIndexes();
  return rows.isEmpty() ? nullptr : &FModel->NodeAt(rows.front());
}

void TSourceTree::selectionChanged(const QItemSelection& selected,
                                   const QItemSelection& deselected) {
  QTreeView::selectionChanged(selected, deselected);
  if (!FIsShowing && OnSelect) OnSelect();
}

}  // namespace orv
