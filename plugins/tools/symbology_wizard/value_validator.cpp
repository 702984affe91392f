#include "plugins/tools/symbology_wizard/value_validator.h"

#include <algorithm>

#include "base/ascii.h"

namespace orv::bcwizard {

bool TValueValidator::Takes(QChar character) const {
  if (FRules.IsNumeric) return base::IsDigit(character.unicode());
  if (FRules.IsAlpha) return character.isLetter();
  // An opening parenthesis would begin the next GS1 identifier.
  if (character == u'(' && FMode == TzelBarcodeWizardMode::bcwGS1) return false;
  return character.isPrint() || character.isSurrogate();
}

QString TValueValidator::Fitted(const QString& text) const {
  const QString cut = FRules.MaxLength > 0 ? text.left(FRules.MaxLength) : text;
  return std::ranges::all_of(cut, [this](QChar c) { return Takes(c); }) ? cut : QString();
}

QValidator::State TValueValidator::validate(QString& text, int&) const {
  return Fitted(text) == text ? Acceptable : Invalid;
}

}  // namespace orv::bcwizard
