// Headings and plain texts, for the welcome page and for questions to the user.
#pragma once

class QLabel;

namespace orv {

// Above a section. It follows the language.
QLabel* NewSectionTitle(const char* key);
// For what comes from a file: never rich text, and wrapped where it is too long.
QLabel* NewPlainLabel();

}  // namespace orv
