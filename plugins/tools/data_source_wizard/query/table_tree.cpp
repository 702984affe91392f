#include "plugins/tools/data_source_wizard/query/table_tree.h"

#include <QScopedValueRollback>

#include "packages/framework/waiting/waiting.h"

namespace orv::dbwizard {
namespace {

bool IsTicked(const QTreeWidgetItem* item) {
  return item->checkState(0) == Qt::Checked;
}

void Tick(QTreeWidgetItem* item, bool value) {
  item->setCheckState(0, value ? Qt::Checked : Qt::Unchecked);
}

}  // namespace

TTableTree::TTableTree(TzelOQBEngineADO& engine) : FEngine(engine) {
  setHeaderHidden(true);
  connect(this, &QTreeWidget::itemExpanded, [this](QTreeWidgetItem* item) { ListFields(*item); });
  connect(this, &QTreeWidget::itemChanged, [this](QTreeWidgetItem* item) { Ticked(*item); });
}

void TTableTree::Show(QStringList tables, const TQueryDesign& design) {
  const QScopedValueRollback changing(FIsChanging, true);
  clear();
  tables += design.Tables;
  tables.removeDuplicates();
  tables.sort(Qt::CaseInsensitive);
  for (const QString& name : std::as_const(tables)) {
    auto* const table = new QTreeWidgetItem(this, {name});
    table->setChildIndicatorPolicy(QTreeWidgetItem::ShowIndicator);
    Tick(table, design.Tables.contains(name));
    if (!IsTicked(table)) continue;
    ListFields(*table);
    table->setExpanded(table->childCount() > 0);
    for (int i = 0; i < table->childCount(); ++i) {
      const TQueryField field{name, table->child(i)->text(0)};
      Tick(table->child(i), std::ranges::count(design.Fields, field) > 0);
    }
  }
}

void TTableTree::TickTable(const QString& name) {
  for (QTreeWidgetItem* const table : findItems(name, Qt::MatchExactly)) Tick(table, true);
}

void TTableTree::ListFields(QTreeWidgetItem& table) {
  if (table.childCount() > 0) return;
  const QScopedValueRollback changing(FIsChanging, true);
  Attempt(this, [&] {
    for (const QString& name : FEngine.FieldNames(table.text(0)))
      Tick(new QTreeWidgetItem(&table, {name}), false);
  });
}

// Updates the other check boxes. Checking or unchecking a table does the same with its fields, and
// checking a field also checks its table.
void TTableTree::Ticked(QTreeWidgetItem& item) {
  if (FIsChanging) return;
  const QScopedValueRollback changing(FIsChanging, true);
  if (!item.parent()) {
    if (IsTicked(&item)) ListFields(item);
    for (int i = 0; i < item.childCount(); ++i) Tick(item.child(i), IsTicked(&item));
    item.setExpanded(IsTicked(&item) && item.childCount() > 0);
  } else if (IsTicked(&item)) {
    Tick(item.parent(), true);
  }
  if (OnChange) OnChange();
}

std::vector<TQueryField> TTableTree::Fields(bool onlyTicked) const {
  std::vector<TQueryField> fields;
  for (int t = 0; t < topLevelItemCount(); ++t) {
    const QTreeWidgetItem* const table = topLevelItem(t);
    for (int i = 0; IsTicked(table) && i < table->childCount(); ++i) {
      if (!onlyTicked || IsTicked(table->child(i)))
        fields.push_back({table->text(0), table->child(i)->text(0)});
    }
  }
  return fields;
}

std::vector<TQueryField> TTableTree::AvailableFields() const {
  return Fields(false);
}

void TTableTree::Read(TQueryDesign& design) const {
  design.Tables.clear();
  for (int t = 0; t < topLevelItemCount(); ++t)
    if (IsTicked(topLevelItem(t))) design.Tables += topLevelItem(t)->text(0);
  design.Fields = Fields(true);
}

}  // namespace orv::dbwizard
