// Template functions for the fields of an EPC number, which a label program describes in a table.
#include "driver/render/templates/functions/job_queries.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {
namespace {

class EpcTable : public RfidRecord {
 public:
  explicit EpcTable(const DriverPdev& pdev) : RfidRecord(pdev.Rfid.EpcTable) {}

  // Returns whether the table has the compact form, which contains neither data nor variables.
  bool IsCompact() const { return Word(2) == 1; }
  int32_t Scheme() const { return Word(4); }
  int32_t Count() const { return std::min<int32_t>(Word(6), kMostEntries); }

  int32_t Type(int32_t entry) const { return EntryWord(entry, 0); }
  int32_t Bits(int32_t entry) const { return EntryWord(entry, 1); }
  int32_t BitOffset(int32_t entry) const {
    if (IsCompact()) return EntryWord(entry, 2);
    int32_t offset = 0;
    for (int32_t i = 0; i < std::min(entry, Count()); ++i) offset += Bits(i);
    return offset;
  }
  int32_t VariableNumber(int32_t entry) const { return HasData(entry) ? EntryWord(entry, 3) : -1; }
  std::string_view Data(int32_t entry) const {
    constexpr int32_t kDataLengthAt = 64, kDataAt = 322;
    if (!HasData(entry)) return {};
    const int32_t start = EntryWord(entry, 2);
    const int32_t end = entry + 1 < Count() ? EntryWord(entry + 1, 2) : Word(kDataLengthAt);
    return Bytes(kDataAt + start, end - start);
  }

  // Finds a field by its type and occurrence. Returns 0 when the table has fewer fields of this
  // type.
  int32_t Find(int32_t type, int32_t occurrence) const {
    for (int32_t entry = 0; entry < Count(); ++entry)
      if (Type(entry) == static_cast<int16_t>(type) && --occurrence == 0) return entry;
    return 0;
  }

 private:
  static constexpr int32_t kMostEntries = 7;

  bool Holds(int32_t entry) const { return entry >= 0 && entry < Count(); }
  bool HasData(int32_t entry) const { return Holds(entry) && !IsCompact(); }
  int32_t EntryWord(int32_t entry, int32_t word) const {
    return Holds(entry) ? Word(8 + entry * (IsCompact() ? 6 : 8) + 2 * word) : 0;
  }
};

int32_t FieldsWithVariable(DriverPdev& pdev) {
  const EpcTable table(pdev);
  if (table.IsCompact()) return -1;
  int32_t count = 0;
  for (int32_t entry = 0; entry < table.Count(); ++entry) count += table.VariableNumber(entry) >= 0;
  return count;
}

// Returns the header of an EPC. It has two bits, or eight when these are 0.
int32_t GetEpcHeaderType(DriverPdev& pdev, std::string_view epc) {
  constexpr int32_t kSgtin96 = 0x30;
  const uint8_t first = epc.empty() ? 0 : epc.front();
  const int32_t header = first & 0xC0 ? first & 0xC0 : first;
  if (PrinterTypeIn1To15(pdev)) return header == kSgtin96 ? 2 : 0;
  return header;
}

// Reads a number of an entry. Without a table, the function returns its argument.
template <auto kRead>
int32_t EntryNumber(DriverPdev& pdev, int32_t entry) {
  const EpcTable table(pdev);
  return table ? (table.*kRead)(entry) : entry;
}

std::string_view EntryData(DriverPdev& pdev, int32_t entry) {
  return EpcTable(pdev).Data(entry);
}

int32_t EntryVariableIndex(DriverPdev& pdev, int32_t entry) {
  const EpcTable table(pdev);
  if (!table) return entry;
  const int32_t number = table.VariableNumber(entry);
  return number >= 0 ? FindVariableIndex(pdev, number, false) : number;
}

int32_t FindEntry(DriverPdev& pdev, int32_t type, int32_t occurrence) {
  const EpcTable table(pdev);
  return table ? table.Find(type, occurrence) : type;
}

int32_t FindFirstEntry(DriverPdev& pdev, int32_t type) {
  return FindEntry(pdev, type, 1);
}

// The partition tables of the EPC Tag Data Standard: the company prefix shares 44 bits with an
// SGTIN-96's item reference, and 58 with an SSCC-96's serial reference.
int32_t PartBits(int32_t scheme, int32_t part, int32_t partition) {
  constexpr int32_t kSgtin = 14, kSscc = 15;
  constexpr int32_t kCompanyPrefix = 7, kItemReference = 8, kSerialReference = 9;
  constexpr int32_t kPrefixBits[] = {40, 37, 34, 30, 27, 24, 20};
  if (partition < 0 || partition >= std::ssize(kPrefixBits)) return 0;
  const int32_t prefix = kPrefixBits[partition];
  if (part == kCompanyPrefix && (scheme == kSgtin || scheme == kSscc)) return prefix;
  if (part == kItemReference && scheme == kSgtin) return 44 - prefix;
  return part == kSerialReference && scheme == kSscc ? 58 - prefix : 0;
}

int32_t PartLength(DriverPdev& pdev, int32_t part, const TemplateValue& partition,
                   int32_t inDigits) {
  constexpr int32_t kBitsIn10000Digits = 33219;
  const int32_t bits = PartBits(EpcTable(pdev).Scheme(), part, partition.AsNumber());
  return inDigits ? bits * 10000 / kBitsIn10000Digits : bits;
}

int32_t OwnPartLength(DriverPdev& pdev, int32_t part, int32_t inDigits) {
  constexpr int32_t kPartitionField = 2;
  const EpcTable table(pdev);
  return PartLength(pdev, part, ParseDecimal(table.Data(table.Find(kPartitionField, 1))), inDigits);
}

constexpr FunctionBinding kBindings[] = {
    Bind<FieldsWithVariable>("RfidEpcVarIdCount"),
    Bind<GetEpcHeaderType>("RfidEPCType"),
    Bind<EntryNumber<&EpcTable::Type>>("GetEpcFieldType"),
    Bind<EntryNumber<&EpcTable::Bits>>("GetEpcFieldLen"),
    Bind<EntryNumber<&EpcTable::BitOffset>>("GetEpcFieldOffset"),
    Bind<EntryNumber<&EpcTable::VariableNumber>>("GetEpcFieldVarID"),
    Bind<EntryVariableIndex>("GetEpcFieldVarIndex"),
    Bind<EntryData>("GetEpcFieldData"),
    Bind<EntryData>("GEFD"),
    Bind<FindEntry>("FindEpcField"),
    Bind<FindFirstEntry>("FindFirstEpcField"),
    Bind<FindFirstEntry>("FFEF"),
    Bind<PartLength>("CalcEpcLen"),
    Bind<OwnPartLength>("CalcEpcLenPrt"),
};

}  // namespace

std::span<const FunctionBinding> EpcFunctions() {
  return kBindings;
}

}  // namespace thermdrv
