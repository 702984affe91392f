// Determines how the characters of a text appear on the label.
#pragma once

#include <QString>
#include <algorithm>

#include "zelobjectsdb_export.h"

namespace orv {

// The soft hyphen, which is only visible at the end of a line.
inline constexpr char16_t kSoftHyphen = u'\u00AD';

namespace TzelTextHelper {

// Returns whether the character is an accent for the letter before it.
inline bool IsAccent(QChar c) {
  return c >= u'\u0300' && c.isMark();
}
// Combines letters with accents that are stored as separate characters.
ZELOBJECTSDB_EXPORT QString Composed(const QString& text);
// Returns the characters of the text that are seen within a line: combined with their accents,
// without soft hyphens and with blanks for tabs.
ZELOBJECTSDB_EXPORT QString AsShown(const QString& text);

inline bool IsHebrewString(QStringView text) {
  return std::ranges::any_of(text, [](QChar c) { return c >= u'\u0590' && c <= u'\u05FF'; });
}

// Returns whether the text is Arabic. A text that begins with a number never is.
inline bool IsArabicString(QStringView text) {
  return !text.isEmpty() && !text.front().isNumber() &&
         std::ranges::any_of(text, [](QChar c) { return c >= u'\u0600' && c <= u'\u06FF'; });
}

inline bool IsRightToLeftString(QStringView text) {
  return IsHebrewString(text) || IsArabicString(text);
}

// Returns whether the text contains characters that are displayed in another order than they are
// stored.
inline bool IsReordered(QStringView text) {
  return std::ranges::any_of(text, [](QChar c) { return c >= u'\u0590' && c <= u'\u06FF'; });
}

}  // namespace TzelTextHelper
}  // namespace orv
