// The tables of a database with their fields. Each has a check box.
#pragma once

#include <QTreeWidget>

#include "plugins/tools/data_source_wizard/query/query_engine.h"

namespace orv::dbwizard {

class TTableTree : public QTreeWidget {
 public:
  explicit TTableTree(TzelOQBEngineADO& engine);

  // Lists the tables, and ticks the tables and fields that the design uses. A table of the design
  // is listed even if it is not in `tables`.
  void Show(QStringList tables, const TQueryDesign& design);
  // Ticks the table as a click would. Ignores a table that is not listed.
  void TickTable(const QString& name);
  // Sets the design's tables and fields.
  void Read(TQueryDesign& design) const;
  // All fields of the ticked tables, ticked or not.
  std::vector<TQueryField> AvailableFields() const;

  std::function<void()> OnChange;

 private:
  void ListFields(QTreeWidgetItem& table);
  void Ticked(QTreeWidgetItem& item);
  std::vector<TQueryField> Fields(bool onlyTicked) const;

  TzelOQBEngineADO& FEngine;
  bool FIsChanging = false;
};

}  // namespace orv::dbwizard
