// All settings for the bars of a barcode. Each symbology only uses and stores some of them. Lengths
// are in millimetres.
#pragma once

#include <QString>

#include "model/objects/barcodes/types/barcode_types.h"

namespace orv {

// The width of the band for the marks of the quiet zone, when they are switched on.
inline constexpr int kMarkerBand = 10;

struct TBarSettings {
  QString Prefix;
  QString Suffix;
  int WSarea = 0;  // the band for the marks of the quiet zone, in pixels of the bitmap
  bool Inverted = false;
  float Border = 0;  // only stored
  bool DrawTransparent = true;

  // The following settings are for linear symbologies.
  float NarrowElement = 0.25f;
  float Ratio = 2;
  bool UpBar = false;
  bool DownBar = false;
  bool AdditionalCheckDigit = false;  // calculated with the only method of the symbology
  TzelModuloCheckDigit ModuloCheckDigit = TzelModuloCheckDigit::modMOD_NONE;
  bool CheckDigit = false;  // for the price in an in-store number
  bool XHRI = false;        // whether the readable line includes start, stop and shift characters
  bool FullASCII = false;
  TzelCode128CodeSubset Code128Subset = TzelCode128CodeSubset::c128sCodeAuto;
  TzelStandardCodeSize StandardCodeSize = TzelStandardCodeSize::scsCustomSize;

  // The following settings are for matrix symbologies and PDF417.
  float DotSize = 1;
  TzelECIEncoding ECIEncoding = TzelECIEncoding::eciNone;  // neither stored nor encoded
  int AztecErrorLevel = 23;                                // in percent
  TzelQRCodeModel QRModel = TzelQRCodeModel::bcMODEL2;
  TzelQRCodeErrorLevel QRErrorLevel = TzelQRCodeErrorLevel::bcQRERLL;
  bool UTF8Header = false;
  bool PrintAsRectangle = false;
  TzelDMSizes MatrixSize = TzelDMSizes::zeldmSizeAuto;
  TzelMaxicodeMode MaxicodeMode = TzelMaxicodeMode::bcMODE4;
  float ModuleWidth = 0.5f;
  float ModuleHeight = 1.5f;
  TzelPDF417ErrorLevel PDF417ErrorLevel = TzelPDF417ErrorLevel::bcPDFERL2;
  TzelMicroPDF417Cols DataColumns = TzelMicroPDF417Cols::bcCOLS1;

  // The following settings are for DataBar.
  QString CompositeData;
  float DotHeight = 1;  // only stored
  TzelRSS14Mode RSS14Mode = TzelRSS14Mode::rssStandard;
  TzelRSS14ExpandedMode ExpandedMode = TzelRSS14ExpandedMode::rssExpanded;
};

}  // namespace orv
