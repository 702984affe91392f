// What the character map tells of one character.
#pragma once

#include <QStringList>

namespace orv {

// Of a control character, the space or a barcode's special code; null for any other.
const char* SymbolName(char16_t c);

// As label data writes it: "[U:ESC]", "[U:$00e9]".
QString EscapeOf(char16_t c);

// Four translated lines: its type, its direction, how it is processed, and its code.
QStringList CharacterInfo(char16_t c);

}  // namespace orv
