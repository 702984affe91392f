#include "driver/modeldb/text/command_edit.h"

#include "driver/modeldb/text/numbers.h"

namespace thermdrv {

std::string AppendLengthPrefixedParam(std::string_view command, std::string_view name, int a,
                                      int b) {
  std::string suffix(name);
  for (const int number : {a, b})
    if (number != -1) suffix += FormatDecimalPadded(number, 3);
  return AppendToLengthPrefixedCommand(command, suffix);
}

std::string AppendToLengthPrefixedCommand(std::string_view command, std::string_view data) {
  constexpr size_t kLengthAt = 3;
  constexpr size_t kHeaderSize = 6;
  constexpr size_t kLongest = 999;
  if (command.empty() || data.empty()) return {};

  std::string edited(command);
  if (command.size() < kHeaderSize) return edited;
  const int length = ParseDecimal(command.substr(kLengthAt, 3));
  if (length < 1 || static_cast<size_t>(length) > command.size() - kLengthAt) return edited;
  if (length + data.size() > kLongest) return edited;

  edited.replace(kLengthAt, 3, FormatDecimalPadded(static_cast<int>(length + data.size()), 3));
  return edited.append(data);
}

void ReplaceFirstInBuffer(std::string& data, size_t capacity, std::string_view pattern,
                          std::string_view replacement) {
  const size_t at = pattern.empty() ? std::string::npos : data.find(pattern);
  if (at == std::string::npos) return;
  if (pattern.size() != replacement.size() &&
      data.size() - pattern.size() + replacement.size() >= capacity)
    return;
  data.replace(at, pattern.size(), replacement);
}

}  // namespace thermdrv
