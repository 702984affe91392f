#include "plugins/tools/symbology_wizard/sources/data_tree.h"

#include <QPainter>
#include <QScopedValueRollback>
#include <QTextDocument>

#include "common/errors.h"
#include "common/text/translate.h"
#include "model/document/datasources/connections.h"
#include "model/document/formulas/formula.h"
#include "model/document/links/field_link.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/prompt.h"
#include "model/document/values/value_text.h"
#include "model/document/variables/variable.h"
#include "model/document/variables/variable_registry.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/text/text.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/waiting/waiting.h"

namespace orv::bcwizard {
namespace {

QString Caption(const QString& name, const QString& detail) {
  return name + " (" + detail.simplified() + u')';
}

QString Caption(const QString& name, size_t count) {
  return Caption(name, QString::number(count));
}

QString NameOf(const TzelDatasource& datasource) {
  const QString& name = datasource.DatasourceName();
  return name.isEmpty() ? datasource.QuillanName() : name;
}

bool DBPluginExists() {
  const auto* const wizards = Service<IZelDataSourceWizardServices>();
  return wizards && wizards->DataSourceWizardExists();
}

}  // namespace

struct TDataTree::TEntry : QTreeWidgetItem {
  TEntry(QTreeWidgetItem* parent, const QString& caption, const char* icon = nullptr)
      : QTreeWidgetItem(parent, {caption}) {
    if (icon) setIcon(0, Icon(icon));
  }

  TZWDeShapeBase* Widget = nullptr;
  const TzelVariableItemClass* VariableKind = nullptr;
  TzelDatasource* Datasource = nullptr;  // also set for the fields of a datasource
  QString FieldName;
};

TDataTree::TDataTree(TzelObjectsDB* label) : FLabel(label) {
  setHeaderHidden(true);
  if (!label) return;
  const TWidgetList& widgets = label->WidgetList();
  AddWidgets(N_("Counters"), "format-list-ordered", widgets.GetCounterList());
  AddWidgets(N_("DateTime"), "view-calendar", widgets.GetDateTimeList());
  AddWidgets(N_("Formulas"), "insert-math-expression", widgets.GetFormulasList());
  AddWidgets(N_("Prompts"), "edit-rename", widgets.GetPromptList());
  AddDatabases();
  AddWidgets(N_("Texts"), "draw-text", widgets.GetTextList());
  AddWidgets(N_("Barcodes"), "view-barcode", widgets.GetBCList());
  AddVariables();
  connect(this, &QTreeWidget::itemExpanded,
          [this](QTreeWidgetItem* entry) { ListFields(*static_cast<TEntry*>(entry)); });
  connect(this, &QTreeWidget::currentItemChanged, [this] {
    if (!FIsShowingLink && OnChoose) OnChoose();
  });
}

auto TDataTree::AddCategory(const char* caption, const char* icon, size_t count) -> TEntry& {
  auto* const category = new TEntry(invisibleRootItem(), Caption(Tr(caption), count), icon);
  QFont larger = font();
  larger.setPointSizeF(larger.pointSizeF() + 1);
  category->setFont(0, larger);
  return *category;
}

void TDataTree::AddWidgets(const char* caption, const char* icon, const auto& widgets) {
  TEntry& category = AddCategory(caption, icon, widgets.size());
  for (TZWDeShapeBase* const widget : widgets)
    (new TEntry(&category, Caption(widget->Name(), widget->GetText())))->Widget = widget;
}

void TDataTree::AddDatabases() {
  const TzelDBConnections& connections = FLabel->GetDBConnections();
  TEntry& category = AddCategory(N_("Database"), "server-database", connections.Count());
  for (TzelDBConnection& connection : connections.All()) {
    const bool isLocal = connection.KindOfConnection() == TzelKindOfDBSource::zelkofOleDB;
    auto* const parent = new TEntry(
        &category, Caption(connection.ConnectionName(), connection.Datasources().Count()),
        isLocal ? "server-database" : "network-server-database");
    for (TzelDatasource& datasource : connection.Datasources().All()) {
      auto* const entry = new TEntry(
          parent, Caption(NameOf(datasource), datasource.GetFieldsList().size()), "table");
      entry->Datasource = &datasource;
      if (!datasource.SQLLog() && !connection.ConnectError())
        entry->setChildIndicatorPolicy(QTreeWidgetItem::ShowIndicator);
    }
  }
}

void TDataTree::AddVariables() {
  const std::vector<TRegisterVariableRec> kinds = TzelRegisterVariables::GetVariableList();
  TEntry& category = AddCategory(N_("Variables"), "code-variable", kinds.size());
  category.setToolTip(0, Tr("@VariablesHintDescription"));
  for (const TRegisterVariableRec& kind : kinds) {
    auto* const entry = new TEntry(&category, Tr(qUtf8Printable(kind.DisplayName)));
    entry->VariableKind = kind.VariableItemClass;
    if (kind.Description.isEmpty()) continue;
    entry->setToolTip(
        0, Qt::convertFromPlainText(Tr(qUtf8Printable(kind.Description)), Qt::WhiteSpaceNormal));
  }
}

// Lists the fields of a datasource. This is only done when they are needed, because it may open a
// connection.
void TDataTree::ListFields(TEntry& entry) {
  if (entry.childIndicatorPolicy() != QTreeWidgetItem::ShowIndicator) return;
  entry.setChildIndicatorPolicy(QTreeWidgetItem::DontShowIndicatorWhenChildless);
  TzelDatasource& datasource = *entry.Datasource;
  if (!datasource.Dataset().Active()) Attempt(this, [&] { datasource.Open(); });
  for (const TField& field : datasource.GetFieldsList()) {
    auto* const child = new TEntry(&entry, Caption(field.Name(), ValueText(GetFieldValue(field))));
    child->Datasource = &datasource;
    child->FieldName = field.Name();
  }
  entry.setText(0, Caption(NameOf(datasource), entry.childCount()));
}

auto TDataTree::Find(const std::function<bool(const TEntry&)>& test) -> TEntry* {
  for (QTreeWidgetItemIterator item(this); *item; ++item)
    if (auto* const entry = static_cast<TEntry*>(*item); test(*entry)) return entry;
  return nullptr;
}

void TDataTree::ShowDataLink(const TzelDatalink& link) {
  const QScopedValueRollback showing(FIsShowingLink, true);
  TEntry* source = nullptr;
  if (const TZWDeShapeBase* const widget = link.Variable()) {
    const auto* const variable = dynamic_cast<const TzelCustomVariable*>(widget);
    const TzelVariableItemClass* const kind =
        variable && variable->VariableItem() ? &variable->VariableItem()->Class() : nullptr;
    source =
        Find([&](const TEntry& e) { return kind ? e.VariableKind == kind : e.Widget == widget; });
  } else if (const IzelDatasource* const wanted = link.zelDatasource();
             wanted && DBPluginExists()) {
    if (TEntry* const parent = Find([&](const TEntry& e) { return e.Datasource == wanted; }))
      ListFields(*parent);
    source = Find([&](const TEntry& e) {
      return e.Datasource == wanted &&
             !e.FieldName.compare(link.GetFieldName(), Qt::CaseInsensitive);
    });
  }
  setCurrentItem(source);
  if (source) scrollToItem(source);
}

bool TDataTree::LinkToCurrent(TzelDatalink& link) {
  const auto* const entry = static_cast<TEntry*>(currentItem());
  if (!entry) return false;
  if (!entry->FieldName.isEmpty()) {
    link.SetZelDatasource(entry->Datasource);
    link.SetFieldName(entry->FieldName);
    return true;
  }
  if (!entry->Widget && !entry->VariableKind) return false;
  return Attempt(this, [&] {
    TZWDeShapeBase* const widget =
        entry->Widget ? entry->Widget : FLabel->AddVariable(entry->VariableKind);
    if (link.Variable() != widget && !link.SetVariable(widget))
      throw Ezel(Tr("A barcode cannot take its data from itself or from what depends on it."));
  });
}

void TDataTree::paintEvent(QPaintEvent* event) {
  QTreeWidget::paintEvent(event);
  if (topLevelItemCount() == 0)
    QPainter(viewport()).drawText(viewport()->rect(), Qt::AlignCenter, Tr("No data"));
}

}  // namespace orv::bcwizard
