// The names of the symbologies that the driver knows, in the order of their type codes from 1 on.
#pragma once

#include <stdexcept>
#include <string_view>

namespace thermdrv {

inline constexpr std::string_view kBarcodeTypeNames[] = {
    "EAN13",
    "EAN8",
    "UPC_A",
    "UPC_E",
    "I2OF5",
    "CODE39",
    "CODE128A",
    "CODE128B",
    "CODE128C",
    "CODABAR",
    "CODE128",
    "UCC128",
    "POSTNET32",
    "POSTNET37",
    "POSTNET52",
    "POSTNET6210",
    "BOOKLAND",
    "DISTRIBUTION",
    "CODE93",
    "NG_EAN13",
    "NG_EAN8",
    "PDF417",
    "BC412",
    "DATAMATRIX",
    "MAXICODE",
    "EAN128",
    "AZTEC",
    "QR",
    "SSCC",
    "MSI",
    "CBLOCK_F",
    "PHARMACODE",
    "EXTCODE39",
    "EAN14",
    "KIX",
    "ITF14",
    "2DPHARMACODE",
    "CODE32",
    "EAN13_2",
    "EAN13_5",
    "EAN8_2",
    "EAN8_5",
    "UPC_A_2",
    "UPC_A_5",
    "UPC_E_2",
    "UPC_E_5",
    "ITF16",
    "MICROPDF",
    "RSS",
    "BOOKLAND_5",
    "BOOKLAND_2",
    "CODE39TO",
    "DMATRIXCOLOR",
    "PLESSY",
    "ANKER",
    "MQR",
    "USD_5",
    "LEB",
    "RM4SCC",
    "UPCCASE",
    "DUN14",
    "IG",
    "UPC_E1",
    "ROYAL",
    "PLANET",
    "SSCC18",
    "C128PHARMACY",
    "USPSONECODE",
    "POSTNET62",
    "IMB",
    "RSS EXP STACKED",
    "GS1 DATAMATRIX",
    "AMB",
    "CODE128 AUTO A",
};
static_assert(std::size(kBarcodeTypeNames) == 74);

// The type code of a symbology; -1 for an unknown name.
constexpr int GetBarcodeTypeByName(std::string_view name) {
  for (size_t i = 0; i < std::size(kBarcodeTypeNames); ++i)
    if (kBarcodeTypeNames[i] == name) return static_cast<int>(i) + 1;
  return -1;
}

// "EAN13"_barcode is the type's code; an unknown name does not compile.
consteval int operator""_barcode(const char* name, size_t length) {
  const int type = GetBarcodeTypeByName({name, length});
  return type > 0 ? type : throw std::invalid_argument("no such barcode type");
}

}  // namespace thermdrv
