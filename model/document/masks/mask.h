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

  // Formats a value for formulas. Pads an empty value or one that is no number, too.
  QString FormatMaskText(const QString& value) const;
  // Formats a value for text objects. A number format leaves an empty value empty, and one with
  // decimals, such as that of a price, also leaves a value like "n/a" as it is.
  QString FormatText(const QString& value) const;

  // The user's edit mask, else the one that the counts of digits stand for.
  QString GetMask() const;
  void SetMask(const QString& value);
  int GetMaskLength() const { return static_cast<int>(GetMask().size()); }
  bool IsMasked() const { return GetMaskLength() > 0; }
  // The mask with its leading "!", whether literals are kept, and the fill character: "!#99;0;0".
  QString CompleteMask() const;

  // The character for empty positions. With NUL, an edit mask that does not keep its literals
  // leaves the value as it is.
  QChar MissingChar() const { return FValues.MissingChar; }
  void SetMissingChar(QChar value);
  // Whether the user's mask pads on the left.
  bool LeadingOptionalChar() const { return FValues.LeadingChar; }
  void SetLeadingChar(bool value);
  // Whether the value may hold the mask's literals already.
  bool IncludeMaskChars() const { return FValues.IncludeMaskChars; }
  void SetIncludeMaskChars(bool value);

  int Digits() const { return FValues.Digits; }
  void SetDigits(int value);
  // How many digits stand behind the decimal separator. Further digits are rounded down. Any count
  // above 0 clears the user's mask.
  int DigitsAfterComma() const { return FValues.DigitsAfterComma; }
  void SetDigitsAfterComma(int value);
  // Setting either ToLower or ToUpper clears the other.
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
  // Formats a number with the set counts of digits. Returns nothing for a text that is no number.
  std::optional<QString> FormatNumber(const QString& value) const;
  QString MissingCharText() const { return MissingChar(); }
  void SetMissingCharText(const QString& value);
  void SetValues(const TValues& values);

  TValues FValues;
};

}  // namespace orv
