// The language of the user interface. For the user-interface thread.
#pragma once

#include <QStringList>

#include "zelcorepluginframework_export.h"

namespace orv {

// The language codes that have a catalogue, such as "de_DE", sorted.
ZELCOREPLUGINFRAMEWORK_EXPORT QStringList AvailableLanguages();

// Switches our texts and Qt's own, also in open windows, and the notation of numbers and dates
// where the system has none. A code without a catalogue gives way to one of the same language, and
// then to "en_US".
ZELCOREPLUGINFRAMEWORK_EXPORT void UseLanguage(const QString& code);

// The code of the language in use; empty before the first UseLanguage.
ZELCOREPLUGINFRAMEWORK_EXPORT QString GetCurrentLanguage();

}  // namespace orv
