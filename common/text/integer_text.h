// Integers as label data and settings files write them: decimal, or hexadecimal behind "$" or "0x".
#pragma once

#include <QStringView>
#include <cstdint>
#include <optional>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// Blanks in front and a sign are allowed. Returns nullopt when the text is no integer of 32 bits.
// Hexadecimal digits may use all 32 bits, so that "$FFFFFFFF" is -1.
ZELCOMMON_EXPORT std::optional<int32_t> ParseInt32(QStringView text);

}  // namespace orv::TzelUtils
