// Data about symbologies for the barcode font windows; independent of any window.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

inline constexpr int kLastSymbology = 83;
inline constexpr int kPdf417Type = 22, kDataMatrixType = 24, kMaxiCodeType = 25, kQrType = 28;
inline constexpr int kMicroPdfType = 48, kMicroQrType = 56;

// In a model's flags, these bits are the options that the user can choose. In a font's flags, they
// are the options that the user has chosen.
enum BarcodeFlags : uint32_t {
  kCanDescend = 0x2,
  kTextBelow = 0x4,
  kTextAbove = 0x8,
  kUpright = 0x10,  // the next three bits are 90, 180 and 270 degrees
  kCanAddCheckDigit = 0x400,
  kCheckDigit = 0x800,
  kDescenders = 0x1000,
  kCanChooseMask = 0x100000,
  kVerify = 0x4000000,
  kCheckReadability = 0x8000000,
};

// The name that the user sees; empty for a symbology that is never offered.
std::u16string SymbologyName(const PrinterModel& model, int type);

// RatioKind, SmallestModule and LargestModule are only for linear, QR and RSS symbologies.
inline int32_t RatioKind(const ModelBarcode& entry) {
  return entry.Bound1;
}
inline int32_t SmallestModule(const ModelBarcode& entry) {
  return entry.Bound6 & 0xFFFF;
}
inline int32_t LargestModule(const ModelBarcode& entry) {
  return entry.Bound6 >> 16 & 0xFFFF;
}

// The choice with which the user types the widths instead of selecting a ratio.
inline constexpr int32_t kVariableRatio = 0;
// Returns the ratios to choose from. Each consists of the widths of narrow bar, wide bar, narrow
// space and wide space, one byte each from the highest down.
std::vector<int32_t> RatiosOf(int32_t ratioKind);

// Returns `rows` if a MicroPDF417 symbol with this many data columns can have them, else the
// smallest possible number.
int MicroPdfRows(int dataColumns, int rows);

// The sizes to choose from, each as columns << 16 | rows. The first is 0, which means automatic.
std::vector<int32_t> DataMatrixSizes(int ecc, bool onlyStandardSquares);

// Converts a bar height from dots, in which it is stored, to tenths of a millimetre.
int32_t DotsToLength(int32_t dots, int32_t resolution);
int32_t LengthToDots(int32_t tenths, int32_t resolution);

}  // namespace thermui
