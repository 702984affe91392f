// The information that the character map shows about a character.
#pragma once

#include <QStringList>

namespace orv {

// The name of a control character, the space or a barcode's special code; null for any other.
const char* SymbolName(char16_t c);

// The character's escape in label data, such as "[U:ESC]" or "[U:$00e9]".
QString EscapeOf(char16_t c);

// Describes the character in four translated lines: its type, its direction, how it is processed,
// and its code.
QStringList CharacterInfo(char16_t c);

}  // namespace orv
