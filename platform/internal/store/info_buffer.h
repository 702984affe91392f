// Fills the caller's buffer for functions of the spooler. The structures are at the beginning,
// followed by the texts to which they point. If the buffer is too small, the remaining data is only
// counted to calculate the required size.
#pragma once

#include <cstdint>
#include <cstring>
#include <string_view>

#include "platform/types.h"

namespace platform {

class InfoBuffer {
 public:
  // The buffer begins with `count` structures of type T.
  template <typename T>
  static InfoBuffer For(void* buffer, uint32_t size, size_t count) {
    return InfoBuffer(buffer, size, count * sizeof(T));
  }

  template <typename T>
  void Put(size_t index, const T& structure) {
    if ((index + 1) * sizeof(T) <= FSize)
      std::memcpy(FBuffer + index * sizeof(T), &structure, sizeof(T));
  }

  char16_t* Text(std::u16string_view text) {
    char16_t* const place =
        static_cast<char16_t*>(Reserve((text.size() + 1) * sizeof(char16_t), alignof(char16_t)));
    if (!place) return nullptr;
    text.copy(place, text.size());
    place[text.size()] = u'\0';
    return place;
  }

  const void* Bytes(std::string_view bytes) {
    void* const place = Reserve(bytes.size(), alignof(std::max_align_t));
    if (place) std::memcpy(place, bytes.data(), bytes.size());
    return place;
  }

  // Stores the size needed. False, with the last error set, when the buffer was too small.
  bool Finish(uint32_t* needed) const {
    if (needed) *needed = static_cast<uint32_t>(FUsed);
    if (FUsed <= FSize) return true;
    return Fail(ERROR_INSUFFICIENT_BUFFER);
  }

 private:
  InfoBuffer(void* buffer, uint32_t size, size_t used)
      : FBuffer(static_cast<char*>(buffer)), FSize(buffer ? size : 0), FUsed(used) {}

  void* Reserve(size_t size, size_t alignment) {
    const size_t start = (FUsed + alignment - 1) / alignment * alignment;
    FUsed = start + size;
    return FUsed <= FSize ? FBuffer + start : nullptr;
  }

  char* FBuffer;
  size_t FSize;
  size_t FUsed;
};

}  // namespace platform
