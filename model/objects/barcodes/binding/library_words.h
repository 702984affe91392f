// The buffers that the barcode library's encoders fill, and the words that mark an end in them.
#pragma once

#include <QString>
#include <algorithm>
#include <span>
#include <vector>

namespace orv {

inline constexpr uint16_t kEndOfRow = 666;
inline constexpr uint16_t kEndOfList = 1234;

template <typename Word = uint16_t>
class TLibraryBuffer {
 public:
  Word* Data() { return FWords.data(); }
  Word operator[](size_t index) const { return FWords[index]; }

  // The words from `first` up to the end mark.
  std::span<const Word> List(size_t first = 0) const {
    const auto begin = FWords.begin() + static_cast<ptrdiff_t>(first);
    return {begin, std::find(begin, FWords.end(), kEndOfList)};
  }
  std::vector<std::span<const Word>> Rows() const {
    std::vector<std::span<const Word>> rows;
    const std::span<const Word> list = List();
    for (auto begin = list.begin(); begin != list.end();) {
      const auto end = std::find(begin, list.end(), kEndOfRow);
      if (end == list.end()) break;
      rows.emplace_back(begin, end);
      begin = end + 1;
    }
    return rows;
  }

 private:
  std::vector<Word> FWords = std::vector<Word>(32768);
};

// Returns the text as a zero-terminated string for the encoders.
inline const char16_t* LibraryText(const QString& text) {
  return reinterpret_cast<const char16_t*>(text.utf16());
}

}  // namespace orv
