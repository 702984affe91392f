// The rows of a Codablock F symbol, which consist of Code 128 characters.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::codablock {

inline constexpr size_t kMaxRows = 44;

// The values between start and stop character: subset selector, row indicator, `columns` of data
// and the row's check character. `data` has characters from 0 to 255. The result may have more than
// kMaxRows rows.
std::vector<std::vector<uint8_t>> FillRows(std::u16string_view data, int columns);

}  // namespace barq::codablock
