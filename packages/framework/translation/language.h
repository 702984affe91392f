// The language of the user interface. For the user-interface thread.
#pragma once

#include <QStringList>

#include "zelcorepluginframework_export.h"

namespace orv {

// The language codes that have a catalogue, such as "de_DE", sorted.
ZELCOREPLUGINFRAMEWORK_EXPORT QStringList AvailableLanguages();

// Switches the language of our texts and Qt's, including those in open windows. If the system has
// no formats for numbers and dates, they are switched, too. If there is no catalogue for the code,
// another one of the same language is used, or else "en_US".
ZELCOREPLUGINFRAMEWORK_EXPORT void UseLanguage(const QString& code);

// The code of the language in use; empty before the first UseLanguage.
ZELCOREPLUGINFRAMEWORK_EXPORT QString GetCurrentLanguage();

}  // namespace orv
