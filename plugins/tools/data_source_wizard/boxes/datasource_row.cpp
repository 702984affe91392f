#include "plugins/tools/data_source_wizard/boxes/datasource_row.h"

#include <QLineEdit>
#include <QRegularExpression>

#include "container/datasets/sql_parameters.h"
#include "model/document/database/connection.h"
#include "model/document/objects_db.h"
#include "model/objects/boxes/rectangle.h"
#include "model/objects/lines/poly_line.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/waiting/waiting.h"
#include "plugins/tools/data_source_wizard/boxes/configured_edit.h"
#include "plugins/tools/data_source_wizard/boxes/name_label.h"
#include "plugins/tools/data_source_wizard/query/query_builder.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace Qt::StringLiterals;
using namespace wizards;

namespace {

TQueryVariables VariablesOf(TzelObjectsDB& label) {
  TQueryVariables variables;
  for (int l = 0; l < label.GetLayerCount(); ++l) {
    const TZWDeLayer& layer = *label.GetLayer(l);
    for (int i = 0; i < layer.ItemCount(); ++i) {
      const TZWDeShapeBase* const object = layer.GetItem(i);
      if (!dynamic_cast<const TzelCustomRectangle*>(object) &&
          !dynamic_cast<const TzelCustomPolyLine*>(object))
        variables[object->Name()] = object->GetText();
    }
  }
  return variables;
}

QCheckBox* Switch(const char* caption, const char* hint, bool& value) {
  auto* const box = Captioned<QCheckBox>(caption);
  SetHint(*box, "", hint);
  box->setChecked(value);
  QObject::connect(box, &QCheckBox::toggled, [&value](bool on) { value = on; });
  return box;
}

}  // namespace

TDatasourceRow::TDatasourceRow(TDatasourceDraft draft, TzelObjectsDB& label,
                               std::function<TConnectionDraft&()> connection, bool hasSQLLog,
                               QAction& remove)
    : FDraft(std::move(draft)),
      FLabel(label),
      FConnection(std::move(connection)),
      FQuery(ConfiguredEdit(FDraft.SQL, N_("Click here to configure the datasource"),
                            [this](QWidget&, const QString&) { return BuildQuery(); })) {
  constexpr const char* kNameHint =
      N_("The datasource can be enabled or disabled.\r\nDouble-click to rename it");
  auto* const line = new QFrame;
  line->setFrameStyle(QFrame::HLine | QFrame::Sunken);
  auto* const top = new QHBoxLayout;
  top->addWidget(Switch("", kNameHint, FDraft.Enabled));
  top->addWidget(new TNameLabel(FDraft.Name, kNameHint, [this] { return Caption(); }), 1);
  if (hasSQLLog)
    top->addWidget(
        Switch(N_("SQL Log"), N_("Standard query or check for log query"), FDraft.SQLLog));
  top->addWidget(ButtonOf(&remove));

  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins(16, 0, 0, 0);
  column->setSpacing(2);
  column->addWidget(line);
  column->addLayout(top);
  column->addWidget(FQuery);
  column->addWidget(new TNameLabel(
      FDraft.Summary, N_("Description of the datasource.\r\nDouble-click to rename it"), [this] {
        // An empty summary is replaced by the default text. Otherwise the user would not see where
        // to double-click.
        return FDraft.Summary.isEmpty() ? TDatasourceDraft().Summary : FDraft.Summary;
      }));
}

QString TDatasourceRow::Caption() const {
  if (!FDraft.QuillanName.isEmpty()) return FDraft.Name + " (" + FDraft.QuillanName + u')';
  return FDraft.Name.isEmpty() ? Tr("New datasource") : FDraft.Name;
}

QStringList TDatasourceRow::TextFiles() const {
  // Searches the whole query except texts and comments, because tables can also follow a comma or a
  // parenthesis.
  static const QRegularExpression name(uR"~('[^']*'|(?|\[([^\]]*)\]|"([^"]*)"|`([^`]*)`))~"_s);
  static const QRegularExpression textFile(uR"(\.(csv|txt|tab|tsv)$)"_s,
                                           QRegularExpression::CaseInsensitiveOption);
  QStringList names;
  for (const QRegularExpressionMatch& match : name.globalMatch(ParseSqlParameters(FDraft.SQL).Text))
    names += match.captured(1);
  QStringList files = names.filter(textFile);
  if (!files.isEmpty()) return files;
  // The design tells of a file with another ending, which the user has chosen by mistake.
  for (const QString& table : TQueryDesign::Load(FDraft.Layout).Tables)
    if (table.contains(u'.') && names.contains(table)) files += table;
  return files;
}

void TDatasourceRow::ReplaceTextFile(const QString& present, const QString& table) {
  QString sql = FDraft.SQL;
  // The user may have typed any of the delimiters that text files allow.
  for (const QStringView delimiters : {u"[]", u"\"\"", u"``"}) {
    const TNameQuoting quoting{{delimiters[0], delimiters[1]}};
    sql.replace(quoting.Quoted(present), quoting.Quoted(table), Qt::CaseInsensitive);
  }
  if (sql == FDraft.SQL) return;
  FDraft.SQL = sql;
  FQuery->Edit().setText(sql);
  FQuery->Edit().setCursorPosition(0);
  TQueryDesign design = TQueryDesign::Load(FDraft.Layout);
  if (design.Tables.size() != 1) return;
  design.ReplaceOnlyTable(table);
  FDraft.Layout = design.Save();
}

std::optional<QString> TDatasourceRow::BuildQuery() {
  TConnectionDraft& connection = FConnection();
  if (connection.ConnectionString.isEmpty()) {
    ShowError(this, Tr("A connection string must be defined first"));
    return {};
  }
  TzelDBConnection* const original = connection.Original;
  const bool isAsItCame = original && original->ConnectionString() == connection.ConnectionString;
  TzelOQBEngineADO engine(
      connection.ConnectionString, connection.Login, connection.LoginPrompt,
      isAsItCame ? original->GetADOConnection().LabelName : std::function<QString()>());
  if (!Attempt(this, [&] { engine.Open(); })) return {};
  const bool isWorkbook = connection.Kind == TConnectionKind::Excel;
  TzelOQBuilderDialog dialog(this, engine, VariablesOf(FLabel), !isWorkbook);
  dialog.Load(FDraft.SQL, FDraft.Layout);
  dialog.BeginWith(isWorkbook ? dialog.OnlyTable() : connection.ChosenTable);
  if (dialog.ShowModal() != TModalResult::mrOk) return {};
  connection.Delimiters = engine.NameDelimiters();
  FDraft.Layout = dialog.Layout();
  FDraft.Parameters = dialog.Parameters();
  return dialog.Sql();
}

}  // namespace orv::dbwizard
