// The parts of a printer model that label programs read byte by byte, so their layout is fixed. A
// field RecordLength is filled in by the program that asks for the record.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

namespace thermdrv {

// A symbology that the printer draws by itself.
struct ModelBarcode {
  int32_t Kind = 0;  // 0 linear, 1 PDF417, 2 MaxiCode, 3 DataMatrix, 4 QR, 5 RSS, 6 Aztec
  int16_t Type = 0;
  int16_t SecondCode = 0;
  char Name[20] = {};  // the printer language's word for it
  // Linear, QR and RSS: ratio code, highest and lowest bars, offset and height of the text line,
  // lowest and highest module width in the low and high half of Bound6. The others: lowest and
  // highest module width, module or row height, data length.
  int32_t Bound1 = 0;
  int32_t Bound2 = 0;
  int32_t Bound3 = 0;
  int32_t Bound4 = 0;
  int32_t Bound5 = 0;
  int32_t Bound6 = 0;
  uint32_t Flags = 0;
};
static_assert(sizeof(ModelBarcode) == 56);

// Bit of ModelBarcode::Flags: Code 128 symbols are written in the model's dialect.
inline constexpr uint32_t kTakesCode128Dialect = 1;

struct MemoryCardSlot {
  char Name[32] = {};
  int32_t Size = 0;  // bytes
  int32_t Flags = 0;
  int32_t SecondNumber = 0;
  char Protocol[32] = {};
  char Protocol2[32] = {};
};
static_assert(sizeof(MemoryCardSlot) == 108);

// Bits of a memory-card slot's flags, and of the job settings MCSlotType1 to 4.
enum MemoryCardFlags : int32_t {
  kCardSlot = 0x2,
  kModuleSlot = 0x4,
  kMemorySlot = 0x8,
  kOverlayTop = 0x20,
  kOverlayBottom = 0x40,
  kOverlay = 0x70,
};

struct CodePageEntry {
  int32_t CharSet = -1;
  char Name[32] = {};
  char Text[16] = {};
};
static_assert(sizeof(CodePageEntry) == 52);

// Translates the application's character codes to the printer's.
struct CharMap {
  int16_t Number = 0;
  uint8_t Codes[258] = {};
};
static_assert(sizeof(CharMap) == 260);

// The characters that a font can print.
struct FormatTable {
  int16_t Zero = 0;
  char Name[16] = {};
  int16_t Id = 0;
  uint8_t Characters[32] = {};

  // Line breaks are printable in every format.
  FormatTable() {
    for (const uint8_t lineBreak : {'\n', '\r'}) Allow(lineBreak);
  }
  void Allow(uint8_t code) { Characters[code / 8] |= 0x80 >> code % 8; }
  bool Allows(uint8_t code) const { return Characters[code / 8] & 0x80 >> code % 8; }
};
static_assert(sizeof(FormatTable) == 52);

// Character widths in dots; the width of character c has the index c + 1.
template <size_t Count>
struct WidthTable {
  std::array<uint16_t, Count + 1> Widths;

  WidthTable() {
    constexpr uint16_t kUsualWidth = 10;
    Widths.fill(kUsualWidth);
  }
};
using ProportTable = WidthTable<256>;
using UnicodeProportTable = WidthTable<2048>;

// The formats in which a label can be exported for the printer's own programs.
struct ExportKinds {
  int16_t RecordLength = 0;
  int16_t Capabilities[32] = {};
  int16_t Count = 0;
  char Names[8][64] = {};
  int16_t NameLength = 0;  // the object capability ExportNameLenght
  uint8_t Flags[8] = {};
  uint8_t Unused[54] = {};
};
static_assert(sizeof(ExportKinds) == 644 && offsetof(ExportKinds, NameLength) == 580);

#pragma pack(push, 1)

// A kind of RFID tag that the printer can write.
struct RfidTagType {
  int16_t RecordLength = 0;
  int16_t Index = 0;
  int16_t Id = 0;
  int16_t Flags = 0;
  int16_t BlockFlags = 0;
  int16_t Blocks = 0;
  int16_t ReservedBlocks = 0;
  int16_t BlockSize = 0;
  int16_t UseAntenna = 0;
  char Name[32] = {};
  int16_t ReservedBlocksStartPos = 0;
  int16_t MaxRetryNumber = 0;
  int32_t SetupFlags = 0;
  int32_t SetupFlagsDefaultValues = 0;
  int16_t MaxTagsToStop = 0;
  int16_t Two = 0;
  int16_t DefTagsToStop = 0;
  int16_t DefRetryNumber = 0;
  int16_t ElementFormat = 0;
  int16_t DefElementFormat = 0;
  int16_t DefBlockFlag = 0;
  int32_t CustomEpcTypeTable1 = 0;
  int32_t CustomEpcTypeTable2 = 0;
  int16_t TagPictureID = 0;
  int32_t SupportedDataFields = 0;
  int16_t ReadStoreFlags = 0;
  int16_t DefaultPowerAttenuation = 0;
  uint8_t Unused[24] = {};
  char UniqueIDValue[32] = {};
  struct {
    int16_t Start = 0, Stop = 0;
  } BlockLocks[4];
};
static_assert(sizeof(RfidTagType) == 166 && offsetof(RfidTagType, SetupFlagsDefaultValues) == 58);

// A kind of data field on an RFID tag.
struct RfidFieldType {
  int16_t RecordLength = 0;
  int16_t Found = 0;
  int16_t Index = 0;
  int16_t BlocksCount = 0;
  int16_t BlockSize = 0;
  int32_t FieldTypeID = 0;
  char FieldName[32] = {};
  int16_t ReadFieldDataType = 0;
  int16_t ReadDefFieldDataType = 0;
  int16_t WriteFieldDataType = 0;
  int16_t WriteDefFieldDataType = 0;
  int16_t ReadSupport = 0;
  int16_t OptionsFlags = 0;
  int16_t ReadStoreFieldDataType = 0;
  int16_t ReadStoreDefFieldDataType = 0;
  int16_t DefMultiBlockLockMinimum = 0;
  int16_t DefMultiBlockLockMaximum = 0;
  uint8_t Unused[248] = {};
};
static_assert(sizeof(RfidFieldType) == 314);

#pragma pack(pop)

}  // namespace thermdrv
