#include "driver/render/barcodes/queries.h"

#include <algorithm>
#include <vector>

#include "driver/modeldb/loading/model_barcodes.h"
#include "driver/render/context/driver_pdev.h"
#include "driver/render/symbologies/code128_dialects.h"
#include "driver/render/symbologies/densities.h"
#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {
namespace {

using base::IsOneOf;

enum Offset : int64_t {
  kTypeAt = 2,
  kLowestAt = 4,
  kHighestAt = 6,
  kRotationsAt = 8,
  kTextLinesAt = 9,
  kDescendersAt = 152,
  kOptionsAt = 154,
  kReservedAt = 156,
  kFlagsAt = 160,
};

// A table of barcode sizes: a count and ten entries, each with a ratio and its module widths. Newer
// records have a second table with longer entries.
struct EntryTable {
  int64_t At;
  int64_t Values;

  static constexpr int64_t kEntries = 10;
  constexpr int64_t EntryAt(int64_t index) const { return At + 2 + index * (2 + Values); }
  constexpr int64_t End() const { return EntryAt(kEntries); }
};
constexpr EntryTable kBasicTable{10, 12};
constexpr EntryTable kExtendedTable{164, 25};
static_assert(kBasicTable.End() == 152 && kExtendedTable.End() == 436);

struct Entry {
  BarRatio Ratio;
  std::vector<uint8_t> Values;
};

void WriteEntries(RecordView record, const EntryTable& table, const std::vector<Entry>& entries) {
  record.Clear(table.At, table.End() - table.At);
  record.PutWord(table.At, std::ssize(entries));
  for (int64_t i = 0; i < std::ssize(entries); ++i) {
    const auto& [ratio, values] = entries[i];
    record.Put<BarRatio>(table.EntryAt(i), ratio);
    std::copy_n(values.begin(), std::min(std::ssize(values), table.Values),
                record.Span(table.EntryAt(i) + 2, table.Values).begin());
  }
}

// Lists the module sizes. The widths are spread over the first five entries, the heights over the
// other five.
std::vector<Entry> ModuleSizes(const ModelBarcode& barcode, const EntryTable& table) {
  std::vector<Entry> entries;
  for (auto [value, highest] : {std::pair<int64_t, int64_t>{barcode.Bound1, barcode.Bound2},
                                {barcode.Bound3, barcode.Bound4}})
    for (int i = 0; i < EntryTable::kEntries / 2; ++i) {
      std::vector<uint8_t>& values = entries.emplace_back().Values;
      while (value <= highest && std::ssize(values) < table.Values)
        values.push_back(static_cast<uint8_t>(value++));
    }
  return entries;
}

std::vector<Entry> FillMonarchRatioWidths(int type, int32_t dpi) {
  std::vector<Entry> entries;
  for (const Density& density : DensitiesOf(type, dpi)) {
    const BarRatio ratio = FixedRatio(density.RatioCode).value_or(BarRatio{});
    const auto found = std::ranges::find(entries, ratio, &Entry::Ratio);
    (found != entries.end() ? *found : entries.emplace_back(Entry{ratio}))
        .Values.push_back(density.Narrow);
  }
  return entries;
}

std::vector<BarRatio> RatiosOf(int32_t ratioCode) {
  if (IsOneOf(ratioCode, 1, 2, 3)) return {*FixedRatio(ratioCode)};
  if (IsOneOf(ratioCode, 4, 5, 6)) return {{1, 2}, {1, 3}, {2, 5}};
  if (ratioCode == 7) return {{1, 2}, {1, 3}, {2, 5}, {3, 8}, {5, 13}, {4, 11}, {3, 7}};
  return {};
}

std::vector<uint8_t> ModuleWidths(DriverPdev& pdev, const ModelBarcode& barcode, BarRatio ratio) {
  constexpr int32_t kHasFixedWidths = 980, kLimitsWideBars = 401;
  if (pdev.PrinterType() == kHasFixedWidths) return {1, 2, 4, 6, 8, 10, 15, 20, 30, 40, 60, 99};
  if (pdev.PrinterType() == kLimitsWideBars) {
    if (ratio.Wide == 2) return {2, 3, 4, 5, 6};
    if (ratio.Wide == 3) return {2, 3, 4};
    return ratio.Wide == 5 ? std::vector<uint8_t>{1, 2} : std::vector<uint8_t>{};
  }
  const int32_t step = std::max(pdev.Param("HDPIRatio"_param), 1);
  const auto widest = static_cast<int32_t>(static_cast<uint32_t>(barcode.Bound6) >> 16);
  std::vector<uint8_t> widths;
  for (int32_t width = barcode.Bound6 & 0xFFFF; width <= std::min(widest, UINT8_MAX); ++width)
    if (width % step == 0) widths.push_back(static_cast<uint8_t>(width));
  return widths;
}

std::vector<Entry> RatioEntries(DriverPdev& pdev, const ModelBarcode& barcode) {
  constexpr int32_t kByDensity = 8;
  if (barcode.Bound1 == kByDensity) {
    std::vector<Entry> entries = FillMonarchRatioWidths(barcode.Type, pdev.Param("HDPI"_param));
    if (IsQr(barcode.Type)) entries.resize(1);
    return entries;
  }
  std::vector<BarRatio> ratios = RatiosOf(barcode.Bound1);
  if (IsQr(barcode.Type)) ratios.resize(1);
  std::vector<Entry> entries;
  for (const BarRatio ratio : ratios)
    entries.push_back({ratio, ModuleWidths(pdev, barcode, ratio)});
  return entries;
}

void WriteFlags(RecordView record, uint32_t flags) {
  record.PutLong(kReservedAt, 0);
  record.Put<uint32_t>(kFlagsAt, flags);
}

void WriteMatrixParams(RecordView record, const ModelBarcode& barcode) {
  record.PutWord(kLowestAt, barcode.Bound5);
  record.PutWord(kHighestAt, barcode.Bound6);
  record.Put<uint8_t>(kTextLinesAt, 0);
  WriteEntries(record, kBasicTable, ModuleSizes(barcode, kBasicTable));
  if (!record.Holds(0, kExtendedTable.End())) return;
  WriteFlags(record, barcode.Flags);
  WriteEntries(record, kExtendedTable, ModuleSizes(barcode, kExtendedTable));
}

void WriteLinearParams(DriverPdev& pdev, RecordView record, const ModelBarcode& barcode) {
  constexpr uint32_t kDescendersChosen = 0x2, kDescendersOn = 0x1000, kTakesFunctions = 1 << 21;
  const uint32_t flags = barcode.Flags;
  record.PutWord(kLowestAt, barcode.Bound3);
  record.PutWord(kHighestAt, barcode.Bound2);
  record.Put<uint8_t>(kTextLinesAt, flags >> 2 & 3);
  const std::vector<Entry> entries = RatioEntries(pdev, barcode);
  WriteEntries(record, kBasicTable, entries);
  if (record.Holds(0, kExtendedTable.End())) WriteEntries(record, kExtendedTable, entries);
  if (!record.Holds(0, kExtendedTable.At)) return;

  constexpr int kDescenderCodes[2][2] = {{34, 17}, {0, 51}};
  record.PutWord(kDescendersAt,
                 kDescenderCodes[(flags & kDescendersChosen) != 0][(flags & kDescendersOn) != 0]);
  record.PutWord(kOptionsAt, flags >> 8 & 3);
  const bool functions =
      flags & kTakesCode128Dialect && DialectTakesFunctions(pdev.Param("BarEnabled"_param));
  WriteFlags(record, functions ? flags | kTakesFunctions : flags);
}

}  // namespace

int32_t QueryBarcodeParams(DriverPdev& pdev, RecordView record) {
  if (!record.Holds(0, kBasicTable.End()) || record.RecordLength() < kBasicTable.End()) return -1;
  record = record.Part(0, record.RecordLength());
  const int type = record.Short(kTypeAt);
  const ModelBarcode* barcode = FindModelBarcode(pdev.Model.get(), type);
  if (!barcode) return -1;

  record.Put<uint8_t>(kRotationsAt, barcode->Flags >> 4 & 15);
  if (IsPdf417(type) || IsDataMatrix(type) || IsOneOf(type, "MAXICODE"_barcode, "AZTEC"_barcode))
    WriteMatrixParams(record, *barcode);
  else
    WriteLinearParams(pdev, record, *barcode);
  return 1;
}

int32_t QueryBarcodeSupport(DriverPdev& pdev, RecordView record) {
  constexpr int16_t kRecordLength = 134, kAnswerAt = 4;
  constexpr int32_t kDrawsPdf417 = 201;
  if (!record.Holds(0, kRecordLength) || record.RecordLength() != kRecordLength) return 0;
  record.PutWord(kAnswerAt,
                 record.Short(kTypeAt) == "PDF417"_barcode && pdev.Family() == kDrawsPdf417);
  return 1;
}

}  // namespace thermdrv
