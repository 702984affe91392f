// The linear symbologies of industry, health care and the post.
#pragma once

#include "model/objects/barcodes/object/interpretation_barcode.h"

namespace orv {

// Interleaved 2 of 5 and its two forms for shipping containers.
class ZELOBJECTSDB_EXPORT TzelBC_CustomInterleaved : public TzelInterpretationBarcode {
 public:
  bool AdditionalMod10CheckDigit() const { return Settings().AdditionalCheckDigit; }
  void SetAdditionalMod10CheckDigit(bool value) {
    Set(&TBarSettings::AdditionalCheckDigit, value, "MOD");
  }
  // The data for a printer, which adds the check digit of a GTIN-14 itself.
  QString GetQText() const override;

 protected:
  using TzelInterpretationBarcode::TzelInterpretationBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_2of5Interleaved : public TzelBC_CustomInterleaved {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_2of5Interleaved();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_ITF14 : public TzelBC_CustomInterleaved {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_ITF14();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_SCC14 : public TzelBC_CustomInterleaved {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_SCC14();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_Codabar : public TzelInterpretationBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_Codabar();

  bool AdditionalMod16CheckDigit() const { return Settings().AdditionalCheckDigit; }
  void SetAdditionalMod16CheckDigit(bool value) {
    Set(&TBarSettings::AdditionalCheckDigit, value, "MOD");
  }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_Code39 : public TzelInterpretationBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_Code39();

  bool AdditionalMod43CheckDigit() const { return Settings().AdditionalCheckDigit; }
  void SetAdditionalMod43CheckDigit(bool value) {
    Set(&TBarSettings::AdditionalCheckDigit, value, "MOD");
  }
  bool FullASCIISupport() const { return Settings().FullASCII; }
  void SetFullASCIISupport(bool value) { Set(&TBarSettings::FullASCII, value, "FULL"); }
  bool XHRI() const { return Settings().XHRI; }
  void SetXHRI(bool value) { Set(&TBarSettings::XHRI, value, "XHRI"); }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_HIBC : public TzelInterpretationBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_HIBC();

  bool AdditionalMod43CheckDigit() const { return Settings().AdditionalCheckDigit; }
  void SetAdditionalMod43CheckDigit(bool value) {
    Set(&TBarSettings::AdditionalCheckDigit, value, "MOD");
  }
  // The data for a printer, which adds the check character itself. So a text that ends with one
  // loses it.
  QString GetQText() const override;
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_PZN : public TzelInterpretationBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_PZN();

  // The first seven digits, filled up with zeros, and their check digit. Empty for a number that
  // has no check digit.
  static QString CheckText(const QString& value);
  bool XHRI() const { return Settings().XHRI; }
  void SetXHRI(bool value) { Set(&TBarSettings::XHRI, value, "XHRI"); }
  const TPropertyTable& Published() const override;

 protected:
  // If a record has no number, there is no barcode. Otherwise it would be that of the number 0.
  QString CheckedText(const QString& value) const override {
    return value.trimmed().isEmpty() ? QString() : CheckText(value);
  }
};

class ZELOBJECTSDB_EXPORT TzelBC_Code93 : public TzelInterpretationBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_Code93();

  bool XHRI() const { return Settings().XHRI; }
  void SetXHRI(bool value) { Set(&TBarSettings::XHRI, value, "XHRI"); }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_CustomC128 : public TzelInterpretationBarcode {
 public:
  TzelModuloCheckDigit ModuloCheckDigit() const { return Settings().ModuloCheckDigit; }
  void SetModuloCheckDigit(TzelModuloCheckDigit value) {
    Set(&TBarSettings::ModuloCheckDigit, value, "MOD");
  }
  TzelCode128CodeSubset Code128Subset() const { return Settings().Code128Subset; }
  void SetCode128Subset(TzelCode128CodeSubset value) {
    Set(&TBarSettings::Code128Subset, value, "Code128subset");
  }

 protected:
  using TzelInterpretationBarcode::TzelInterpretationBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_Code128 : public TzelBC_CustomC128 {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_Code128();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_EAN128 : public TzelBC_CustomC128 {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_EAN128();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_MSI : public TzelInterpretationBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_MSI();

  TzelModuloCheckDigit ModuloCheckDigit() const { return Settings().ModuloCheckDigit; }
  void SetModuloCheckDigit(TzelModuloCheckDigit value) {
    Set(&TBarSettings::ModuloCheckDigit, value, "MOD");
  }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_Plessey : public TzelInterpretationBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_Plessey();
  const TPropertyTable& Published() const override;
};

// Identcode and Leitcode.
class ZELOBJECTSDB_EXPORT TzelBC_DBP : public TzelInterpretationBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_DBP();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_Postnet : public TzelBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_Postnet();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_FIM : public TzelBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_FIM();
  const TPropertyTable& Published() const override;

 protected:
  QString CheckedText(const QString& value) const override;
};

}  // namespace orv
