// The symbologies that stack rows of bars: Codablock F and GS1 DataBar.
#pragma once

#include "model/objects/barcodes/object/barcode.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelCompositeBarcode : public TzelBarcode {
 public:
  // The number of rows of a Codablock.
  int ElmsCount() const { return BarcodePart().Result().Rows; }
  // The height of a row in millimetres. Without rows, the least height that is readable.
  float ElmsHeight() const;

 protected:
  using TzelBarcode::TzelBarcode;
};

class ZELOBJECTSDB_EXPORT TzelBC_CodablockF : public TzelCompositeBarcode {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_CodablockF();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_RSS14Basic : public TzelCompositeBarcode {
 public:
  // The data of the two-dimensional component above the bars; empty for no component.
  const QString& CompositeData() const { return Settings().CompositeData; }
  void SetCompositeData(const QString& value) {
    Set(&TBarSettings::CompositeData, value, "barRSS14CompositeData");
  }
  // The height of a dot in millimetres, which is only stored.
  float DotHeight() const { return Settings().DotHeight; }
  void SetDotHeight(float mm);
  // The height of the two-dimensional component in millimetres.
  float CompositeHeight() const;

 protected:
  using TzelCompositeBarcode::TzelCompositeBarcode;
  // Drops the check digit of a GTIN-14: the encoder adds it, and refuses a number that has it
  // already.
  QString CheckedText(const QString& value) const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_RSS14 : public TzelBC_RSS14Basic {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_RSS14();

  TzelRSS14Mode Mode() const { return Settings().RSS14Mode; }
  void SetMode(TzelRSS14Mode value) { Set(&TBarSettings::RSS14Mode, value, "barRSS14Mode"); }
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_GS1Databar : public TzelBC_RSS14 {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_GS1Databar();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_RSS14Limited : public TzelBC_RSS14Basic {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_RSS14Limited();
  const TPropertyTable& Published() const override;
};

class ZELOBJECTSDB_EXPORT TzelBC_RSS14Expanded : public TzelBC_RSS14Basic {
 public:
  static const TZWDeShapeClass kClass;
  TzelBC_RSS14Expanded();

  TzelRSS14ExpandedMode Mode() const { return Settings().ExpandedMode; }
  void SetMode(TzelRSS14ExpandedMode value) {
    Set(&TBarSettings::ExpandedMode, value, "barRSS14ExpandedMode");
  }
  const TPropertyTable& Published() const override;
};

}  // namespace orv
