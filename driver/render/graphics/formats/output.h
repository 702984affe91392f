// Appends the bytes and numbers that picture formats are made of.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

// Appends the low byte of each value.
template <typename... Values>
void Put(std::string& out, Values... values) {
  (out.push_back(static_cast<char>(values)), ...);
}

inline std::string_view AsText(Bytes bytes) {
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

inline Bytes AsBytes(std::string_view text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

template <typename... Values>
void PutLe16(std::string& out, Values... values) {
  (Put(out, values, values >> 8), ...);
}

template <typename... Values>
void PutLe32(std::string& out, Values... values) {
  (PutLe16(out, values, values >> 16), ...);
}

template <typename... Values>
void PutBe16(std::string& out, Values... values) {
  (Put(out, values >> 8, values), ...);
}

}  // namespace thermdrv
