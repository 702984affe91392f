#include "host/print_dialogs/record_grid/record_selection.h"

#include "model/document/values/value_text.h"

namespace orv {

void TRecordSelection::Reset(const TDefaultQuantity& defaults) {
  FTicks.assign(FRecords.RecordCount(), false);
  FEnteredQuantities.clear();
  FQuantityField = FRecords.FindField(defaults.FieldName);
  FQuantity = defaults.Quantity;
}

int TRecordSelection::Quantity(int record) const {
  if (const auto entered = FEnteredQuantities.find(record); entered != FEnteredQuantities.end())
    return entered->second;
  const QVariant value = FQuantityField < 0 ? QVariant() : FRecords.Value(record, FQuantityField);
  const int64_t quantity = value.isNull() ? FQuantity : ParseWhole(ValueText(value)).value_or(0);
  return static_cast<int>(std::clamp<int64_t>(quantity, 0, kMaxRecordQuantity));
}

void TRecordSelection::SetQuantity(int record, int value) {
  FEnteredQuantities[record] = value;
  SetTicked(record, true);
}

void TRecordSelection::WriteTo(TzelPrintQty& qty, std::span<const int> filtered) const {
  TzelRecordQtyList& list = qty.RecordQtyList;
  const int count = FRecords.RecordCount();
  const bool isFiltered = !filtered.empty() && std::ssize(filtered) < count;
  list.clear();
  for (int i = 0; i < (isFiltered ? std::ssize(filtered) : count); ++i) {
    const int record = isFiltered ? filtered[i] : i;
    if (IsTicked(record)) list.push_back({record, Quantity(record)});
  }
  qty.UseRecordQtyList = !list.empty();
  if (qty.UseRecordQtyList) return;
  for (int record = 0; record < count; ++record) list.push_back({record, Quantity(record)});
}

}  // namespace orv
