// The in-place control for a number, with buttons that step it. It keeps the exact value behind the
// rounded text that it shows, until the user types another.
#pragma once

#include "drawing/controls/inspector/edits/number_format.h"
#include "drawing/controls/inspector/edits/text_edit.h"

namespace orv {

class ORVDRAWENGR_EXPORT Tzel_MFCustomNumEdit : public Tzel_MFCustomEdit {
 public:
  explicit Tzel_MFCustomNumEdit(QWidget* parent = nullptr);

  // A text that is no number within the limits is replaced by the last valid one.
  TExtended Value();
  // Brought within the limits. It counts as a modification.
  void SetValue(TExtended value);
  // The value within the limits, with all its decimals.
  QString GetText() const override;

  // Equal limits are none. These show the value anew, which is no modification.
  TExtended MinValue() const { return FMinValue; }
  TExtended MaxValue() const { return FMaxValue; }
  void SetMinValue(TExtended value) { SetLimits(value, FMaxValue); }
  void SetMaxValue(TExtended value) { SetLimits(FMinValue, value); }
  void SetLimits(TExtended min, TExtended max);
  const QString& FloatFormat() const { return FFloatFormat; }
  void SetFloatFormat(const QString& value);
  bool NoDecimal() const { return FNoDecimal; }
  void SetNoDecimal(bool value);
  // A unit that the text may end with. It is never shown.
  const QString& ValueUnit() const { return FValueUnit; }
  void SetValueUnit(const QString& value);

  // What the buttons and the keys Up and Down do.
  void Step(bool down);

  TExtended Increment = 1;
  // Whether the clipboard may change the text.
  bool EditorEnabled = false;
  // Makes the step in place of Increment.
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
  // What the text says, whatever the limits; nothing when it is no number.
  std::optional<TExtended> Typed() const;
  TExtended TypedOrLast() const { return Typed().value_or(FLastValid); }
  void Show(TExtended value);
  void TextEdited();
  bool IsRefused(const QKeyEvent& event) const;

  TExtended FMinValue = -100;
  TExtended FMaxValue = 100;
  TExtended FLastValid = 0;
  QString FShown;  // for FLastValid, until the user types
  QString FFloatFormat = QStringLiteral("0.##");
  QString FValueUnit;
  bool FNoDecimal = false;
};

using Tzel_MFNumEdit = Tzel_MFCustomNumEdit;

}  // namespace orv
