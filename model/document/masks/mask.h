// Formats the value that a text shows: as a number with fixed counts of digits, or through an edit
// mask (see values/edit_mask.h). A number format comes first where the value is a number.
#pragma once

#include <functional>
#include <optional>

#include "model/document/parts/persistent.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelMask : public TzelPersistent {
 public:
  // The largest count of digits. Larger ones are reduced to it.
  static constexpr int kMostDigits = 1000;

  using TzelPersistent::TzelPersistent;

  // Formats a value for formulas. Empty values and values that are not numbers are also padded.
  QString FormatMaskText(const QString& value) const;
  // Formats a value for text objects. A number format leaves an empty value empty, and one with
  // decimals, such as that of a price, also leaves a value like "n/a" as it is.
  QString FormatText(const QString& value) const;

  // Returns the user's edit mask, or else the one that corresponds to the numbers of digits.
  QString GetMask() const;
  void SetMask(const QString& value);
  int GetMaskLength() const { return static_cast<int>(GetMask().size()); }
  bool IsMasked() const { return GetMaskLength() > 0; }
  // Whether a mask such as "000-000" formats the value, and not a number of digits.
  bool IsEditMask() const { return !FValues.Mask.isEmpty() && !HasNumberFormat(); }
  // The mask with its leading "!", whether literals are kept, and the fill character: "!#99;0;0".
  QString CompleteMask() const;

  // The character for empty positions. If it is NUL and IncludeMaskChars is not set, the edit mask
  // does not change the value.
  QChar MissingChar() const { return FValues.MissingChar; }
  void SetMissingChar(QChar value);
  // Whether the user's mask adds missing characters on the left.
  bool LeadingOptionalChar() const { return FValues.LeadingChar; }
  void SetLeadingChar(bool value);
  // Whether the value may already contain the mask's literals.
  bool IncludeMaskChars() const { return FValues.IncludeMaskChars; }
  void SetIncludeMaskChars(bool value);

  int Digits() const { return FValues.Digits; }
  void SetDigits(int value);
  // The number of digits behind the decimal separator. Further digits are cut off. A value above 0
  // removes the user's mask.
  int DigitsAfterComma() const { return FValues.DigitsAfterComma; }
  void SetDigitsAfterComma(int value);
  // Setting ToLower clears ToUpper, and vice versa.
  bool ToLower() const { return FValues.ToLower; }
  void SetToLower(bool value);
  bool ToUpper() const { return FValues.ToUpper; }
  void SetToUpper(bool value);

  void Clear();
  void Assign(const TzelMask& source);

  // Called after each change, before the owner is notified. Text objects format themselves anew
  // here.
  std::function<void()> OnChange;

  // Loading reports no change.
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  void DoChanged() override;

 private:
  struct TValues {
    QString Mask;
    QChar MissingChar = u'0';
    bool LeadingChar = true;
    bool IncludeMaskChars = false;
    int Digits = 0;
    int DigitsAfterComma = 0;
    bool ToLower = false;
    bool ToUpper = false;

    bool operator==(const TValues&) const = default;
  };

  static void Fields(auto& values, auto field);
  bool HasNumberFormat() const { return Digits() > 0 || DigitsAfterComma() > 0; }
  QString DigitsMask() const;
  // Formats a number with the set counts of digits. Returns std::nullopt for a text that is no
  // number.
  std::optional<QString> FormatNumber(const QString& value) const;
  QString MissingCharText() const { return MissingChar(); }
  void SetMissingCharText(const QString& value);
  void SetValues(const TValues& values);

  TValues FValues;
};

}  // namespace orv
