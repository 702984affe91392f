// The symbologies of retail: EAN, JAN, UPC and their add-ons.
#pragma once

#include "model/objects/barcodes/object/interpretation_barcode.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelStandardSizeBarcode : public TzelInterpretationBarcode {
 public:
  // Setting a standard size sets the module and the height. Changing either of them makes it
  // scsCustomSize.
  TzelStandardCodeSize StandardCodeSize() const { return Settings().StandardCodeSize; }
  void SetStandardCodeSize(TzelStandardCodeSize value);

 protected:
  using TzelInterpretationBarcode::TzelInterpretationBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_AddOn2 : public TzelStandardSizeBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_AddOn2();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_AddOn5 : public TzelStandardSizeBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_AddOn5();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_EAN : public TzelStandardSizeBarcode {
 protected:
  using TzelStandardSizeBarcode::TzelStandardSizeBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_EAN8 : public TzelBC_EAN {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_EAN8();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_JAN8 : public TzelBC_EAN {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_JAN8();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_EAN13 : public TzelBC_EAN {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_EAN13();

  // Whether the price in an in-store number gets a check digit.
  bool CheckDigit() const { return Settings().CheckDigit; }
  void SetCheckDigit(bool value) { Set(&TBarSettings::CheckDigit, value, "NOCHECK"); }
  const TPropertyTable& Published() const override;

 protected:
  explicit TzelBC_EAN13(TzelBarcodeType type);
};

class ZELOBJECTSDB_EXPORT TzelBC_JAN13 : public TzelBC_EAN13 {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_JAN13();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_EAN18 : public TzelBC_EAN {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_EAN18();
  const TPropertyTable& Published() const override;

 protected:
  QString CheckedText(const QString& value) const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_UPC : public TzelInterpretationBarcode {
 public:
  bool XHRI() const { return Settings().XHRI; }
  void SetXHRI(bool value) { Set(&TBarSettings::XHRI, value, "XHRI"); }

 protected:
  using TzelInterpretationBarcode::TzelInterpretationBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_UPCA : public TzelBC_UPC {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_UPCA();

  // Whether the price in an in-store number gets a check digit.
  bool CheckDigit() const { return Settings().CheckDigit; }
  void SetCheckDigit(bool value) { Set(&TBarSettings::CheckDigit, value, "NOCHECK"); }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_UPCE : public TzelBC_UPC {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_UPCE();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_UPCE0 : public TzelBC_UPC {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_UPCE0();
  const TPropertyTable& Published() const override;
};

}  // namespace orv
