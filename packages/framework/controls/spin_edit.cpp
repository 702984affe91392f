#include "packages/framework/controls/spin_edit.h"

#include <QApplication>
#include <QDeadlineTimer>
#include <QEvent>
#include <QLineEdit>

#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

constexpr double kMillimetresPerInch = 25.4;

// Selects the whole number on a double or triple click. Qt would only select the digits up to the
// decimal separator, and the number that the user types next would be combined with the rest.
class TNumberSelector : public QObject {
 public:
  explicit TNumberSelector(QAbstractSpinBox& number) : QObject(&number), FNumber(number) {}

 private:
  bool eventFilter(QObject*, QEvent* event) override {
    switch (event->type()) {
      case QEvent::MouseButtonDblClick:
        FThirdClick.setRemainingTime(QApplication::doubleClickInterval());
        break;
      case QEvent::MouseButtonPress:
        if (FThirdClick.hasExpired()) return false;
        break;
      case QEvent::MouseMove:
        // While the button is held, small movements of the mouse must not change the selection.
        return FIsHeld;
      case QEvent::MouseButtonRelease:
        FIsHeld = false;
        return false;
      default:
        return false;
    }
    FIsHeld = true;
    FNumber.selectAll();
    return true;
  }

  QAbstractSpinBox& FNumber;
  QDeadlineTimer FThirdClick;  // until then, a press counts as the third click
  bool FIsHeld = false;
};

}  // namespace

TzelSpinEdit::TzelSpinEdit(const TNumberRange& range, QWidget* parent)
    : QDoubleSpinBox(parent), FRange(range) {
  setAlignment(Qt::AlignRight);
  setAccelerated(true);
  setCorrectionMode(CorrectToNearestValue);
  lineEdit()->installEventFilter(new TNumberSelector(*this));
  Show(0);
  connect(this, &QDoubleSpinBox::valueChanged, this, [this](double now) {
    if (!lineEdit()->isModified()) KeepValue();
    // Qt also reports Enter in an untouched field.
    if (std::exchange(FReported, now) != now) emit Edited();
  });
  connect(this, &QDoubleSpinBox::editingFinished, this, [this] {
    KeepValue();
    // Qt leaves the mark if the typed text is what the field shows for the new value.
    lineEdit()->setModified(false);
  });
}

double TzelSpinEdit::FloatValue() const {
  if (value() == FShown) return FExact;
  return std::clamp(value() * (FInInches ? kMillimetresPerInch : 1), FRange.Min, FRange.Max);
}

void TzelSpinEdit::SetFloatValue(double value) {
  Show(value);
}

void TzelSpinEdit::SetRange(const TNumberRange& range) {
  const double kept = FloatValue();
  FRange = range;
  FRange.Max = std::max(range.Min, range.Max);
  Show(kept);
}

void TzelSpinEdit::ShowAsLength(bool inInches) {
  const double kept = FloatValue();
  FInInches = inInches;
  Show(kept);
  KeepTranslated(*this, "suffix", [this] { setSuffix(u' ' + (FInInches ? Tr("in") : Tr("mm"))); });
}

void TzelSpinEdit::Show(double exact) {
  const QSignalBlocker quiet(this);
  const double unit = FInInches ? kMillimetresPerInch : 1;
  setDecimals(FInInches ? std::max(FRange.Decimals + 1, 3) : FRange.Decimals);
  setSingleStep(FInInches ? FRange.Step / 10 : FRange.Step);
  setRange(FRange.Min / unit, FRange.Max / unit);
  FExact = std::isnan(exact) ? FRange.Min : std::clamp(exact, FRange.Min, FRange.Max);
  setValue(FExact / unit);
  FReported = FShown = value();
}

void TzelSpinEdit::KeepValue() {
  FExact = FloatValue();
  FShown = value();
}

// Accepts "." and "," as the decimal separator, because keypads only have one of them. Qt would
// read the other one as the thousands separator, and "1.5" as 15.
QValidator::State TzelSpinEdit::validate(QString& text, int& position) const {
  const qsizetype end = text.endsWith(suffix()) ? text.size() - suffix().size() : text.size();
  for (qsizetype i = 0; i < end; ++i)
    if (text[i] == u'.' || text[i] == u',') text[i] = locale().decimalPoint().front();
  return QDoubleSpinBox::validate(text, position);
}

void TzelSpinEdit::fixup(QString& text) const {
  const bool isNumber =
      std::ranges::any_of(text, [](QChar character) { return character.isDigit(); });
  // Qt would take the smallest number for an emptied field. value() may be a part of the deleted
  // number, because it follows each key.
  if (!isNumber) text = textFromValue(FShown) + suffix();
  QDoubleSpinBox::fixup(text);
}

}  // namespace orv
