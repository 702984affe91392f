// The identifiers by which shapes, model items and links know each other.
#pragma once

#include <cstdint>

#include "orvdrawengr_export.h"

namespace orv::TZWDeUtils {

// A random number that this process has not given out before. Safe on any thread.
ORVDRAWENGR_EXPORT uint32_t GenerateGlobalUniqueID();

}  // namespace orv::TZWDeUtils
