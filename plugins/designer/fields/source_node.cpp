#include "plugins/designer/fields/source_node.h"

#include "common/text/translate.h"
#include "container/datasets/field.h"
#include "model/document/datasources/connections.h"
#include "model/document/formulas/formula.h"
#include "model/document/links/field_link.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/prompt.h"
#include "model/document/values/value_text.h"
#include "model/document/variables/variable_registry.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using enum TzelWidgetCategory;

constexpr struct {
  const char* Name;
  const char* IconName;
} kCategories[] = {{N_("Texts"), "draw-text"},         {N_("Barcodes"), "view-barcode"},
                   {N_("Prompts"), "text-field"},      {N_("Counters"), "format-list-ordered"},
                   {N_("DateTime"), "view-calendar"},  {N_("Formulas"), "formula"},
                   {N_("Database"), "database-index"}, {N_("Variables"), "code-variable"}};

QString WithDetail(const QString& name, const QString& detail) {
  constexpr int kLongestDetail = 200;
  return u"%1 (%2)"_s.arg(name, detail.left(kLongestDetail).simplified());
}

// Returns the datasource's name, or its export name if the user has not named it yet.
QString NameOf(const TzelDatasource& datasource) {
  return datasource.DatasourceName().isEmpty() ? datasource.QuillanName()
                                               : datasource.DatasourceName();
}

QString ValueOf(const TSourceNode::TDataField& wanted) {
  for (const TField& field : wanted.Datasource->GetFieldsList())
    if (field.Name() == wanted.Name) return ValueText(GetFieldValue(field));
  return {};
}

}  // namespace

QStringList FieldNamesOf(TzelDatasource& datasource) {
  QStringList names;
  for (const TField& field : datasource.GetFieldsList()) names += field.Name();
  return names;
}

std::vector<TSourceNode>& TSourceNode::Children() {
  if (!FChildren) {
    FChildren.emplace();
    FindChildren();
  }
  return *FChildren;
}

template <typename Subjects>
void TSourceNode::AddChildren(const Subjects& subjects) {
  for (const auto& subject : subjects) FChildren->emplace_back(subject, this);
}

void TSourceNode::FindChildren() {
  if (const TRoot* const root = std::get_if<TRoot>(&FSubject)) {
    AddChildren(root->Categories);
  } else if (Category()) {
    FindMembers(*Category());
  } else if (auto* const connection = PointerTo<TzelDBConnection>()) {
    for (TzelDatasource& datasource : connection->Datasources().All())
      FChildren->emplace_back(&datasource, this);
  } else if (Datasource()) {
    for (const QString& name : FieldNamesOf(*Datasource()))
      FChildren->emplace_back(TDataField{Datasource(), name}, this);
  }
}

void TSourceNode::FindMembers(TzelWidgetCategory category) {
  const TRoot& root = std::get<TRoot>(FParent->FSubject);
  const TWidgetList& widgets = root.Document->WidgetList();
  switch (category) {
    case wdcTexts:
      return AddChildren(widgets.GetTextList());
    case wdcBarcodes:
      return AddChildren(widgets.GetBCList());
    case wdcPrompts:
      return AddChildren(widgets.GetPromptList());
    case wdcCounter:
      return AddChildren(widgets.GetCounterList());
    case wdcDateTime:
      return AddChildren(widgets.GetDateTimeList());
    case wdcFormulas:
      return AddChildren(widgets.GetFormulasList());
    case wdcDatasources:
      if (!root.WithDatabases) return;
      for (TzelDBConnection& connection : root.Document->GetDBConnections().All())
        FChildren->emplace_back(&connection, this);
      return;
    case wdcVariables:
      for (const TRegisterVariableRec& entry : TzelRegisterVariables::GetVariableList())
        FChildren->emplace_back(entry.VariableItemClass, this);
  }
}

QString TSourceNode::Caption() {
  if (Widget()) return WithDetail(Widget()->Name(), Widget()->GetText());
  if (Field()) return WithDetail(Field()->Name, ValueOf(*Field()));
  if (VariableKind())
    return Tr(qUtf8Printable(TzelRegisterVariables::FindVariableDisplayName(*VariableKind())));
  const QString name = Category()     ? Tr(kCategories[static_cast<int>(*Category())].Name)
                       : Datasource() ? NameOf(*Datasource())
                                      : PointerTo<TzelDBConnection>()->ConnectionName();
  return WithDetail(name, QString::number(Children().size()));
}

QString TSourceNode::Hint() const {
  if (VariableKind())
    return Tr(qUtf8Printable(TzelRegisterVariables::FindVariableDescription(*VariableKind())));
  return Category() && *Category() == wdcVariables ? Tr("@VariablesHintDescription") : QString();
}

const char* TSourceNode::IconName() const {
  if (Category()) return kCategories[static_cast<int>(*Category())].IconName;
  return Datasource() ? "table" : "label";
}

}  // namespace orv
