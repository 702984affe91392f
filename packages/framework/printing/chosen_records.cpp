#include "packages/framework/printing/chosen_records.h"

#include "base/scope_guard.h"
#include "model/document/database/users_filter.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

void SetFilter(TDataSet& records, const QString& filter) {
  records.SetFiltered(false);
  records.SetFilter(StoredFilter(records, filter));
  records.SetFiltered(!filter.isEmpty());
}

}  // namespace

TDataSet* RecordsOf(TzelObjectsDB& label, const TzelPrintQty& qty) {
  return qty.PrintDatabase && label.GetHasOleDBConnections()
             ? label.GetDBConnections().GetActiveDataset()
             : nullptr;
}

TChosenRecords::TChosenRecords(TzelObjectsDB& label, const TzelPrintQty& qty)
    : FRecords(RecordsOf(label, qty)) {
  if (!FRecords) {
    FBatches = {{-1, std::max(qty.Quantity, 0)}};
  } else if (qty.RecordFrom > 0 && qty.RecordTo > 0) {
    ChooseRange(label, qty, qty.RecordFrom, qty.RecordTo);
  } else if (!qty.RecordQtyList.empty()) {
    for (const TzelRecordQty& entry : qty.RecordQtyList)
      FBatches.push_back({entry.RecordIndex + 1, std::max(entry.Quantity, 0)});
  } else {
    base::ScopeGuard unfilter([this] { SetFilter(*FRecords, {}); });
    if (!qty.Filter.isEmpty()) SetFilter(*FRecords, qty.Filter);
    ChooseRange(label, qty, 1, FRecords->RecordCount());
    unfilter.Dismiss();
    FIsFiltered = true;
  }
}

TChosenRecords::~TChosenRecords() {
  if (FIsFiltered) SetFilter(*FRecords, {});
}

void TChosenRecords::ChooseRange(TzelObjectsDB& label, const TzelPrintQty& qty, int first,
                                 int last) {
  FIsConsecutive = true;
  for (int record = first; record <= std::min(last, FRecords->RecordCount()); ++record)
    FBatches.push_back({record, std::max(qty.Quantity, 0)});
  if (qty.QtyFieldName.isEmpty()) return;

  // The label need not show the records while their quantities are read.
  const THold<TDataSet, &TDataSet::DisableControls, &TDataSet::EnableControls> quiet(*FRecords);
  for (TBatch& batch : FBatches) {
    FRecords->SetRecNo(batch.Record);
    batch.Labels = std::max(label.GetDBConnections().GetQtyValue(), 0);
  }
}

}  // namespace orv
