// Converts numbers to and from texts in files, which always use "." as the decimal separator.
#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>

namespace base {

// The shortest form of at most `digits` significant digits: "2.5", "-0.1", "1E-7".
std::string FormatReal(double value, int digits = 15);

// Parses a number, which may have blanks around it. Returns nullopt if the text contains anything
// else.
std::optional<double> ParseReal(std::string_view text);

// Parses a decimal integer. Returns nullopt if the text contains anything else, or if T would
// overflow.
template <std::integral T>
std::optional<T> ParseInteger(std::string_view text) {
  T value{};
  const char* const end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, value);
  if (error != std::errc{} || stop != end) return std::nullopt;
  return value;
}

}  // namespace base
