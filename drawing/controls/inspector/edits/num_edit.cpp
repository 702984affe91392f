#include "drawing/controls/inspector/edits/num_edit.h"

#include <QToolButton>
#include <QVBoxLayout>
#include <cmath>

namespace orv {
namespace {

QWidget* NewUpDown(Tzel_MFCustomNumEdit& edit) {
  auto* const upDown = new QWidget;
  auto* const layout = new QVBoxLayout(upDown);
  layout->setContentsMargins({});
  layout->setSpacing(0);
  for (const bool down : {false, true}) {
    auto* const button = new QToolButton;
    button->setArrowType(down ? Qt::DownArrow : Qt::UpArrow);
    button->setAutoRepeat(true);
    button->setFocusPolicy(Qt::NoFocus);
    button->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
    QObject::connect(button, &QToolButton::clicked, &edit, [&edit, down] { edit.Step(down); });
    layout->addWidget(button);
  }
  return upDown;
}

}  // namespace

Tzel_MFCustomNumEdit::Tzel_MFCustomNumEdit(QWidget* parent) : Tzel_MFCustomEdit(parent) {
  SetSideControl(NewUpDown(*this));
  Show(0);
  connect(this, &QLineEdit::textEdited, this, [this] { TextEdited(); });
}

TExtended Tzel_MFCustomNumEdit::Clamped(TExtended value) const {
  if (FNoDecimal) value = std::trunc(value);
  return FMinValue == FMaxValue ? value : std::max(FMinValue, std::min(value, FMaxValue));
}

QString Tzel_MFCustomNumEdit::TextWithoutUnit() const {
  if (FValueUnit.isEmpty()) return text();
  const qsizetype unit = text().indexOf(FValueUnit);
  return text().left(unit >= 2 ? unit : text().indexOf(u' ', 1)).trimmed();
}

std::optional<TExtended> Tzel_MFCustomNumEdit::Typed() const {
  return !FShown.isEmpty() && text() == FShown ? FLastValid : ParseTypedNumber(TextWithoutUnit());
}

TExtended Tzel_MFCustomNumEdit::TypedOrLast() const {
  const bool hasDigit = std::ranges::any_of(text(), [](QChar c) { return c.isDigit(); });
  return hasDigit ? Typed().value_or(FLastValid) : FLastValid;
}

void Tzel_MFCustomNumEdit::Show(TExtended value) {
  const bool wasModified = isModified();
  FLastValid = Clamped(value);
  FShown = Format(FLastValid);
  setText(FShown);
  setModified(wasModified);
}

TExtended Tzel_MFCustomNumEdit::Value() {
  if (text().isEmpty()) return Clamped(0);
  const std::optional<TExtended> typed = Typed();
  if (typed && Clamped(*typed) == *typed) {
    FShown = text();
    return FLastValid = *typed;
  }
  const int caret = cursorPosition();
  Show(FLastValid);
  setCursorPosition(std::max(caret - 1, 0));
  return FLastValid;
}

void Tzel_MFCustomNumEdit::SetValue(TExtended value) {
  const TExtended old = Value();
  Show(value);
  setModified(true);
  if (value != old && OnChange) OnChange();
}

QString Tzel_MFCustomNumEdit::GetText() const {
  return FormatFloat(QStringLiteral("0.###############"), Clamped(TypedOrLast()));
}

void Tzel_MFCustomNumEdit::SetLimits(TExtended min, TExtended max) {
  FMinValue = min;
  FMaxValue = max;
  Show(TypedOrLast());
}

void Tzel_MFCustomNumEdit::SetFloatFormat(const QString& value) {
  FFloatFormat = value;
  Show(TypedOrLast());
}

void Tzel_MFCustomNumEdit::SetNoDecimal(bool value) {
  FNoDecimal = value;
  Show(TypedOrLast());
}

void Tzel_MFCustomNumEdit::SetValueUnit(const QString& value) {
  FValueUnit = value;
  Show(TypedOrLast());
}

void Tzel_MFCustomNumEdit::Step(bool down) {
  setFocus();
  TExtended value = Value();
  const bool reachesLimit = down ? value <= FMinValue + Increment : value >= FMaxValue - Increment;
  if (reachesLimit && FMinValue != FMaxValue) {
    value = down ? FMinValue : FMaxValue;
  } else if (OnUpDownClick) {
    OnUpDownClick(value, down);
  } else {
    value += down ? -Increment : Increment;
  }
  SetValue(value);
  selectAll();
}

void Tzel_MFCustomNumEdit::TextEdited() {
  FShown.clear();
  const QString number = TextWithoutUnit();
  if (number != text() && !number.isEmpty() && number.back().isDigit()) {
    const int caret = cursorPosition();
    Show(Value());
    setCursorPosition(caret);
  }
  if (OnChange) OnChange();
}

bool Tzel_MFCustomNumEdit::IsRefused(const QKeyEvent& event) const {
  if (event.matches(QKeySequence::Paste) || event.matches(QKeySequence::Cut)) return !EditorEnabled;
  if (event.modifiers().testFlag(Qt::ControlModifier)) return false;
  const QStringView allowed = FNoDecimal ? QStringView(u"+-0123456789") : u"+-0123456789,.Ee";
  return std::ranges::any_of(event.text(),
                             [&](QChar c) { return c.isPrint() && !allowed.contains(c); });
}

void Tzel_MFCustomNumEdit::keyPressEvent(QKeyEvent* event) {
  if (event->key() == Qt::Key_Up || event->key() == Qt::Key_Down)
    Step(event->key() == Qt::Key_Down);
  else if (!IsRefused(*event))
    Tzel_MFCustomEdit::keyPressEvent(event);
}

void Tzel_MFCustomNumEdit::focusOutEvent(QFocusEvent* event) {
  if (!text().isEmpty()) Show(TypedOrLast());
  Tzel_MFCustomEdit::focusOutEvent(event);
}

// Qt's context menu offers cutting and pasting, which EditorEnabled allows.
void Tzel_MFCustomNumEdit::contextMenuEvent(QContextMenuEvent* event) {
  if (EditorEnabled) Tzel_MFCustomEdit::contextMenuEvent(event);
}

}  // namespace orv
