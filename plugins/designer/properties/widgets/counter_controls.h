// The fields for a counter's value and maximum. They show 64-bit numbers in the counter's number
// system.
#pragma once

#include <QAbstractSpinBox>
#include <QComboBox>

#include "common/text/number_bases.h"
#include "packages/framework/binder/field_control.h"

namespace orv {

class TZelBigUpDown : public QAbstractSpinBox {
 public:
  static TFieldControl Control(const std::function<void()>& edited);

  // An emptied field keeps its number, so that the counter does not start again at 0.
  qulonglong Value() const;
  // Changes the kind of digits and the maximum. The value is cut only if it exceeds the maximum.
  void SetRange(TzelNumberBase kind, qulonglong maximum);

  void stepBy(int steps) override;
  QValidator::State validate(QString& text, int& position) const override;

 protected:
  StepEnabled stepEnabled() const override;

 private:
  void Show(qulonglong value);

  TzelNumberBase FKind = TzelNumberBase::zelnbDecimal;
  qulonglong FMaximum = 0;
  qulonglong FShown = 0;  // the number before the user began to type
};

// Lists the greatest number of each length, and the counter's own maximum if it differs from these.
class TMaximumList : public QComboBox {
 public:
  static TFieldControl Control(const std::function<void()>& edited);

  qulonglong Value() const { return currentData().toULongLong(); }
  // Sets the number system. The maximum keeps its number of digits, as far as the number system
  // allows.
  void SetKind(TzelNumberBase kind);

 private:
  void Show(qulonglong value);

  TzelNumberBase FKind = TzelNumberBase::zelnbDecimal;
};

}  // namespace orv
