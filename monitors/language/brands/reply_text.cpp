#include "monitors/language/brands/reply_text.h"

#include <charconv>
#include <utility>

namespace vlm {

std::string_view TextAfter(std::string_view text, std::string_view key) {
  const size_t at = text.find(key);
  return at == text.npos ? std::string_view() : text.substr(at + key.size());
}

int32_t LeadingNumber(std::string_view text, int base) {
  text = Slice(text, text.find_first_not_of(" \t\r\n"));
  if (text.starts_with('+')) text.remove_prefix(1);
  int32_t value = 0;
  std::from_chars(text.data(), text.data() + text.size(), value, base);
  return value;
}

int CountFrames(std::string_view bytes) {
  int count = 0;
  bool isOpen = false;
  for (const char byte : bytes) {
    if (byte == kStx) isOpen = true;
    if (byte == kEtx && std::exchange(isOpen, false)) ++count;
  }
  return count;
}

}  // namespace vlm
