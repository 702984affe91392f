// The identifiers by which shapes, model items and links know each other.
#pragma once

#include <cstdint>

#include "orvdrawengr_export.h"

namespace orv::TZWDeUtils {

// Returns a random number that this process has not returned before. Any thread may call it.
ORVDRAWENGR_EXPORT uint32_t GenerateGlobalUniqueID();

}  // namespace orv::TZWDeUtils
