// Packs dates in the form YYMMDD into 16 bits.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace barq {

inline constexpr uint32_t kNoDate = 38400;

// Returns the value of the digits, or nullopt if the text contains other characters.
std::optional<uint32_t> NumberOf(std::string_view digits);

// Packs a date. Returns nullopt if the month or day does not exist. The day 00 stands for the end
// of the month.
std::optional<uint32_t> PackedDate(std::string_view date);

}  // namespace barq
