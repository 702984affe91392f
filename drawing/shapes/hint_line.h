// Formats the lines of a shape's rich-text hint.
#pragma once

#include "common/text/translate.h"

namespace orv {

// `label` is translated, and `value` is plain text that gets escaped.
inline QString HintLine(const char* label, const char* separator, const QString& value) {
  return Tr(label) + QString::fromLatin1(separator) + QStringLiteral("<B>") +
         value.toHtmlEscaped() + QStringLiteral("</B>");
}

inline QString HintWord(bool value) {
  return value ? Tr("True") : Tr("False");
}

}  // namespace orv
