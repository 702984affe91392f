#include "plugins/designer/frame/records.h"

#include "base/scope_guard.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"

namespace orv {

TRecordNavigator::TRecordNavigator(TZWDeEditor& editor, TzelObjectsDB& document)
    : FEditor(editor), FDocument(document) {}

TDataSet* TRecordNavigator::GetDataset() const {
  return FDocument.GetDBConnections().GetActiveDataset();
}

int TRecordNavigator::DSRecNo() const {
  return GetDataset() ? FDocument.GetDBConnections().RecNo() : 0;
}

int TRecordNavigator::DSRecCount() const {
  return FDocument.GetDBConnections().RecordCount();
}

bool TRecordNavigator::CanGoBack() const {
  return !FDocument.GetDBConnections().Bof();
}

bool TRecordNavigator::CanGoOn() const {
  return !FDocument.GetDBConnections().Eof();
}

void TRecordNavigator::DSGotoFirst() {
  Move(&TzelDBConnections::First);
}

void TRecordNavigator::DSGotoPrevious() {
  Move(&TzelDBConnections::Prior);
}

void TRecordNavigator::DSGotoNext() {
  Move(&TzelDBConnections::Next);
}

void TRecordNavigator::DSGotoLast() {
  Move(&TzelDBConnections::Last);
}

void TRecordNavigator::DSGotoRecord(int number) {
  Move([&](TzelDBConnections& connections) {
    connections.SetRecNo(std::max(1, std::min(number, DSRecCount())));
  });
}

void TRecordNavigator::Move(const std::function<void(TzelDBConnections&)>& move) {
  if (!GetDataset()) return;
  // Browsing records does not count as a modification of the document.
  const base::ScopeGuard restore(
      [this, wasModified = FDocument.IsModified()] { FDocument.SetIsModified(wasModified); });
  const TUndoLock lock(FEditor);
  const TSurfaceUpdate update(FEditor);
  move(FDocument.GetDBConnections());
}

}  // namespace orv
