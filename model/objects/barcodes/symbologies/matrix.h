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

// Those whose modules are squares.
class ZELOBJECTSDB_EXPORT TzelMatrixBarcode : public TzelECI2DBarcode {
 public:
  // Rounded to the layer's dots where that makes it larger.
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

  // In percent, 5 to 95.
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
  // UTF-8 behind a byte order mark, in place of Latin-1.
  bool UTF8Header() const { return Settings().UTF8Header; }
  void SetUTF8Header(bool value) { Set(&TBarSettings::UTF8Header, value, "UTF8Header"); }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_CustomDataMatrix : public TzelMatrixBarcode {
 public:
  // Keeps the top left corner.
  void SetDotSize(float mm) override;
  // Switching it on makes the size automatic.
  bool PrintAsRectangle() const { return Settings().PrintAsRectangle; }
  void SetPrintAsRectangle(bool value);
  // PrintAsRectangle follows.
  TzelDMSizes Size() const { return Settings().MatrixSize; }
  void SetSize(TzelDMSizes value);
  // The modules of the symbol as it shows.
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
  // Whole dots of the layer. Each adjusts the other, so that a row is at least three modules high.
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

  // bcCOLS1 takes as many as the data needs.
  TzelMicroPDF417Cols DataColumns() const { return Settings().DataColumns; }
  void SetDataColumns(TzelMicroPDF417Cols value) { Set(&TBarSettings::DataColumns, value, "COLS"); }
  const TPropertyTable& Published() const override;
};

}  // namespace orv
