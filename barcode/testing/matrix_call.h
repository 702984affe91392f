// Calls the entry points of the two-dimensional symbologies as a caller does.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

namespace barq::testing {

struct MatrixResult {
  int32_t Result;
  std::vector<uint16_t> Words;  // up to and including the end mark
};

template <typename Export, typename... Options>
MatrixResult CallMatrix(Export* encode, const std::u16string& data, Options... options) {
  constexpr size_t kBufferWords = 32768;
  std::vector<uint16_t> words(kBufferWords);
  const int32_t result = encode(data.c_str(), words.data(), options...);
  const auto end = std::find(words.begin(), words.end(), 1234);
  words.erase(end == words.end() ? end : end + 1, words.end());
  return {result, std::move(words)};
}

// Converts each byte to one character.
inline std::u16string Widened(const std::string& bytes) {
  std::u16string text;
  for (const unsigned char byte : bytes) text += byte;
  return text;
}

// The rows of a matrix symbol, "#" for dark modules.
inline std::vector<std::string> ModuleRows(const std::vector<uint16_t>& words, uint16_t dark = 1) {
  std::vector<std::string> rows;
  std::string row;
  for (const uint16_t word : words) {
    if (word > 1) {
      if (!row.empty()) rows.push_back(std::move(row));
      row.clear();
    } else {
      row += word == dark ? '#' : '.';
    }
  }
  return rows;
}

}  // namespace barq::testing
