// Texts of widgets and actions that follow a change of the language. Keys are not copied: they are
// literals, which stay in memory since no package is ever unmapped. For the user-interface thread.
#pragma once

#include <functional>

#include "common/text/translate.h"
#include "zelcorepluginframework_export.h"

class QObject;

namespace orv {

// Calls `translate` now and after each change of the language, as long as the object lives. A later
// call with the same `purpose` replaces the function.
ZELCOREPLUGINFRAMEWORK_EXPORT void KeepTranslated(QObject& object, const char* purpose,
                                                  std::function<void()> translate);

// Keeps a Qt property such as "text", "title" or "placeholderText" translated.
ZELCOREPLUGINFRAMEWORK_EXPORT void SetText(QObject& object, const char* key,
                                           const char* property = "text");

// Keeps the tool tip of a widget or action translated: a title in bold above a note. Either may be
// empty. An action's title is followed by its shortcut.
ZELCOREPLUGINFRAMEWORK_EXPORT void SetHint(QObject& object, const char* titleKey,
                                           const char* noteKey);

// The caption without the "&" that marks a mnemonic; "&&" becomes "&".
ZELCOREPLUGINFRAMEWORK_EXPORT QString WithoutMnemonic(const QString& caption);

// Updates all texts that were set with KeepTranslated, SetText or SetHint.
void Retranslate();

}  // namespace orv
