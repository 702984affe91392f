// The tree of all sources from which a value can come: a document's widgets, the fields of its
// databases and the registered kinds of variable.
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

  // The document's widgets and databases must exist until Clear is called.
  void Show(TzelObjectsDB& document, TzelWidgetCategories categories = kAllWidgetCategories);
  void Clear();

  // Selects the link's source, or expands everything for a link that has none.
  void ShowDataLink(const TzelDatalink& link);
  void ShowField(const IzelDatasource* datasource, const QString& name);

  // Returns null when no node is selected.
  TSourceNode* Selected() const;

  // Called when the user selects a node, but not when ShowDataLink or ShowField selects one.
  std::function<void()> OnSelect;

 protected:
  void selectionChanged(const QItemSelection& selected, const QItemSelection& deselected) override;

 private:
  class TModel;

  // Returns null for a category that is not shown.
  TSourceNode* FindCategory(TzelWidgetCategory category) const;
  void ShowVariable(TZWDeShapeBase& variable);
  void Select(TSourceNode& node);

  TModel* FModel;
  bool FIsShowing = false;
};

}  // namespace orv
