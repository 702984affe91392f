// What gives each label of a document its values: links, widgets and databases.
#include "model/document/objects_db.h"
#include "model/document/roots/members.h"
#include "model/document/verifier/verifier.h"

namespace orv {

IzelDatasource* TzelObjectsDB::FindDatasourceByID(uint32_t) const {
  return nullptr;
}

bool TzelObjectsDB::SetShapeTextByName(const QString& name, const QString& text, bool) {
  TZWDeShapeBase* const shape = ShapeByName(name);
  if (!shape) return false;
  shape->SetText(text);
  return true;
}

void TzelObjectsDB::LinkObjects() {
  const TLayersUpdate update(FLayers);
  for (const TZWDeLayer* const layer : FLayers.All()) CheckMembersForDependencies(*layer);
  if (FBCVerifier) FBCVerifier->CheckForDependencies();
}

void TzelObjectsDB::CheckForDependencies() {
  const TDocumentLock lock(*this);
  LinkObjects();
  WidgetList().Update();
}

void TzelObjectsDB::UpdateVariables() {}

void TzelObjectsDB::PrepareForPrinting(int) {
  const TDocumentLock lock(*this);
  WidgetList().PrepareForPrinting();
}

void TzelObjectsDB::ComputeNextValue(int, int increment, int targetQty, int remainingQty) {
  const TDocumentLock lock(*this);
  WidgetList().ComputeNextValue(increment, targetQty, remainingQty);
}

}  // namespace orv
