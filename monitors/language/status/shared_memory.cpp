#include "monitors/language/status/shared_memory.h"

#include <algorithm>
#include <cstring>
#include <string>

#include "base/fixed_text.h"
#include "base/little_endian.h"
#include "base/text.h"

namespace vlm {
namespace {

using platform::SharedMemory;

constexpr size_t kHeadSize = 4, kShortest = 124, kWithWideName = 292;

// Returns the size of the record, which the block itself contains.
size_t SizeOf(const SharedMemory& block) {
  const uint32_t size = block.Size() >= 4 ? base::LoadLe<uint32_t>(block.Data()) : 0;
  return std::min({size == 0 ? kShortest : size, sizeof(PrinterStatusRecord), block.Size()});
}

bool BelongsTo(const SharedMemory& block, const PrinterStatusRecord& record) {
  PrinterStatusRecord there;
  const size_t size = SizeOf(block);
  std::memcpy(&there, block.Data(), size);
  return size > kWithWideName
             ? base::TextOf(there.WidePrinterName) == base::TextOf(record.WidePrinterName)
             : base::TextOf(there.PrinterName) == base::TextOf(record.PrinterName);
}

}  // namespace

TSharedMemory::TSharedMemory() {
  constexpr uint16_t kMagic = 1092;
  FMain = SharedMemory::Open(u"VLM_MAIN", SharedMemory::Access::Read);
  if (FMain && (FMain->Size() < kHeadSize || base::LoadLe<uint16_t>(FMain->Data()) != kMagic))
    FMain.reset();
}

std::optional<SharedMemory> TSharedMemory::FindPrinter(const PrinterStatusRecord& record) const {
  if (!FMain) return std::nullopt;
  const size_t count =
      std::min<size_t>(base::LoadLe<uint16_t>(FMain->Data() + 2), FMain->Size() - kHeadSize);
  for (size_t slot = count; slot-- > 0;) {
    if (FMain->Data()[kHeadSize + slot] == 0) continue;
    auto block = SharedMemory::Open(u"VLM_PrinterStatus" + base::ToUtf16(std::to_string(slot)),
                                    SharedMemory::Access::Write);
    if (!block) break;
    if (BelongsTo(*block, record)) return block;
  }
  return std::nullopt;
}

bool TSharedMemory::Publish(const PrinterStatusRecord& record) const {
  const auto block = FindPrinter(record);
  if (!block) return false;
  const size_t size = SizeOf(*block);
  // The block's size and the flags of the status program must not be overwritten.
  const auto copy = [&](size_t from, size_t to) {
    if (from < size)
      std::memcpy(block->Data() + from, reinterpret_cast<const char*>(&record) + from,
                  std::min(to, size) - from);
  };
  constexpr size_t kFlagsAt = offsetof(PrinterStatusRecord, ReaderFlags);
  copy(sizeof record.Size, kFlagsAt);
  copy(kFlagsAt + sizeof record.ReaderFlags, sizeof record);
  return true;
}

}  // namespace vlm
