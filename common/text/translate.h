// Texts for the user. The English wording is the key under which the catalogues hold the others.
#pragma once

#include <libintl.h>

#include <QString>

namespace orv {

// The text in the current language. An empty key gives an empty text: gettext would give its
// catalogue's header.
inline QString Tr(const char* key) {
  return key && *key ? QString::fromUtf8(gettext(key)) : QString();
}

// Marks a key for xgettext where it is only kept, to be translated later.
constexpr const char* N_(const char* key) {
  return key;
}

}  // namespace orv
