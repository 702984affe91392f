// Dates YYMMDD as the 16 bits that stand for them in short forms.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace barq {

inline constexpr uint32_t kNoDate = 38400;

// The value of the digits; nothing when the text is anything else.
std::optional<uint32_t> NumberOf(std::string_view digits);

// Packs a date. Nothing when there is no such month or day; a day 00 stands for the end of the
// month.
std::optional<uint32_t> PackedDate(std::string_view date);

}  // namespace barq
