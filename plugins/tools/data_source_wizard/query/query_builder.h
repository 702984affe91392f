// The dialog in which the user builds or types a query, and can test it.
#pragma once

#include <QMap>

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/data_source_wizard/query/clause_page.h"
#include "plugins/tools/data_source_wizard/query/table_tree.h"

class QCheckBox;
class QPlainTextEdit;
class QTableWidget;

namespace orv::dbwizard {

// The texts of the label's objects by their names.
using TQueryVariables = QMap<QString, QString>;

class TzelOQBuilderDialog : public TzelOKCancelForm {
 public:
  // `engine` must already be open.
  TzelOQBuilderDialog(QWidget* parent, TzelOQBEngineADO& engine, TQueryVariables variables,
                      bool offersSystemTables);

  void Load(const QString& sql, const QByteArray& layout);
  // Ticks `table`, unless there is a query already.
  void BeginWith(const QString& table);
  // Returns the name of the only listed table, or an empty text if there are none or several.
  QString OnlyTable() const { return FTableNames.size() == 1 ? FTableNames.front() : QString(); }

  QString Sql() const;
  QByteArray Layout() const { return FDesign.Save(); }
  // The parameters of the SQL text with their present values, each in the type of the field that it
  // is compared with.
  std::vector<TSqlParameter> Parameters();

 private:
  QWidget* MakeTablesSide(bool offersSystemTables);
  QWidget* MakeSqlPane();
  void ListTables();
  void TablesChanged();
  void DesignChanged();
  void ShowPreview();
  // The fields of all tables that the SQL text names, ticked or not.
  std::vector<TQueryField> NamedFields();
  // The type of the field with which the SQL text compares the parameter.
  QMetaType TypeOf(const QString& parameter, const std::vector<TQueryField>& fields) const;

  TzelOQBEngineADO& FEngine;
  const TQueryVariables FVariables;
  TQueryDesign FDesign;
  QString FDesignedSql;
  QStringList FTableNames;
  TClauseContext FContext{FDesign};
  TTableTree* FTables;
  QCheckBox* FSystemTables;
  TClausePage<TJoin>* FJoins;
  TClausePage<TCondition>* FConditions;
  TClausePage<TSortKey>* FSorting;
  QPlainTextEdit* FSql;
  QPushButton* FUseDesign;
  QTableWidget* FPreview;
};

}  // namespace orv::dbwizard
