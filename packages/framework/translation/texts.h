// Texts of widgets and actions that follow a change of the language. Keys are not copied: they are
// literals, which stay in memory since no package is ever unmapped. For the user-interface thread.
#pragma once

#include <functional>

#include "common/text/translate.h"
#include "zelcorepluginframework_export.h"

class QObject;

namespace orv {

// Calls `translate` now and after each change of the language, as long as the object lives. It
// takes the place of what the object had under the same `purpose`.
ZELCOREPLUGINFRAMEWORK_EXPORT void KeepTranslated(QObject& object, const char* purpose,
                                                  std::function<void()> translate);

// For a Qt property such as "text", "title" or "placeholderText".
ZELCOREPLUGINFRAMEWORK_EXPORT void SetText(QObject& object, const char* key,
                                           const char* property = "text");

// The tool tip of a widget or action: a title in bold above a note. Either may be empty. An
// action's title is followed by its shortcut.
ZELCOREPLUGINFRAMEWORK_EXPORT void SetHint(QObject& object, const char* titleKey,
                                           const char* noteKey);

// Without the "&" that marks a mnemonic; "&&" is one "&".
ZELCOREPLUGINFRAMEWORK_EXPORT QString WithoutMnemonic(const QString& caption);

// Translates all of these texts anew.
void Retranslate();

}  // namespace orv
