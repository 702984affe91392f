#include "barcode/gs1/packed_date.h"

#include "base/ascii.h"

namespace barq {

std::optional<uint32_t> NumberOf(std::string_view digits) {
  uint32_t number = 0;
  for (const char digit : digits) {
    if (!base::IsDigit(digit)) return std::nullopt;
    number = 10 * number + (digit - '0');
  }
  return number;
}

std::optional<uint32_t> PackedDate(std::string_view date) {
  const std::optional<uint32_t> number = NumberOf(date);
  if (!number || date.size() != 6) return std::nullopt;
  const uint32_t month = *number / 100 % 100;
  const uint32_t day = *number % 100;
  if (month < 1 || month > 12 || day > 31) return std::nullopt;
  return *number / 10000 * 384 + (month - 1) * 32 + day;
}

}  // namespace barq
