// Headings and plain texts, for the welcome page and for questions to the user.
#pragma once

class QLabel;
class QString;

namespace orv {

// Above a section. It follows the language.
QLabel* NewSectionTitle(const char* key);
// For what comes from a file: never rich text, and wrapped where it is too long.
QLabel* NewPlainLabel();
// The same for a tool tip, whose lines are not wrapped.
QString UnwrappedToolTip(const QString& text);

}  // namespace orv
