#include "model/objects/barcodes/binding/linear_binding.h"

#include "barcode/barq2d.h"
#include "common/text/text_utils.h"
#include "drawing/geometry/rounding.h"
#include "model/objects/barcodes/binding/library_words.h"

namespace orv::TorvFirmBarCode {

using enum TzelBarcodeType;

namespace {

int QuietZone(TzelBarcodeType type, int module) {
  if (type == bcBarcode_Postnet || type == bcBarcode_FIM) return 5;
  const bool isUPC = type == bcBarcode_UPC_A || type == bcBarcode_UPC_E || type == bcBarcode_UPC_E0;
  return (isUPC ? 9 : 10) * module;
}

// Calls the encoder with its three buffers and the options, and draws the result.
TorvBarCodeResult Draw(TzelBarcodeType type, const QString& code, TBarcodeBitmap& bitmap,
                       TDrawData data, auto encoder, auto... options) {
  TLibraryBuffer words;
  TLibraryBuffer<char16_t> line;
  TorvBarCodeResult result;
  result.CallResult =
      static_cast<int16_t>(encoder(LibraryText(code), words.Data(), line.Data(), options...));
  if (result.CallResult != 0) return result;
  result.HumanReadLine = QString::fromUtf16(line.Data());
  // GS1-128 encodes characters that it lacks as "?", which is only visible in the readable line.
  if (result.HumanReadLine.contains(u'\u2666')) return TorvBarCodeResult::Refused();
  result.WSAreaSize = QuietZone(type, data.SmallBarSize);
  if (HasGuardBars(type)) data.DownBars = false;
  DrawBarcode(result, words.List(), bitmap, type, data);
  return result;
}

TorvBarCodeResult DrawTwoWidths(TzelBarcodeType type, const QString& code, TBarcodeBitmap& bitmap,
                                const TDrawData& data, auto encoder, auto... options) {
  return Draw(type, code, bitmap, data, encoder, data.SmallBarSize, data.BigBarSize, options...,
              data.CheckMethod);
}

TorvBarCodeResult DrawPostal(TzelBarcodeType type, const QString& code, TBarcodeBitmap& bitmap,
                             const TDrawData& data, auto encoder) {
  return Draw(type, code, bitmap,
              {.BarCodeHeight = data.BarCodeHeight, .DPMM = data.DPMM, .WSBars = data.WSBars},
              encoder, data.DPMM);
}

}  // namespace

TorvBarCodeResult DrawEan8(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_EAN_8, code, bitmap, d, ean8_Barcode, d.SmallBarSize, d.CheckMethod);
}

TorvBarCodeResult Drawean13(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_EAN_13, code, bitmap, d, ean13_Barcode, d.SmallBarSize, d.NoCheck,
              d.CheckMethod);
}

TorvBarCodeResult Drawupca(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_UPC_A, code, bitmap, d, upca_Barcode, d.SmallBarSize, d.XHRI, d.NoCheck,
              d.CheckMethod);
}

TorvBarCodeResult Drawupce(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_UPC_E, code, bitmap, d, upce_Barcode, d.SmallBarSize, d.XHRI,
              d.CheckMethod);
}

TorvBarCodeResult Drawupce0(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_UPC_E0, code, bitmap, d, upce0_Barcode, d.SmallBarSize, d.XHRI,
              d.CheckMethod);
}

TorvBarCodeResult Drawadd2(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_Add_On2, code, bitmap, d, add2_Barcode, d.SmallBarSize);
}

TorvBarCodeResult Drawadd5(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_Add_On5, code, bitmap, d, add5_Barcode, d.SmallBarSize);
}

TorvBarCodeResult Drawean128(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_EAN_128, code, bitmap, d, ean128_Barcode, d.SmallBarSize);
}

TorvBarCodeResult Drawc128(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_Code128, code, bitmap, d, c128_Barcode, d.SmallBarSize, d.CheckMethod);
}

TorvBarCodeResult Drawc93(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return Draw(bcBarcode_Code93, code, bitmap, d, code93_Barcode, d.SmallBarSize, d.XHRI,
              d.CheckMethod);
}

TorvBarCodeResult Drawc39(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return DrawTwoWidths(bcBarcode_Code39, code, bitmap, d, a39_Barcode, d.XHRI);
}

TorvBarCodeResult Drawc39full(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return DrawTwoWidths(bcBarcode_Code39, code, bitmap, d, c39full_Barcode, d.XHRI);
}

TorvBarCodeResult DrawPZN(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return DrawTwoWidths(bcBarcode_PZN, code, bitmap, d, a39_Barcode, d.XHRI);
}

TorvBarCodeResult Drawcoda(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return DrawTwoWidths(bcBarcode_Codabar, code, bitmap, d, coda_Barcode);
}

TorvBarCodeResult Draw25inter(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return DrawTwoWidths(bcBarcode_Interleaved2of5, code, bitmap, d, inter25_Barcode);
}

TorvBarCodeResult Drawmsi(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return DrawTwoWidths(bcBarcode_MSI, code, bitmap, d, msi_Barcode);
}

TorvBarCodeResult Drawplessey(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return DrawTwoWidths(bcBarcode_Plessey, code, bitmap, d, plessey_Barcode);
}

TorvBarCodeResult Drawdbp(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  // The encoder would turn a shorter number into "00".
  constexpr int kFewestDigits = 11;
  if (TzelUtils::OnlyDigits(code).size() < kFewestDigits) return TorvBarCodeResult::Refused();
  return DrawTwoWidths(bcBarcode_DBP, code, bitmap, d, dbp_Barcode);
}

TorvBarCodeResult Drawpostnet(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  d.BarCodeHeight = RoundToEven(d.DPMM * 3.25);
  return DrawPostal(bcBarcode_Postnet, code, bitmap, d, postnet_Barcode);
}

TorvBarCodeResult Drawfim(const QString& code, TBarcodeBitmap& bitmap, TDrawData d) {
  return DrawPostal(bcBarcode_FIM, code, bitmap, d, fim_Barcode);
}

}  // namespace orv::TorvFirmBarCode
