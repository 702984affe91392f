// Conversions between UTF-8, UTF-16 and the code pages of stored data and printers.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace base {

// Converts UTF-8 to UTF-16. Invalid bytes become U+FFFD; no exception is thrown.
std::u16string ToUtf16(std::string_view utf8);
std::string ToUtf8(std::u16string_view utf16);

// The code page of names and passwords in stored files. It does not depend on the computer.
inline constexpr int kAnsiCodePage = 1252;
inline constexpr int kOemCodePage = 437;

// The characters of the bytes 0 to 255 in a code page that is named by its number (437, 850, 1252,
// 28591 for ISO 8859-1 and so on, 874, 20866). A byte that the page does not define maps to the
// same code. Throws std::invalid_argument for a page that the system does not know.
const std::array<char16_t, 256>& CodePageTable(int codePage);

std::u16string DecodeBytes(std::string_view bytes, int codePage = kAnsiCodePage);

// A character that the page lacks becomes `replacement`; with 0 it is left out.
std::string EncodeBytes(std::u16string_view text, int codePage = kAnsiCodePage,
                        char replacement = '?');

// Encodes text in any code page, also one with several bytes a character (932, 936, 949, 950,
// 54936, 65001 and so on). Returns nullopt for a page that the system does not know.
std::optional<std::string> EncodeMultiByte(std::u16string_view text, int codePage);

}  // namespace base
