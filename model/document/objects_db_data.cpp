// Sets the values of each label from links, widgets and databases.
#include "drawing/shapes/shape_guards.h"
#include "model/base/errors.h"
#include "model/document/datasources/connections.h"
#include "model/document/formulas/formula.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "model/document/roots/members.h"
#include "model/document/variables/variable.h"
#include "model/document/verifier/verifier.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"

namespace orv {
namespace {

constexpr int kNoRecord = -1;

// Refreshes the objects that follow the widget, but no query parameters: a new query would lose the
// record that was chosen.
void RefreshObjectsOf(const IzelLinkedWidget& widget) {
  for (int i = 0; i < widget.GetClientCount(); ++i) {
    IzelLinkedClient& client = widget.GetClient(i);
    TZWDeShapeBase* const shape = IzelLinkedWidget::GetShape(client);
    if (!shape) continue;
    try {
      const TNotifyLock lock(*shape);
      client.OnLinkedSourceDataChange();
    } catch (const EzelException&) {
      // The chain of links is too long. The exception is not passed on, because the end of a print
      // is handled in destructors, which must not throw.
    }
  }
}

}  // namespace

TzelDBConnection& TzelObjectsDB::CreateDBConnectionObject() {
  return FDBConnections->Add();
}

bool TzelObjectsDB::GetHasDBConnection() const {
  return FDBConnections->Count() > 0;
}

bool TzelObjectsDB::GetHasOleDBConnections() const {
  return GetHasDBConnection() &&
         FDBConnections->GetItem(0).KindOfConnection() == TzelKindOfDBSource::zelkofOleDB;
}

IzelDatasource* TzelObjectsDB::FindDatasourceByID(uint32_t id) const {
  return FDBConnections->FindDatasourceByID(id);
}

bool TzelObjectsDB::GetDocumentIsVariable() {
  const TWidgetList& widgets = WidgetList();
  return widgets.HasCounter() || widgets.HasFormulas() || widgets.HasDateTime() ||
         GetHasOleDBConnections();
}

bool TzelObjectsDB::SetShapeTextByName(const QString& name, const QString& text,
                                       bool updatePrevValue) {
  TZWDeShapeBase* const shape = ShapeByName(name);
  if (!shape) return false;
  shape->SetText(text);
  auto* const prompt = dynamic_cast<TzelPrompt*>(shape);
  if (prompt && updatePrevValue) prompt->SetLastValue(text);
  return true;
}

void TzelObjectsDB::LinkObjects() {
  for (const TZWDeLayer* const layer : FLayers.All()) CheckMembersForDependencies(*layer);
  if (FBCVerifier) FBCVerifier->CheckForDependencies();
}

void TzelObjectsDB::LinkParts() {
  FDBConnections->CheckForDependencies();
  FCompoundPrompts->CheckForDependencies();
}

void TzelObjectsDB::CheckForDependencies() {
  const TDocumentLock lock(*this);
  LinkObjects();
  WidgetList().Update();
}

void TzelObjectsDB::UpdateVariables() {
  if (IsLoading() || !WidgetList().Has<TzelCustomVariable>()) return;
  const TDocumentLock lock(*this);
  for (TzelCustomVariable* const variable : WidgetList().GetVariableList()) variable->Update();
}

void TzelObjectsDB::SetDBState(TDBState value) {
  const TDBState before = std::exchange(FDBState, value - DBState::odbInUpdate);
  if (before.Contains(DBState::odbInPrinting) == value.Contains(DBState::odbInPrinting)) return;
  const auto isEmpty = [](const TzelPrompt& prompt) {
    return prompt.GetSourceValue().toString().isEmpty();
  };
  for (const TzelPrompt* const prompt : WidgetList().GetList<TzelPrompt>(isEmpty)) {
    const TDocumentLock lock(*this);
    RefreshObjectsOf(*prompt);
  }
}

void TzelObjectsDB::PrepareForPrinting(int recNo) {
  const TDocumentLock lock(*this);
  if (GetHasOleDBConnections() && recNo != kNoRecord) FDBConnections->SetRecNo(recNo);
  WidgetList().PrepareForPrinting();
}

void TzelObjectsDB::ComputeNextValue(int recNo, int increment, int targetQty, int remainingQty) {
  const TDocumentLock lock(*this);
  if (GetHasOleDBConnections())
    recNo == kNoRecord ? FDBConnections->Next() : FDBConnections->SetRecNo(recNo);
  WidgetList().ComputeNextValue(increment, targetQty, remainingQty);
}

void TzelObjectsDB::AfterPrinting() {
  // From now on, a failing query need not throw, because no further label is printed.
  SetDBState(GetDBState() - DBState::odbInPrinting);
  WidgetList().AfterPrinting();
}

}  // namespace orv
