// Converts texts between the driver (UTF-16) and Qt's widgets.
#pragma once

#include <QString>
#include <string_view>

#include "driver/resources/texts/strings.h"

namespace thermui {

inline QString ToQString(std::u16string_view text) {
  return QStringView(text.data(), static_cast<qsizetype>(text.size())).toString();
}

inline QString Translated(std::string_view english) {
  return ToQString(Translate(english));
}

// Qt's editors drop or change control characters, so these are shown as their Unicode symbols. An
// editor of several lines shows CR LF as a line break.
QString ToEditorText(std::u16string_view text, bool hasLines);
std::u16string FromEditorText(const QString& text);

}  // namespace thermui
