// Calls the entry points of the linear symbologies as a caller does.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/text.h"

namespace barq::testing {

struct LinearResult {
  int32_t Result;
  std::vector<uint16_t> Words;  // up to and including the end mark
  std::string Text;             // UTF-8
};

template <typename Export, typename... Options>
LinearResult Call(Export* encode, const std::u16string& data, Options... options) {
  constexpr size_t kBufferWords = 32768;
  std::vector<uint16_t> words(kBufferWords);
  std::vector<char16_t> text(kBufferWords);
  const int32_t result = encode(data.c_str(), words.data(), text.data(), options...);
  size_t end = 0;
  while (end < words.size() && words[end] != 1234) ++end;
  words.resize(std::min(end + 1, words.size()));
  return {result, std::move(words), base::ToUtf8(text.data())};
}

}  // namespace barq::testing
