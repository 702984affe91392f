#include "model/objects/barcodes/types/barcode_types.h"

#include <iterator>

namespace orv {

const TSymbologyFacts& FactsOf(TzelBarcodeType type) {
  constexpr const char* kEAN8 = "00000009;0";
  constexpr const char* kEAN13 = "0 000000 000009;0";
  constexpr const char* kContainer = "00000000000009;0";
  static constexpr TSymbologyFacts kFacts[] = {{"2OF5INTERLEAVED", "", true},
                                               {"ADDON2", "00;0", false},
                                               {"ADDON5", "00000;0", false},
                                               {"AZTEC", "", true},
                                               {"CODABAR", "", true},
                                               {"CODE39", "", true},
                                               {"CODE93", "", true},
                                               {"CODE128", "", true},
                                               {"CODABLOCKF", "", false},
                                               {"DATAMATRIX", "", true},
                                               {"DBP", "0000000000099;0", false},
                                               {"EAN8", kEAN8, true},
                                               {"EAN13", kEAN13, true},
                                               {"EAN128", "", false},
                                               {"EAN18", R"((\0\0)000000000000000009;1;0)", true},
                                               {"FIM", ">L;0", false},
                                               {"HIBC", "", false},
                                               {"2OF5INTERLEAVED", kContainer, false},  // ITF-14
                                               {"JAN8", kEAN8, true},
                                               {"JAN13", kEAN13, true},
                                               {"MAXICODE", "", false},
                                               {"MICROPDF417", "", true},
                                               {"MSI", "", true},
                                               {"PDF417", "", true},
                                               {"PLESSEY", "", true},
                                               {"POSTNET", "", true},
                                               {"CODE39", "00000009;1;0", false},  // PZN
                                               {"QRCODE", "", true},
                                               {"RSS14", "0000000000000;0", false},
                                               {"RSSLIMITED", "", false},
                                               {"RSSEXPANDED", "", false},
                                               {"2OF5INTERLEAVED", kContainer, false},  // SCC-14
                                               {"UPCA", "000000000009;0", true},
                                               {"UPCE", R"(\00000009;1;0)", true},
                                               {"UPCE0", "", false},
                                               {"EANDATAMATRIX", "", false}};
  static_assert(std::size(kFacts) == kBarcodeTypeCount);
  return kFacts[static_cast<size_t>(type)];
}

TMatrixSize SizeOf(TzelDMSizes size) {
  constexpr int kSquares[] = {0,  10, 12, 14, 16, 18, 20, 22, 24,  26,  32,  36, 40,
                              44, 48, 52, 64, 72, 80, 88, 96, 104, 120, 132, 144};
  constexpr TMatrixSize kRectangles[] = {{8, 18}, {8, 32}, {12, 26}, {12, 36}, {16, 36}, {16, 48}};
  const auto index = static_cast<size_t>(size);
  if (index < std::size(kSquares)) return {kSquares[index], kSquares[index]};
  return index < std::size(kDMSizeNames) ? kRectangles[index - std::size(kSquares)] : TMatrixSize();
}

}  // namespace orv
