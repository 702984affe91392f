#include "driver/modeldb/text/numbers.h"

#include <algorithm>
#include <charconv>

#include "base/ascii.h"

namespace thermdrv {
namespace {

void SkipBlanks(std::string_view& text) {
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
}

// Cuts the leading digits and '-' off the text, at most ten characters.
std::string_view TakeNumber(std::string_view& text) {
  constexpr size_t kLongest = 10;
  size_t length = 0;
  while (length < std::min(text.size(), kLongest) &&
         (base::IsDigit(text[length]) || text[length] == '-'))
    ++length;
  const std::string_view number = text.substr(0, length);
  text.remove_prefix(length);
  return number;
}

}  // namespace

int32_t ParseDecimal(std::string_view text) {
  SkipBlanks(text);
  const bool negative = text.starts_with('-');
  if (negative) text.remove_prefix(1);
  uint32_t value = 0;
  for (const char c : text) {
    if (!base::IsDigit(c)) break;
    value = value * 10 + static_cast<uint32_t>(c - '0');
  }
  return static_cast<int32_t>(negative ? 0 - value : value);
}

std::string FormatDecimalPadded(int32_t value, int width) {
  constexpr int kWidest = 30;
  const uint32_t magnitude = value < 0 ? 0 - static_cast<uint32_t>(value) : value;
  char digits[10];
  char* const end = std::to_chars(digits, std::end(digits), magnitude).ptr;
  const int zeros = std::clamp(width, 0, kWidest) - static_cast<int>(end - digits);

  std::string text(value < 0 ? "-" : "");
  text.append(static_cast<size_t>(std::max(zeros, 0)), '0').append(&digits[0], end);
  return text;
}

std::string FormatHexDigits(uint32_t value, int count) {
  std::string text(std::max(count, 0), '0');
  for (auto digit = text.rbegin(); digit != text.rend(); ++digit, value >>= 4)
    *digit = "0123456789ABCDEF"[value & 0xF];
  return text;
}

std::string AppendNumber(std::string_view text, int number) {
  return std::string(text) + std::to_string(static_cast<unsigned>(number) % 10000);
}

int ParseIntList(std::string_view text, std::span<int32_t> values, int32_t missing) {
  std::ranges::fill(values, missing);
  const size_t room = values.empty() ? 0 : values.size() - 1;
  size_t count = 0;
  while (!text.empty() && count < room) {
    SkipBlanks(text);
    const std::string_view number = TakeNumber(text);
    SkipBlanks(text);
    int64_t first = ParseDecimal(number);
    int64_t last = first;
    if (text.starts_with('.')) {
      text.remove_prefix(std::min(text.find_first_not_of(". "), text.size()));
      last = std::max<int64_t>(first, ParseDecimal(TakeNumber(text)));
      SkipBlanks(text);
    }
    if (!number.empty())
      for (; first <= last && count < room; ++first) values[count++] = static_cast<int32_t>(first);
    if (text.empty()) break;
    if (text.front() != ',') return -1;
    text.remove_prefix(1);
  }
  return static_cast<int>(count);
}

}  // namespace thermdrv
