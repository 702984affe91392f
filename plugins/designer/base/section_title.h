// The large heading above a section of the welcome page, or above a question to the user.
#pragma once

class QLabel;

namespace orv {

// It follows the language.
QLabel* NewSectionTitle(const char* key);

}  // namespace orv
