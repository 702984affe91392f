// Determines whether a text is written from right to left.
#pragma once

#include <QString>
#include <algorithm>

namespace orv::TzelTextHelper {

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

}  // namespace orv::TzelTextHelper
