#include "packages/framework/printing/print_check.h"

#include "base/scope_guard.h"
#include "common/threads/waiter.h"
#include "drawing/surface/surface.h"
#include "model/devices/device/custom_device.h"
#include "model/document/datasources/connections.h"
#include "model/objects/sources/printed_data.h"
#include "packages/framework/printing/chosen_records.h"
#include "packages/framework/printing/label_checks.h"
#include "packages/framework/printing/print_qty.h"
#include "packages/framework/printing/printed_shapes.h"
#include "packages/framework/printing/printing_state.h"

namespace orv {
namespace {

constexpr TWait kCheckingRecords{N_("Checking the labels of all records..."),
                                 N_("You have stopped the check before the print.")};

// A mistyped article number in a prompt is enough.
void FindEmptyQuery(TzelObjectsDB& label, TPrintFaults& faults) {
  const TzelDatasource* const source = label.GetDBConnections().GetActiveDatasource();
  const TDataSet* const records = label.GetDBConnections().GetActiveDataset();
  if (records && records->IsEmpty())
    faults.Add(Tr("The query has found no record, so the label lacks its data."),
               source->DatasourceName());
}

void FindMissingColumns(TzelObjectsDB& label, TPrintFaults& faults) {
  for (const auto& [column, object] : MissingColumns(label))
    faults.Add(Tr("The records lack this column, so what follows it prints nothing."), object,
               column);
}

void FindUnprintable(const TzelCustomDevice& device, TzelObjectsDB& label, const TzelPrintQty& qty,
                     TPrintFaults& faults) {
  const TUnprintableObjects objects = ObjectsInOffsetArea(device, label, &qty);
  const QString what =
      Tr("%1 cannot print at the place of this object, and would cut it.").arg(device.DeviceName());
  for (const QString& name : objects.Names) faults.Add(what, name, objects.PaperHint);
}

}  // namespace

TPrintCheck::TPrintCheck(TzelObjectsDB& label)
    : FLabel(label), FOverTheEdge(ObjectsOverTheEdge(label)) {}

TPrintFaults TPrintCheck::FindFaults(const TzelCustomDevice& device,
                                     const TzelPrintQty& qty) const {
  TPrintFaults faults;
  FindUnprintable(device, FLabel, qty, faults);
  FindEmptyQuery(FLabel, faults);
  FindMissingColumns(FLabel, faults);
  TObjectFaults objects(FLabel, FOverTheEdge, faults);
  LookAtRecords(objects, qty, faults);
  objects.Finish();
  return faults;
}

TPrintFaults TPrintCheck::FindFaults() const {
  TPrintFaults faults;
  TObjectFaults objects(FLabel, FOverTheEdge, faults);
  LookAtRecords(objects, {}, faults);
  objects.Finish();
  return faults;
}

void TPrintCheck::LookAtRecords(TObjectFaults& objects, const TzelPrintQty& qty,
                                TPrintFaults& faults) const {
  const std::vector<TZWDeShapeBase*> shapes = PrintedShapes(FLabel);
  const auto lookAtAll = [&](int record) {
    for (TZWDeShapeBase* const shape : shapes) objects.LookAt(*shape, record);
  };
  const TPrintingState printing(FLabel, {DBState::odbInPrinting, DBState::odbInCheck});
  TDataSet* const records = RecordsOf(FLabel, qty);
  if (!records) return lookAtAll(0);

  TzelDatasource* const source = FLabel.GetDBConnections().GetActiveDatasource();
  const TSurfaceUpdate unseen(FLabel.GetSurface());
  const base::ScopeGuard goBack([&, shown = records->Bookmark()] { records->GotoBookmark(shown); });
  const TChosenRecords chosen(FLabel, qty);
  auto next = chosen.Batches().begin();
  AwaitParts(kCheckingRecords, [&] {
    if (next == chosen.Batches().end()) return false;
    const auto [record, labels] = *next++;
    if (labels == 0 && qty.QtyFieldName.isEmpty()) return true;
    records->SetRecNo(record);
    if (labels > 0)
      lookAtAll(record);
    else if (const QString amount = source->GetFaultyQty(qty.QtyFieldName); !amount.isEmpty())
      faults.Add(Tr("This quantity is no whole number, so the record gets no label."),
                 qty.QtyFieldName, amount, record);
    return true;
  });
}

}  // namespace orv
