// Groups of barcode types that the driver treats alike.
#pragma once

#include "base/one_of.h"
#include "driver/modeldb/parameters/barcode_types.h"

namespace thermdrv {

constexpr bool IsEan13(int type) {
  return base::IsOneOf(type, "EAN13"_barcode, "NG_EAN13"_barcode);
}

constexpr bool IsEan8(int type) {
  return base::IsOneOf(type, "EAN8"_barcode, "NG_EAN8"_barcode);
}

// EAN-13, EAN-8, UPC-A and UPC-E in their plain form.
constexpr bool IsEanOrUpc(int type) {
  return type >= "EAN13"_barcode && type <= "UPC_E"_barcode;
}

// The number of add-on digits of an EAN or UPC type: 2, 5 or 0.
constexpr int AddOnDigits(int type) {
  if (type < "EAN13_2"_barcode || type > "UPC_E_5"_barcode) return 0;
  return (type - "EAN13_2"_barcode) % 2 == 0 ? 2 : 5;
}

constexpr int WithoutAddOn(int type) {
  return AddOnDigits(type) ? "EAN13"_barcode + (type - "EAN13_2"_barcode) / 2 : type;
}

// The plain Code 128 types: their data contains no application identifier that the printer knows.
constexpr bool IsPlainCode128(int type) {
  return base::IsOneOf(type, "CODE128A"_barcode, "CODE128B"_barcode, "CODE128C"_barcode,
                       "CODE128"_barcode, "UCC128"_barcode, "C128PHARMACY"_barcode);
}

constexpr bool IsPostnet(int type) {
  return (type >= "POSTNET32"_barcode && type <= "POSTNET6210"_barcode) ||
         type == "POSTNET62"_barcode;
}

constexpr bool HasTextAbove(int type) {
  return base::IsOneOf(type, "BOOKLAND"_barcode, "BOOKLAND_2"_barcode, "BOOKLAND_5"_barcode,
                       "CODE93"_barcode);
}

constexpr bool IsQr(int type) {
  return base::IsOneOf(type, "QR"_barcode, "MQR"_barcode);
}

constexpr bool IsPdf417(int type) {
  return base::IsOneOf(type, "PDF417"_barcode, "MICROPDF"_barcode);
}

constexpr bool IsDataMatrix(int type) {
  return base::IsOneOf(type, "DATAMATRIX"_barcode, "GS1 DATAMATRIX"_barcode);
}

}  // namespace thermdrv
