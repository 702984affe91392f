#include "plugins/tools/data_source_wizard/query/query_builder.h"

#include <QFontDatabase>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QSplitter>
#include <QTabWidget>
#include <QTableWidget>

#include "container/datasets/sql_parameters.h"
#include "model/document/values/value_text.h"
#include "packages/framework/waiting/waiting.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace wizards;

namespace {

bool CanNameParameter(const QString& name) {
  return ParseSqlParameters(u':' + name).Parameters == QStringList{name};
}

}  // namespace

TzelOQBuilderDialog::TzelOQBuilderDialog(QWidget* parent, TzelOQBEngineADO& engine,
                                         TQueryVariables variables, bool offersSystemTables)
    : TzelOKCancelForm("frmQueryBuilder", N_("SQL query builder"), parent),
      FEngine(engine),
      FVariables(std::move(variables)),
      FTables(new TTableTree(engine)),
      FSystemTables(Captioned<QCheckBox>(N_("Show system tables"))),
      FJoins(new TClausePage(FContext, FDesign.Joins, N_("Add a join"))),
      FConditions(new TClausePage(FContext, FDesign.Conditions, N_("Add a condition"))),
      FSorting(new TClausePage(FContext, FDesign.Sorting, N_("Add a sort field"))),
      FSql(new QPlainTextEdit),
      FUseDesign(Captioned<QPushButton>(N_("Use the designed query"))),
      FPreview(new QTableWidget) {
  std::ranges::copy_if(FVariables.keys(), std::back_inserter(FContext.Objects), CanNameParameter);
  FContext.OnChange = [this] { DesignChanged(); };
  FTables->OnChange = [this] {
    TablesChanged();
    DesignChanged();
  };

  auto* const clauses = new QTabWidget;
  clauses->addTab(FConditions, Tr("Conditions"));
  clauses->addTab(FJoins, Tr("Joins"));
  clauses->addTab(FSorting, Tr("Sorting"));
  FPreview->setEditTriggers(QAbstractItemView::NoEditTriggers);

  auto* const right = new QSplitter(Qt::Vertical);
  right->addWidget(clauses);
  right->addWidget(MakeSqlPane());
  right->addWidget(FPreview);
  right->setSizes({190, 170, 230});
  auto* const all = new QSplitter;
  all->addWidget(MakeTablesSide(offersSystemTables));
  all->addWidget(right);
  all->setSizes({240, 720});
  all->setStretchFactor(1, 1);
  Content().addWidget(all);
  resize(980, 620);
}

QWidget* TzelOQBuilderDialog::MakeTablesSide(bool offersSystemTables) {
  auto* const side = new QWidget;
  auto* const column = new QVBoxLayout(side);
  column->setContentsMargins({});
  column->addWidget(NewHeading(N_("Tables and fields")));
  column->addWidget(FTables);
  column->addWidget(FSystemTables);
  FSystemTables->setVisible(offersSystemTables);
  connect(FSystemTables, &QCheckBox::toggled, this, &TzelOQBuilderDialog::ListTables);
  return side;
}

QWidget* TzelOQBuilderDialog::MakeSqlPane() {
  FSql->setFont(QFontDatabase::systemFont(QFontDatabase::FixedFont));
  FSql->setTabChangesFocus(true);
  SetText(*FSql, N_("Tick a table on the left, and its query appears here."), "placeholderText");
  connect(FSql, &QPlainTextEdit::textChanged, this,
          [this] { FUseDesign->setEnabled(!FDesignedSql.isEmpty() && Sql() != FDesignedSql); });
  SetHint(*FUseDesign, "", N_("A text that was edited by hand no longer follows the design."));
  connect(FUseDesign, &QPushButton::clicked, this, [this] { FSql->setPlainText(FDesignedSql); });
  auto* const preview = Captioned<QPushButton>(N_("Preview 100 records"));
  preview->setEnabled(false);
  connect(FSql, &QPlainTextEdit::textChanged, preview, [=, this] {
    preview->setEnabled(!Sql().isEmpty());
    FPreview->setRowCount(0);
    FPreview->setColumnCount(0);
  });
  connect(preview, &QPushButton::clicked, this, &TzelOQBuilderDialog::ShowPreview);

  auto* const top = new QHBoxLayout;
  top->addWidget(NewHeading(N_("SQL")), 1);
  for (QPushButton* const button : {FUseDesign, preview}) {
    button->setAutoDefault(false);
    top->addWidget(button);
  }
  auto* const pane = new QWidget;
  auto* const column = new QVBoxLayout(pane);
  column->setContentsMargins({});
  column->addLayout(top);
  column->addWidget(FSql);
  return pane;
}

void TzelOQBuilderDialog::Load(const QString& sql, const QByteArray& layout) {
  FDesign = TQueryDesign::Load(layout);
  ListTables();
  const TQueryDesign plain{.Tables = FDesign.Tables, .Fields = FDesign.Fields};
  TablesChanged();
  DesignChanged();
  // Another table can take the place of a missing one, but not if the query has conditions or
  // sorting: these have been deleted from the design together with the table's fields.
  if (FContext.Fields.empty() && sql == plain.Sql(FEngine.Dialect())) FDesignedSql = sql;
  FSql->setPlainText(sql);
}

void TzelOQBuilderDialog::BeginWith(const QString& table) {
  if (Sql().isEmpty() && FDesign.Tables.isEmpty()) FTables->TickTable(table);
}

void TzelOQBuilderDialog::ListTables() {
  Attempt(this, [&] { FTableNames = FEngine.TableNames(FSystemTables->isChecked()); });
  FTables->Show(FTableNames, FDesign);
}

void TzelOQBuilderDialog::TablesChanged() {
  FTables->Read(FDesign);
  FContext.Fields = FTables->AvailableFields();
  FJoins->Rebuild();
  FConditions->Rebuild();
  FSorting->Rebuild();
}

void TzelOQBuilderDialog::DesignChanged() {
  const bool followsDesign = Sql().isEmpty() || Sql() == FDesignedSql;
  FDesignedSql = FDesign.Sql(FEngine.Dialect());
  if (followsDesign) FSql->setPlainText(FDesignedSql);
  FUseDesign->setEnabled(!followsDesign && !FDesignedSql.isEmpty());
}

QString TzelOQBuilderDialog::Sql() const {
  return FSql->toPlainText().trimmed();
}

std::vector<TQueryField> TzelOQBuilderDialog::NamedFields() {
  std::vector<TQueryField> fields;
  for (const QString& table : std::as_const(FTableNames)) {
    if (!PlainNames(Sql()).contains(table, Qt::CaseInsensitive)) continue;
    Attempt(this, [&] {
      for (const QString& name : FEngine.FieldNames(table)) fields.push_back({table, name});
    });
  }
  return fields;
}

std::vector<TSqlParameter> TzelOQBuilderDialog::Parameters() {
  QStringList names = ParseSqlParameters(Sql()).Parameters;
  names.removeDuplicates();
  if (names.isEmpty()) return {};
  const std::vector<TQueryField> fields = NamedFields();
  std::vector<TSqlParameter> parameters;
  for (const QString& name : std::as_const(names))
    parameters.push_back(
        {name, ValueOf(FVariables.value(name, QStringLiteral("")), TypeOf(name, fields))});
  return parameters;
}

QMetaType TzelOQBuilderDialog::TypeOf(const QString& parameter,
                                      const std::vector<TQueryField>& fields) const {
  const QString compared = ComparedField(Sql(), parameter);
  QMetaType type;
  for (const TQueryField& field : fields) {
    if (compared.compare(field.Table + u'.' + field.Name, Qt::CaseInsensitive) == 0)
      return FEngine.TypeOf(field);
    // The query may contain the field's name without its table, or with an alias of the table.
    if (!type.isValid() && compared.section(u'.', -1).compare(field.Name, Qt::CaseInsensitive) == 0)
      type = FEngine.TypeOf(field);
  }
  return type;
}

void TzelOQBuilderDialog::ShowPreview() {
  TQueryPreview preview;
  Attempt(this, [&] { preview = FEngine.Preview(Sql(), Parameters()); });
  FPreview->setRowCount(static_cast<int>(preview.Records.size()));
  FPreview->setColumnCount(static_cast<int>(preview.Fields.size()));
  FPreview->setHorizontalHeaderLabels(preview.Fields);
  for (int row = 0; row < FPreview->rowCount(); ++row) {
    for (int column = 0; column < FPreview->columnCount(); ++column)
      FPreview->setItem(row, column, new QTableWidgetItem(preview.Records[row][column]));
  }
  FPreview->resizeColumnsToContents();
}

}  // namespace orv::dbwizard
