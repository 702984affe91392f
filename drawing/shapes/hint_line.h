// The lines with which shapes describe themselves in a rich hint.
#pragma once

#include "common/text/translate.h"

namespace orv {

// `label` is a key, `value` plain text.
inline QString HintLine(const char* label, const char* separator, const QString& value) {
  return Tr(label) + QString::fromLatin1(separator) + QStringLiteral("<B>") +
         value.toHtmlEscaped() + QStringLiteral("</B>");
}

inline QString HintWord(bool value) {
  return value ? Tr("True") : Tr("False");
}

}  // namespace orv
