// Debug output for developers, switched on by DebugMode.
#pragma once

#include <QString>
#include <atomic>

#include "zelcommon_export.h"

namespace orv {

ZELCOMMON_EXPORT extern std::atomic<bool> DebugMode;

namespace TzelUtils {

ZELCOMMON_EXPORT void DebugString(const QString& text);
ZELCOMMON_EXPORT void SendDebugException(const QString& procedure, const QString& message);

}  // namespace TzelUtils
}  // namespace orv
