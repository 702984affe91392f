// The symbologies and their options. Documents store these numbers, so their order is fixed.
#pragma once

#include <cstdint>

#include "zelobjectsdb_export.h"

namespace orv {

// clang-format off
enum class TzelBarcodeType : uint8_t {
  bcBarcode_Interleaved2of5, bcBarcode_Add_On2, bcBarcode_Add_On5, bcBarcode_Aztec,
  bcBarcode_Codabar, bcBarcode_Code39, bcBarcode_Code93, bcBarcode_Code128,
  bcBarcode_CodablockF, bcBarcode_DataMatrix, bcBarcode_DBP, bcBarcode_EAN_8,
  bcBarcode_EAN_13, bcBarcode_EAN_128, bcBarcode_EAN_18, bcBarcode_FIM,
  bcBarcode_HIBC, bcBarcode_ITF14, bcBarcode_JAN_8, bcBarcode_JAN_13,
  bcBarcode_Maxicode, bcBarcode_MicroPDF417, bcBarcode_MSI, bcBarcode_PDF417,
  bcBarcode_Plessey, bcBarcode_Postnet, bcBarcode_PZN, bcBarcode_QR,
  bcBarcode_RSS14, bcBarcode_RSS14_Limited, bcBarcode_RSS14_Expanded, bcBarcode_SCC14,
  bcBarcode_UPC_A, bcBarcode_UPC_E, bcBarcode_UPC_E0, bcBarcode_EAN_Datamatrix
};
inline constexpr int kBarcodeTypeCount = 36;

enum class TzelBarcodeCategory : uint8_t { bcBCCat_1D, bcBCCat_2D, bcBCCat_GS1, bcBCCat_Composite };

enum class TzelStandardCodeSize : uint8_t {
  scsSC0, scsSC1, scsSC2, scsSC3, scsSC4, scsSC5, scsSC6, scsSC7, scsSC8, scsSC9, scsCustomSize
};
enum class TzelModuloCheckDigit : uint8_t {
  modMOD_NONE, modMOD10, modMOD11, modMOD16, modMOD36, modMOD43
};
enum class TzelCode128CodeSubset : uint8_t { c128sCodeA, c128sCodeB, c128sCodeC, c128sCodeAuto };
enum class TzelMaxicodeMode : uint8_t { bcMODE2, bcMODE3, bcMODE4, bcMODE6 };
enum class TzelQRCodeModel : uint8_t { bcMODEL1, bcMODEL2 };
enum class TzelQRCodeErrorLevel : uint8_t { bcQRERLL, bcQRERLM, bcQRERLQ, bcQRERLH };
enum class TzelPDF417ErrorLevel : uint8_t {
  bcPDFERLAuto, bcPDFERL1, bcPDFERL2, bcPDFERL3, bcPDFERL4, bcPDFERL5, bcPDFERL6, bcPDFERL7,
  bcPDFERL8
};
enum class TzelMicroPDF417Cols : uint8_t { bcCOLS1, bcCOLS2, bcCOLS3, bcCOLS4 };
enum class TzelRSS14Mode : uint8_t { rssStandard, rssTruncated, rssStacked, rssStackedOmni };
enum class TzelRSS14ExpandedMode : uint8_t { rssExpanded, rssExpandedStacked };

// The sizes of a Data Matrix, rows by columns.
enum class TzelDMSizes : uint8_t {
  zeldmSizeAuto, zeldmSize10x10, zeldmSize12x12, zeldmSize14x14, zeldmSize16x16, zeldmSize18x18,
  zeldmSize20x20, zeldmSize22x22, zeldmSize24x24, zeldmSize26x26, zeldmSize32x32, zeldmSize36x36,
  zeldmSize40x40, zeldmSize44x44, zeldmSize48x48, zeldmSize52x52, zeldmSize64x64, zeldmSize72x72,
  zeldmSize80x80, zeldmSize88x88, zeldmSize96x96, zeldmSize104x104, zeldmSize120x120,
  zeldmSize132x132, zeldmSize144x144,
  zeldmSize8x18, zeldmSize8x32, zeldmSize12x26, zeldmSize12x36, zeldmSize16x36, zeldmSize16x48
};
inline constexpr const char* kDMSizeNames[] = {
    "zeldmSizeAuto", "zeldmSize10x10", "zeldmSize12x12", "zeldmSize14x14", "zeldmSize16x16",
    "zeldmSize18x18", "zeldmSize20x20", "zeldmSize22x22", "zeldmSize24x24", "zeldmSize26x26",
    "zeldmSize32x32", "zeldmSize36x36", "zeldmSize40x40", "zeldmSize44x44", "zeldmSize48x48",
    "zeldmSize52x52", "zeldmSize64x64", "zeldmSize72x72", "zeldmSize80x80", "zeldmSize88x88",
    "zeldmSize96x96", "zeldmSize104x104", "zeldmSize120x120", "zeldmSize132x132",
    "zeldmSize144x144", "zeldmSize8x18", "zeldmSize8x32", "zeldmSize12x26", "zeldmSize12x36",
    "zeldmSize16x36", "zeldmSize16x48"};

// An encoding's value here is its ECI number.
enum class TzelECIEncoding : uint8_t {
  eciNone, eciGLI, eciDefault, eciISO8859_1, eciISO8859_2, eciISO8859_3, eciISO8859_4, eciISO8859_5,
  eciISO8859_6, eciISO8859_7, eciISO8859_8, eciISO8859_9, eciISO8859_10, eciISO8859_11,
  eciReserved1, eciISO8859_13, eciISO8859_14, eciISO8859_15, eciISO8859_16, eciReserved2,
  eciShiftJIS, eciWin1250, eciWin1251, eciWin1252, eciWin1256, eciISO10646_USC2, eciISO10646_UTF8,
  eciISO646, eciBIG5, eciGB, eciKorean
};
// clang-format on

struct TSymbologyFacts {
  const char* Keyword;  // in the printer's language
  const char* Mask;     // for the field in which the data is typed, empty for none
  bool CanVerify;
};
ZELOBJECTSDB_EXPORT const TSymbologyFacts& FactsOf(TzelBarcodeType type);

struct TMatrixSize {
  int Rows = 0;
  int Cols = 0;
};
// The rows and columns of a size; zeros for the automatic one.
ZELOBJECTSDB_EXPORT TMatrixSize SizeOf(TzelDMSizes size);

}  // namespace orv
