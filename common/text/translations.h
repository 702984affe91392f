// Loads the program's translations for gettext, which Tr uses. The environment variable LANGUAGE
// selects the language.
#pragma once

#include <libintl.h>

#include <clocale>

#include "base/installed_folder.h"

namespace orv {

inline void OpenTranslations() {
  constexpr const char* kDomain = "orv";
  // gettext ignores LANGUAGE under the locale "C", and a fresh system has no other than this.
  std::setlocale(LC_MESSAGES, "C.UTF-8");
  bindtextdomain(kDomain, (base::InstalledFolder() / "Locale").c_str());
  bind_textdomain_codeset(kDomain, "UTF-8");
  bind_textdomain_codeset("libc", "UTF-8");  // the system's error messages
  textdomain(kDomain);                       // also clears gettext's cache of translations
}

}  // namespace orv
