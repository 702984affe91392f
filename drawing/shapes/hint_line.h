// The lines with which shapes describe themselves in a rich hint.
#pragma once

#include <libintl.h>

#include <QString>

namespace orv {

// The label is translated.
inline QString HintLine(const char* label, const char* separator, const QString& value) {
  return QString::fromUtf8(gettext(label)) + QString::fromLatin1(separator) +
         QStringLiteral("<B>") + value + QStringLiteral("</B>");
}

inline QString HintWord(bool value) {
  return QString::fromUtf8(value ? gettext("True") : gettext("False"));
}

}  // namespace orv
