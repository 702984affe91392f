// The two-dimensional symbologies. Their sizes are millimetres.
#pragma once

#include "model/objects/barcodes/object/barcode.h"

namespace orv {

class ZELOBJECTSDB_EXPORT Tzel2DBarcode : public TzelBarcode {
 protected:
  using TzelBarcode::TzelBarcode;
};

class ZELOBJECTSDB_EXPORT TzelECI2DBarcode : public Tzel2DBarcode {
 public:
  TzelECIEncoding GetECIEncoding() const { return Settings().ECIEncoding; }
  void SetECIEncoding(TzelECIEncoding value) {
    Set(&TBarSettings::ECIEncoding, value, "ECIEncoding");
  }

 protected:
  using Tzel2DBarcode::Tzel2DBarcode;
};

// The symbologies with square modules.
class ZELOBJECTSDB_EXPORT TzelMatrixBarcode : public TzelECI2DBarcode {
 public:
  // The width of a module. It is rounded to dots of the layer if that makes it larger.
  float DotSize() const { return Settings().DotSize; }
  virtual void SetDotSize(float mm);
  void SetHeight(float mm) override;

 protected:
  using TzelECI2DBarcode::TzelECI2DBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_Aztec : public TzelMatrixBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_Aztec();

  // The share of the symbol for error correction in percent, 5 to 95.
  int ErrorLevel() const { return Settings().AztecErrorLevel; }
  void SetErrorLevel(int value);
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_QR : public TzelMatrixBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_QR();

  TzelQRCodeErrorLevel ErrorLevel() const { return Settings().QRErrorLevel; }
  void SetErrorLevel(TzelQRCodeErrorLevel value) {
    Set(&TBarSettings::QRErrorLevel, value, "ErrorLevelType");
  }
  TzelQRCodeModel Model() const { return Settings().QRModel; }
  void SetModel(TzelQRCodeModel value) { Set(&TBarSettings::QRModel, value, "MODEL"); }
  // Whether all data is encoded as UTF-8 behind a byte order mark.
  bool UTF8Header() const { return Settings().UTF8Header; }
  void SetUTF8Header(bool value) { Set(&TBarSettings::UTF8Header, value, "UTF8Header"); }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_CustomDataMatrix : public TzelMatrixBarcode {
 public:
  // Resizes the modules, and keeps the top left corner of the symbol.
  void SetDotSize(float mm) override;
  // Switching this on makes the size automatic.
  bool PrintAsRectangle() const { return Settings().PrintAsRectangle; }
  void SetPrintAsRectangle(bool value);
  // Setting a size also sets PrintAsRectangle.
  TzelDMSizes Size() const { return Settings().MatrixSize; }
  void SetSize(TzelDMSizes value);
  // The rows and columns of modules in the symbol as it shows.
  int Rows() const { return BarcodePart().Result().Rows; }
  int Cols() const { return BarcodePart().Result().Cols; }

  float GetWSAreaSize() const override { return DotSize(); }
  void SetHeight(float /*mm*/) override {}

 protected:
  using TzelMatrixBarcode::TzelMatrixBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_DataMatrix : public TzelBC_CustomDataMatrix {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_DataMatrix();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_EANDatamatrix : public TzelBC_CustomDataMatrix {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_EANDatamatrix();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_Maxicode : public Tzel2DBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_Maxicode();

  TzelMaxicodeMode MaxicodeMode() const { return Settings().MaxicodeMode; }
  void SetMaxicodeMode(TzelMaxicodeMode value) { Set(&TBarSettings::MaxicodeMode, value, "MODE"); }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_CustomPDF417 : public TzelECI2DBarcode {
 public:
  // Both sizes are rounded to whole dots of the layer. Setting one of them adjusts the other, so
  // that a row is at least three times as high as a module is wide.
  float ModuleWidth() const { return Settings().ModuleWidth; }
  void SetModuleWidth(float mm);
  float ModuleHeight() const { return Settings().ModuleHeight; }
  void SetModuleHeight(float mm);

 protected:
  using TzelECI2DBarcode::TzelECI2DBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_PDF417 : public TzelBC_CustomPDF417 {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_PDF417();

  TzelPDF417ErrorLevel ErrorLevel() const { return Settings().PDF417ErrorLevel; }
  void SetErrorLevel(TzelPDF417ErrorLevel value) {
    Set(&TBarSettings::PDF417ErrorLevel, value, "ErrorLevelNumber");
  }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_MicroPDF417 : public TzelBC_CustomPDF417 {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_MicroPDF417();

  // The number of columns. With bcCOLS1 the symbol has as many as the data needs.
  TzelMicroPDF417Cols DataColumns() const { return Settings().DataColumns; }
  void SetDataColumns(TzelMicroPDF417Cols value) { Set(&TBarSettings::DataColumns, value, "COLS"); }
  const TPropertyTable& Published() const override;
};

}  // namespace orv
