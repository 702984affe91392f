#include "base/number_text.h"

#include <array>
#include <cmath>

namespace base {

std::string FormatReal(double value, int digits) {
  if (value == 0) return "0";  // avoids "-0"
  std::array<char, 64> buffer;
  const auto [end, error] = std::to_chars(buffer.data(), buffer.data() + buffer.size(), value,
                                          std::chars_format::general, digits);
  if (error != std::errc{}) return {};
  std::string text(buffer.data(), end);
  // Exponents have the form that is used in stored files: capital E, no plus, no leading zeros.
  if (const size_t e = text.find('e'); e != std::string::npos && std::isfinite(value)) {
    size_t first = e + 1;
    const bool negative = text[first] == '-';
    while (first < text.size() - 1 &&
           (text[first] == '-' || text[first] == '+' || text[first] == '0'))
      ++first;
    text = text.substr(0, e) + (negative ? "E-" : "E") + text.substr(first);
  }
  return text;
}

std::optional<double> ParseReal(std::string_view text) {
  const size_t first = text.find_first_not_of(" \t\r\n");
  if (first == std::string_view::npos) return std::nullopt;
  text = text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
  if (text.front() == '+' && !text.starts_with("+-")) text.remove_prefix(1);
  double value = 0;
  const char* const end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, value);
  if (error != std::errc{} || stop != end || !std::isfinite(value)) return std::nullopt;
  return value;
}

}  // namespace base
