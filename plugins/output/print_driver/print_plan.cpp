#include "plugins/output/print_driver/print_plan.h"

#include "base/scope_guard.h"
#include "model/document/database/users_filter.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

constexpr int kNoRecord = -1;

void SetFilter(TDataSet& records, const QString& filter) {
  records.SetFiltered(false);
  records.SetFilter(StoredFilter(records, filter));
  records.SetFiltered(!filter.isEmpty());
}

}  // namespace

TPrintPlan::TPrintPlan(TzelObjectsDB& label, const TzelPrintQty& qty) : FLabel(label), FQty(qty) {
  const bool usesRecords = qty.PrintDatabase && label.GetHasOleDBConnections();
  TDataSet* const records = usesRecords ? label.GetDBConnections().GetActiveDataset() : nullptr;
  base::ScopeGuard unfilter([this] {
    if (FFiltered) SetFilter(*FFiltered, {});
  });
  if (!records) {
    FBatches = {{kNoRecord, std::max(qty.Quantity, 0)}};
  } else if (qty.RecordFrom > 0 && qty.RecordTo > 0) {
    PlanRecords(*records, qty.RecordFrom, qty.RecordTo);
  } else if (!qty.RecordQtyList.empty()) {
    for (const TzelRecordQty& entry : qty.RecordQtyList)
      FBatches.push_back({entry.RecordIndex + 1, std::max(entry.Quantity, 0)});
  } else {
    FFiltered = records;
    if (!qty.Filter.isEmpty()) SetFilter(*records, qty.Filter);
    PlanRecords(*records, 1, records->RecordCount());
  }
  label.PrepareForPrinting(FBatches.empty() ? kNoRecord : FBatches.front().Record);
  unfilter.Dismiss();
}

TPrintPlan::~TPrintPlan() {
  if (FFiltered) SetFilter(*FFiltered, {});
}

void TPrintPlan::PlanRecords(TDataSet& records, int first, int last) {
  FIsConsecutive = true;
  for (int record = first; record <= std::min(last, records.RecordCount()); ++record)
    FBatches.push_back({record, std::max(FQty.Quantity, 0)});
  if (FQty.QtyFieldName.isEmpty()) return;

  // The label need not follow this walk.
  const THold<TDataSet, &TDataSet::DisableControls, &TDataSet::EnableControls> quiet(records);
  for (TBatch& batch : FBatches) {
    records.SetRecNo(batch.Record);
    batch.Labels = std::max(FLabel.GetDBConnections().GetQtyValue(), 0);
  }
}

int TPrintPlan::Total() const {
  int64_t total = 0;
  for (const TBatch& batch : FBatches) total += batch.Labels;
  return static_cast<int>(std::min<int64_t>(total, std::numeric_limits<int>::max()));
}

void TPrintPlan::Advance(size_t batch) {
  if (FIsConsecutive)
    FLabel.ComputeNextValue(kNoRecord, 1, 0, 0);
  else if (batch + 1 < FBatches.size())
    FLabel.ComputeNextValue(FBatches[batch + 1].Record, 1, 0, 0);
}

}  // namespace orv
