// Texts for the user. The English text is the key under which the catalogues contain the
// translations.
#pragma once

#include <libintl.h>

#include <QString>

namespace orv {

// Returns the text in the current language. An empty key is handled separately, because gettext
// would return the header of its catalogue.
inline QString Tr(const char* key) {
  return key && *key ? QString::fromUtf8(gettext(key)) : QString();
}

// Marks a key for xgettext without translating it. It is translated later.
constexpr const char* N_(const char* key) {
  return key;
}

}  // namespace orv
