// Keyboard shortcuts as settings store them: 16 bits with the key code and its modifiers, and their
// texts.
#pragma once

#include <QString>
#include <Qt>

#include "orvdrawengr_export.h"

namespace orv {

enum class TShortCut : uint16_t {};

inline constexpr uint16_t scShift = 0x2000;
inline constexpr uint16_t scCtrl = 0x4000;
inline constexpr uint16_t scAlt = 0x8000;

// Returns 0 for a key code above 255.
ORVDRAWENGR_EXPORT TShortCut zwdShortCut(uint16_t key, Qt::KeyboardModifiers shift);
ORVDRAWENGR_EXPORT void zwdShortCutToKey(TShortCut shortCut, uint16_t& key,
                                         Qt::KeyboardModifiers& shift);

// Returns a text such as "Ctrl+Shift+A", empty for a key without a name.
ORVDRAWENGR_EXPORT QString zwdShortCutToText(TShortCut shortCut);
// Parses a shortcut in any letter case, with "^" for "Ctrl+" as well. Returns 0 for a text that
// names no key.
ORVDRAWENGR_EXPORT TShortCut zwdTextToShortCut(const QString& text);

}  // namespace orv
