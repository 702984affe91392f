#include "plugins/output/print_driver/print_plan.h"

#include "model/document/objects_db.h"

namespace orv {
namespace {

constexpr int kNoRecord = -1;

}  // namespace

TPrintPlan::TPrintPlan(TzelObjectsDB& label, const TzelPrintQty& qty)
    : FLabel(label), FRecords(label, qty) {
  label.PrepareForPrinting(Batches().empty() ? kNoRecord : Batches().front().Record);
}

int TPrintPlan::Total() const {
  int64_t total = 0;
  for (const auto& batch : Batches()) total += batch.Labels;
  return static_cast<int>(std::min<int64_t>(total, std::numeric_limits<int>::max()));
}

void TPrintPlan::Advance(size_t batch) {
  if (FRecords.IsConsecutive())
    FLabel.ComputeNextValue(kNoRecord, 1, 0, 0);
  else if (batch + 1 < Batches().size())
    FLabel.ComputeNextValue(Batches()[batch + 1].Record, 1, 0, 0);
}

}  // namespace orv
