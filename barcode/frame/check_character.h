// Calculates the check characters that users append to their data, and those within GS1 data.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace barq {

// The methods are known by their numbers; these three are also used by the encoders themselves.
inline constexpr int32_t kNoCheck = 0;
inline constexpr int32_t kGs1Check = 1;
inline constexpr int32_t kLuhnCheck = 6;

// The check character of the data by method 1 to 9. Returns nullopt for another method, and for
// data that the method does not cover.
std::optional<char16_t> crc(std::u16string_view data, int32_t method);

// The data, followed by its check character unless `method` is 0.
struct CheckedData {
  CheckedData(const char16_t* data, int32_t method);

  std::u16string Text;
  bool Failed = false;  // the method does not cover the data, which stands unchanged
};

}  // namespace barq
