// The records that the user has selected for printing, with their quantities.
#pragma once

#include <span>
#include <unordered_map>

#include "packages/aux/core/records/record_reader.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {

inline constexpr int kMaxRecordQuantity = 999999;

struct TDefaultQuantity {
  QString FieldName;
  int Quantity = 1;  // for records without a quantity field, or if that is null
};

class TRecordSelection {
 public:
  explicit TRecordSelection(const TRecordReader& records) : FRecords(records) {}

  // Resets the selection for the current records, so that none is selected.
  void Reset(const TDefaultQuantity& defaults);

  bool IsTicked(int record) const { return FTicks[record]; }
  void SetTicked(int record, bool value) { FTicks[record] = value; }
  void TickAll(bool value) { FTicks.assign(FTicks.size(), value); }
  void Invert() { FTicks.flip(); }
  int TickedCount() const { return static_cast<int>(std::ranges::count(FTicks, true)); }

  int Quantity(int record) const;
  // Sets the record's quantity, and ticks it.
  void SetQuantity(int record, int value);

  // Writes the ticked records into the request. `filtered` are the records that pass the filters,
  // in the order shown.
  void WriteTo(TzelPrintQty& qty, std::span<const int> filtered) const;

 private:
  const TRecordReader& FRecords;
  std::vector<bool> FTicks;
  std::unordered_map<int, int> FEnteredQuantities;
  int FQuantityField = -1;
  int FQuantity = 1;
};

}  // namespace orv
