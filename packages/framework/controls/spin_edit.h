// A number field that preserves the exact value, although it shows a rounded one. It can display
// millimetres as inches. Callers always use the stored unit, and never the value of QDoubleSpinBox.
#pragma once

#include <QDoubleSpinBox>

#include "zelcorepluginframework_export.h"

namespace orv {

struct TNumberRange {
  double Min = 0;
  double Max = 100;
  int Decimals = 0;
  double Step = 1;
};

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelSpinEdit : public QDoubleSpinBox {
  Q_OBJECT

 public:
  explicit TzelSpinEdit(const TNumberRange& range = {}, QWidget* parent = nullptr);

  // The exact value that was set, until the user enters another number. It is always within the
  // range.
  double FloatValue() const;
  void SetFloatValue(double value);
  int Value() const { return static_cast<int>(std::lround(FloatValue())); }

  const TNumberRange& Range() const { return FRange; }
  void SetRange(const TNumberRange& range);

  // Makes the value a length in millimetres, shown with its unit. The exact value does not change.
  void ShowAsLength(bool inInches);

  QValidator::State validate(QString& text, int& position) const override;
  // A field without any digit, such as an emptied one, gets its previous number back.
  void fixup(QString& text) const override;

 signals:
  // The user has changed the value. SetFloatValue does not emit this.
  void Edited();

 private:
  void Show(double value);
  void KeepValue();

  TNumberRange FRange;
  bool FInInches = false;
  double FExact = 0;     // the value before the user began to type
  double FShown = 0;     // how the field rounded it
  double FReported = 0;  // value() at the last Edited signal
};

}  // namespace orv
