// The driver's own small formatter, for messages and for numbers in the printer's fixed-point form.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

namespace thermdrv {

struct FormatArgument {
  template <std::integral T>
  FormatArgument(T value) : Number(static_cast<int64_t>(value)) {}
  FormatArgument(std::string_view text) : Text(text) {}
  FormatArgument(const char* text) : Text(text ? text : "") {}

  int64_t Number = 0;
  std::string_view Text;
};

// %d %l %u decimal; %x %X two to eight capital hexadecimal digits; %c a character; %s a text; %b
// "true" or "false"; %f a fixed-point number with 8 bits behind the point, to three places. '%'
// before any other character writes that character.
std::string FormatArguments(std::string_view format,
                            std::initializer_list<FormatArgument> arguments);

template <typename... Arguments>
std::string FormatText(std::string_view format, const Arguments&... arguments) {
  return FormatArguments(format, {FormatArgument(arguments)...});
}

void WriteDebugText(std::string_view text);

// Formats a message for whoever debugs the driver.
template <typename... Arguments>
void DebugPrintf(std::string_view format, const Arguments&... arguments) {
  WriteDebugText(FormatText(format, arguments...));
}

}  // namespace thermdrv
