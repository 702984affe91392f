// The fonts that a printer offers: resident ones, those of its memory cards, and fonts that stand
// for a barcode or for commands. Applications and the printer's settings get these records byte by
// byte, so their layout is fixed.
#pragma once

#include <cstddef>
#include <cstdint>

namespace thermdrv {

inline constexpr int kFontExpansions = 15;
inline constexpr uint8_t kNoExpansion = 255;
inline constexpr int16_t kFirstFormat = 1000;

struct DeviceFont {
  int16_t Number = 0;        // the printer's number of the font
  int16_t CardSlot = -1;     // -1: resident
  int16_t BarcodeFont = -1;  // index of its barcode-font record
  int16_t CommandFont = -1;  // index of its command-font record
  char Family[40] = {};
  char OrigFaceName[40] = {};
  char Esc[32] = {};
  int32_t RecallTemplate = 0;  // offset in the model's recall templates; 0: none
  int16_t XYIndependent = 0;
  int16_t Height = 0;  // this and the next six: dots at expansion 1
  int16_t Width = 0;
  int16_t MinHeight = 0;
  int16_t MinWidth = 0;
  int16_t ExtLeading = 0;
  int16_t IntLeading = 0;
  int16_t Descent = 0;
  uint8_t XExpansions[kFontExpansions] = {};
  uint8_t YExpansions[kFontExpansions] = {};
  int16_t Italic = 0;
  int16_t Bold = 0;
  int16_t VectorFont = 0;
  uint8_t FontFamily = 0;
  int16_t ProportTable = 0;  // 1-based; 0: all characters have the same width
  int16_t CharMap = 0;
  int16_t YExpansionCount = 0;
  int16_t Format = kFirstFormat;
  int16_t MinPitch = 0;
  int16_t MaxPitch = 0;
  int16_t Codepage = -1;  // Windows character set; -1: any
  int16_t Unicode = 0;
  int16_t UnicodeEncoding = 0;
  int16_t DBCharWidth = 0;
};
static_assert(sizeof(DeviceFont) == 200 && offsetof(DeviceFont, Family) == 8 &&
              offsetof(DeviceFont, Esc) == 88 && offsetof(DeviceFont, XYIndependent) == 124);

// Text in a barcode font is printed as a barcode. Each kind of symbol has its own part of the
// record.
struct BarcodeFontRecord {
  int32_t Kind;  // 0 linear, 1 PDF417, 2 MaxiCode, 3 DataMatrix, 4 QR, 5 RSS
  int16_t Type;
  int16_t UseHeight;
  int32_t JoinMode;
  int16_t StripTrailingSpaces;
  struct {
    int32_t Height, Ratio;
    int16_t Expansion;
    int32_t Flags;
  } Linear;
  struct {
    int16_t Height, Width, Security, Columns, Rows;
    int32_t Flags;
  } Pdf417;
  struct {
    int16_t Width, Height, Columns, Rows, FormatID, ECC, Border, Mirror, Inverse, QuietZone;
    int32_t Flags;
  } DataMatrix;
  struct {
    int16_t Mode;
    int32_t Flags;
  } MaxiCode;
  struct {
    int16_t Model, Correction, Mask, Expansion;
    int32_t Flags;
  } QR;
  struct {
    int32_t Height, RSSType;
    int16_t Expansion;
    int32_t Flags;
  } RSS;
};
static_assert(sizeof(BarcodeFontRecord) == 108 && offsetof(BarcodeFontRecord, Pdf417) == 32 &&
              offsetof(BarcodeFontRecord, DataMatrix) == 48 &&
              offsetof(BarcodeFontRecord, MaxiCode) == 72 &&
              offsetof(BarcodeFontRecord, QR) == 80 && offsetof(BarcodeFontRecord, RSS) == 92);

// Text in a command font is sent to the printer as it is, between a prefix and a suffix.
struct CommandFontRecord {
  int32_t JoinMode;
  int32_t Location;
  int32_t PrefixType;
  int32_t SuffixType;
  char Prefix[256];
  char Suffix[256];
};
static_assert(sizeof(CommandFontRecord) == 528);

}  // namespace thermdrv
