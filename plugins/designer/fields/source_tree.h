// The tree of all that a value can come from: a document's widgets, the fields of its databases and
// the registered kinds of variable.
#pragma once

#include <QTreeView>
#include <functional>

#include "plugins/designer/fields/source_node.h"

namespace orv {

class IzelDatasource;
class TzelDatalink;

class TSourceTree : public QTreeView {
 public:
  TSourceTree();

  // The document's widgets and databases must stay until Clear.
  void Show(TzelObjectsDB& document, TzelWidgetCategories categories = kAllWidgetCategories);
  void Clear();

  // Selects the link's source, or expands everything for a link that has none.
  void ShowDataLink(const TzelDatalink& link);
  void ShowField(const IzelDatasource* datasource, const QString& name);

  // Null when no node is selected.
  TSourceNode* Selected() const;

  // Called when the user selects a node, but not for what ShowDataLink and ShowField select.
  std::function<void()> OnSelect;

 protected:
  void selectionChanged(const QItemSelection& selected, const QItemSelection& deselected) override;

 private:
  class TModel;

  // Null for a category that is not shown.
  TSourceNode* FindCategory(TzelWidgetCategory category) const;
  void ShowVariable(TZWDeShapeBase& variable);
  void Select(TSourceNode& node);

  TModel* FModel;
  bool FIsShowing = false;
};

}  // namespace orv
