// The in-place editor for a number, with buttons that increase and decrease it. It shows a rounded
// text but keeps the exact value until the user types another one.
#pragma once

#include "drawing/controls/inspector/edits/number_format.h"
#include "drawing/controls/inspector/edits/text_edit.h"

namespace orv {

class ORVDRAWENGR_EXPORT Tzel_MFCustomNumEdit : public Tzel_MFCustomEdit {
 public:
  explicit Tzel_MFCustomNumEdit(QWidget* parent = nullptr);

  // The current value. A text that is not a number within the limits is replaced by the last valid
  // one.
  TExtended Value();
  // Sets the value, clamped to the limits. This counts as a modification.
  void SetValue(TExtended value);
  // The value within the limits, with all its decimals.
  QString GetText() const override;

  // The limits; equal ones mean no limits. Changing them updates the shown text, which does not
  // count as a modification.
  TExtended MinValue() const { return FMinValue; }
  TExtended MaxValue() const { return FMaxValue; }
  void SetMinValue(TExtended value) { SetLimits(value, FMaxValue); }
  void SetMaxValue(TExtended value) { SetLimits(FMinValue, value); }
  void SetLimits(TExtended min, TExtended max);
  const QString& FloatFormat() const { return FFloatFormat; }
  void SetFloatFormat(const QString& value);
  bool NoDecimal() const { return FNoDecimal; }
  void SetNoDecimal(bool value);
  // A unit that the user may type after the number. It is never shown.
  const QString& ValueUnit() const { return FValueUnit; }
  void SetValueUnit(const QString& value);

  // Changes the value by one step, as the buttons and the Up and Down keys do.
  void Step(bool down);

  TExtended Increment = 1;
  // Whether the user may cut and paste.
  bool EditorEnabled = false;
  // If set, this calculates the next value of a step instead of adding Increment. It is not called
  // for a step that reaches a limit.
  std::function<void(TExtended& value, bool down)> OnUpDownClick;
  std::function<void()> OnChange;

 protected:
  void keyPressEvent(QKeyEvent* event) override;
  void focusOutEvent(QFocusEvent* event) override;
  void contextMenuEvent(QContextMenuEvent* event) override;

 private:
  QString Format(TExtended value) const { return FormatFloat(FFloatFormat, value); }
  TExtended Clamped(TExtended value) const;
  QString TextWithoutUnit() const;
  // The number that the text contains, not clamped to the limits. Empty when it is not a number.
  std::optional<TExtended> Typed() const;
  // An emptied field keeps its number, so that a counter does not start again at 0.
  TExtended TypedOrLast() const;
  void Show(TExtended value);
  void TextEdited();
  bool IsRefused(const QKeyEvent& event) const;

  TExtended FMinValue = -100;
  TExtended FMaxValue = 100;
  TExtended FLastValid = 0;
  QString FShown;  // the text for FLastValid, empty after the user has typed
  QString FFloatFormat = QStringLiteral("0.##");
  QString FValueUnit;
  bool FNoDecimal = false;
};

using Tzel_MFNumEdit = Tzel_MFCustomNumEdit;

}  // namespace orv
