// The failures of the QR Code encoder and the limits that lead to them.
#pragma once

#include <cstddef>
#include <cstdint>

namespace barq::qr {

inline constexpr size_t kMaxDataBytes = 7366;
inline constexpr size_t kMaxSegments = 200;

// The data is too long. This is also the result for empty data, and for data that its mode does not
// support.
inline constexpr int32_t kTooLong = -1;
inline constexpr int32_t kTooManySegments = -2;
inline constexpr int32_t kBadStructuredAppend = -3;

}  // namespace barq::qr
