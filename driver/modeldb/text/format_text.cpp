#include "driver/modeldb/text/format_text.h"

#include <algorithm>
#include <cstdio>

#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

std::string FormatHexadecimal(uint32_t value) {
  int digits = 2;
  while (digits < 8 && value >> (4 * digits) != 0) ++digits;
  return FormatHexDigits(value, digits);
}

std::string FormatFixedPoint(int32_t value) {
  const int64_t magnitude = value < 0 ? -int64_t{value} : value;
  std::string text(value < 0 ? "-" : "");
  text += std::to_string(magnitude >> 8);
  const auto thousandths = static_cast<int32_t>(((magnitude & 0xFF) * 1000 + 128) >> 8);
  if (thousandths == 0) return text;
  text += '.' + FormatDecimalPadded(thousandths, 3);
  text.resize(text.find_last_not_of('0') + 1);
  return text;
}

}  // namespace

std::string FormatArguments(std::string_view format,
                            std::initializer_list<FormatArgument> arguments) {
  std::string text;
  auto next = arguments.begin();
  const auto take = [&] { return next == arguments.end() ? FormatArgument(0) : *next++; };
  for (size_t i = 0; i < format.size(); ++i) {
    if (format[i] != '%') {
      text += format[i];
      continue;
    }
    if (++i == format.size()) break;
    switch (format[i]) {
      case 'x':
      case 'X':
        text += FormatHexadecimal(static_cast<uint32_t>(take().Number));
        break;
      case 'd':
      case 'l':
        text += std::to_string(static_cast<int32_t>(take().Number));
        break;
      case 'u':
        text += std::to_string(static_cast<uint32_t>(take().Number));
        break;
      case 'c':
        text += static_cast<char>(take().Number);
        break;
      case 's':
        text += take().Text;
        break;
      case 'b':
        text += take().Number ? "true" : "false";
        break;
      case 'f':
        text += FormatFixedPoint(static_cast<int32_t>(take().Number));
        break;
      default:
        text += format[i];
    }
  }
  return text;
}

void WriteDebugText(std::string_view text) {
  std::fwrite(text.data(), 1, text.size(), stderr);
}

}  // namespace thermdrv
