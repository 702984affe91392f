// Template functions for the areas of an RFID tag. Each area has its own bit.
#include <algorithm>
#include <bit>

#include "base/one_of.h"
#include "driver/render/templates/functions/job_queries.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {
namespace {

constexpr int32_t kUserMemory = 2;

std::string_view FieldData(DriverPdev& pdev, int32_t code) {
  return pdev.Rfid.Field(code).Data();
}

template <auto kRead, int32_t kMissing>
int32_t FieldNumber(DriverPdev& pdev, int32_t code) {
  const RfidBlock block = pdev.Rfid.Field(code);
  return block ? (block.*kRead)() : kMissing;
}

int32_t FieldLength(DriverPdev& pdev, int32_t code) {
  const RfidBlock block = pdev.Rfid.Field(code);
  if (!block.NamesVariable()) return block ? block.DataLength() : -1;
  const Variable* variable =
      VariableAt(pdev, FindVariableIndex(pdev, ParseDecimal(block.Data()), false));
  return variable ? variable->Definition.Size : -1;
}

bool HasLockMode(DriverPdev& pdev, int32_t code, int32_t modes) {
  const int32_t mode = pdev.Rfid.Field(code).LockMode();
  return mode > 0 && mode < 32 && (modes >> mode & 1);
}

int32_t FieldVariableIndex(DriverPdev& pdev, int32_t code) {
  return PrinterVariableIndex(pdev, ParseDecimal(FieldData(pdev, code)));
}

int32_t MemorySize(DriverPdev& pdev, int32_t code) {
  int32_t size = 0;
  for (const RfidFieldType& field : pdev.Model->RfidFieldTypes)
    if (field.FieldTypeID == code) size = field.BlocksCount * field.BlockSize;
  return size;
}

bool SecondBlockIsLocked(const DriverPdev& pdev) {
  return RfidBlock(pdev.Rfid.IndexedBlocks[1]).LockMode() != 0;
}

// Returns the lock states of the tag's areas as a number with a decimal digit for each area.
int32_t LockMask(DriverPdev& pdev) {
  const auto locked = [&](int32_t code) { return pdev.Rfid.Field(code).LockMode() != 0; };
  return locked(1) + 10 * locked(16) + 100 * locked(8) + 1000 * locked(4) +
         10000 * (locked(kUserMemory) || SecondBlockIsLocked(pdev));
}

std::string_view CommaIfMoreFollow(DriverPdev& pdev, int32_t code) {
  static constexpr int32_t kOrder[] = {1, 4, 16, 8, kUserMemory};
  const auto present = [&](int32_t field) {
    return FieldNumber<&RfidBlock::DataLength, -1>(pdev, field) >= 0;
  };
  const int32_t* own = std::ranges::find(kOrder, code);
  const bool more =
      own != std::end(kOrder) && present(code) && std::any_of(own + 1, std::end(kOrder), present);
  return more ? "," : "";
}

// Returns a command for each run of locked blocks in the user memory.
std::string SectionLocks(DriverPdev& pdev, std::string_view given) {
  constexpr size_t kLongestPrefix = 31;
  const RfidBlock block = pdev.Rfid.Field(kUserMemory);
  if (!SecondBlockIsLocked(pdev) && !base::IsOneOf(block.LockMode(), 1, 3, 4, 6)) return {};

  const std::string prefix(given.empty() ? "^" : given.substr(0, kLongestPrefix));
  const std::string_view map = block.LockMap();
  const auto locked = [&](size_t bit) {
    return bit / 8 < map.size() && map[bit / 8] & 0x80 >> bit % 8;
  };
  std::string commands;
  for (size_t bit = 0; bit < 8 * map.size(); ++bit) {
    const size_t first = bit;
    while (locked(bit)) ++bit;
    if (bit > first)
      commands += prefix + "RLB," + std::to_string(first) + "," + std::to_string(bit - first) +
                  prefix + "FS\r\n";
  }
  return commands;
}

// Returns the format of an area. The formats are stored in the order of the mask's set bits.
int32_t StoreFormat(DriverPdev& pdev, int32_t code) {
  constexpr int32_t kNoFormat = 128;
  const auto upToCode =
      (uint64_t{1} << std::bit_width(static_cast<uint32_t>(std::max(code, 0)))) - 1;
  const int count =
      std::popcount(static_cast<uint16_t>(pdev.MonitorCountRecord.StoreFields & upToCode));
  return count > 0 ? pdev.MonitorCountRecord.StoreFormats[count - 1] : kNoFormat;
}

constexpr FunctionBinding kBindings[] = {
    Bind<FieldData>("RfField"),
    Bind<FieldLength>("RfFldLen"),
    Bind<FieldNumber<&RfidBlock::LockMode, 0>>("RfFldLock"),
    Bind<FieldNumber<&RfidBlock::LockLength, -1>>("RfFldLockLen"),
    Bind<FieldNumber<&RfidBlock::Offset, -1>>("RfFldOffset"),
    Bind<HasLockMode>("RfFldIsLock"),
    Bind<FieldVariableIndex>("RfVarID"),
    Bind<MemorySize>("RfFldSize"),
    Bind<LockMask>("SatoRfidLockMask"),
    Bind<CommaIfMoreFollow>("SatoRfidComma"),
    Bind<SectionLocks>("ZebraRfidSectionLock"),
    Bind<StoreFormat>("RfidReadStoreFieldFormat"),
};

}  // namespace

std::span<const FunctionBinding> RfidFunctions() {
  return kBindings;
}

}  // namespace thermdrv
