// Reads and writes the numbers of a stored state.
#pragma once

#include <string>
#include <string_view>

#include "base/little_endian.h"

namespace orv {

template <typename T>
void AppendField(std::string& bytes, T number) {
  bytes.resize(bytes.size() + sizeof number);
  base::StoreLe<T>(&bytes[bytes.size() - sizeof number], number);
}

class FieldReader {
 public:
  explicit FieldReader(std::string_view bytes) : FBytes(bytes) {}

  // The next number, or 0 behind the end.
  template <typename T>
  T Next() {
    const std::string_view bytes = NextBytes(sizeof(T));
    return bytes.size() == sizeof(T) ? base::LoadLe<T>(bytes.data()) : T{};
  }
  std::string_view NextBytes(size_t size) {
    FShort |= size > FBytes.size();
    const std::string_view bytes = FBytes.substr(0, size);
    FBytes.remove_prefix(bytes.size());
    return bytes;
  }
  // Returns whether all requested fields were complete, and no bytes are left.
  bool IsAtEnd() const { return !FShort && FBytes.empty(); }

 private:
  std::string_view FBytes;
  bool FShort = false;
};

}  // namespace orv
