// Reads and writes the little-endian numbers of files, jobs and records at any alignment.
#pragma once

#include <concepts>
#include <cstring>

namespace base {

static_assert(__BYTE_ORDER__ == __ORDER_LITTLE_ENDIAN__, "stored numbers are copied as they are");

template <typename T>
requires std::is_arithmetic_v<T> T LoadLe(const void* from) {
  T value;
  std::memcpy(&value, from, sizeof value);
  return value;
}

template <typename T>
requires std::is_arithmetic_v<T>
void StoreLe(void* to, std::type_identity_t<T> value) {
  const T stored = value;
  std::memcpy(to, &stored, sizeof stored);
}

}  // namespace base
