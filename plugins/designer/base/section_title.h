// The large heading above a section of the welcome page, or above a question to the user.
#pragma once

class QLabel;

namespace orv {

// Makes the heading. It shows the translation of `key`, also after the language has changed.
QLabel* NewSectionTitle(const char* key);

}  // namespace orv
