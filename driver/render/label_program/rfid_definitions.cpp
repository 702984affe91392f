// Tells a label program which RFID tags the printer can write, and stores the data for them.
#include <algorithm>
#include <bit>

#include "base/little_endian.h"
#include "driver/render/label_program/handlers.h"

namespace thermdrv {
namespace {

// The size of an RFID block without its data, and with one byte of it.
constexpr int kBlockDataAt = 152;
constexpr int kBlockSize = 153;

// The records of the first label programs have a header of 20 bytes.
constexpr int kOldDataAt = 20;

std::string BlockFromOldForm(RecordView record, int dataLength) {
  std::string block(record.Bytes(0, kOldDataAt));
  block.resize(kBlockDataAt);
  base::StoreLe<int16_t>(block.data(), kBlockSize);
  return block.append(record.Bytes(kOldDataAt, dataLength)) + '\0';
}

}  // namespace

int32_t GetModelTableRow(DriverPdev& pdev, RecordView record) {
  constexpr size_t kShortForm = 58;
  constexpr int16_t kBlockKinds = 0x3F, kUsualBlockKind = 8;
  const auto& types = pdev.Model->RfidTagTypes;
  const size_t index = record.Word(2);
  record.PutWord(4, 0);
  if (index >= types.size()) return kEscapeDone;

  RfidTagType row = types[index];
  row.RecordLength = record.RecordLength();
  row.Index = record.Short(2);
  const bool isWhole = record.Word(0) >= sizeof row;
  if (!isWhole && !(row.BlockFlags & kBlockKinds)) row.BlockFlags = kUsualBlockKind;
  record.PutBytes(0, {reinterpret_cast<const char*>(&row), isWhole ? sizeof row : kShortForm});
  return kEscapeDone;
}

int32_t ListRfidFields(DriverPdev& pdev, RecordView record) {
  constexpr size_t kMostRows = 10;
  const std::vector<RfidFieldType>& rows = pdev.Model->RfidFieldTypes;
  const int16_t key = record.Short(4);
  RfidFieldType answer;
  for (const RfidFieldType& row : std::span(rows).first(std::min(rows.size(), kMostRows))) {
    if (row.Index != key) continue;
    answer = row;
    answer.RecordLength = sizeof answer;
    answer.Found = 1;
  }
  record.Put<RfidFieldType>(0, answer);
  return rows.empty() ? kEscapeRefused : kEscapeDone;
}

int32_t SetRfidJobRecord(DriverPdev& pdev, RecordView record) {
  pdev.RfidJobRecord = record.Get<RfidTagRecord>(0);
  return kEscapeDone;
}

// Stores the data of a block. The block belongs to a named area of the tag, or to an index in its
// memory.
int32_t SetRfidData(DriverPdev& pdev, RecordView record) {
  RfidData& data = pdev.Rfid;
  const int dataLength = record.Short(8);
  if (dataLength < 0) return 0;
  const bool isOldForm = record.RecordLength() == kOldDataAt + 1;
  const auto code = isOldForm ? 0 : record.Get<uint32_t>(20);
  const size_t area = std::countr_zero(code), index = record.Word(6);
  if (std::has_single_bit(code) && area < data.FieldBlocks.size())
    data.FieldBlocks[area] = record.Bytes(0, record.RecordLength() + dataLength);
  else if (index < data.IndexedBlocks.size() && isOldForm)
    data.IndexedBlocks[index] = BlockFromOldForm(record, dataLength);
  else if (index < data.IndexedBlocks.size())
    data.IndexedBlocks[index] = record.Bytes(0, kBlockSize + dataLength);
  return kEscapeDone;
}

int32_t SetRfidTable(DriverPdev& pdev, RecordView record) {
  const int dataLength = record.Short(64);
  if (dataLength < 0) return 0;
  pdev.Rfid.EpcTable = record.Bytes(0, record.RecordLength() + dataLength);
  return kEscapeDone;
}

}  // namespace thermdrv
