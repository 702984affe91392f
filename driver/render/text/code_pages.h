// Unicode text for printer fonts that take a code page, be it of one byte a character or of two.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace thermdrv {

// A character that the page lacks becomes '?'. Nothing for a number that names no code page.
std::optional<std::string> EncodeInCodePage(std::u16string_view text, int codePage);

}  // namespace thermdrv
