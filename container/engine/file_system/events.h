// What a container asks and tells while it works. A handler that is not set is passed over.
#pragma once

#include <functional>
#include <string>

#include "zelcore02_export.h"

namespace orv {

using TSFSProgressEvent = std::function<void(double percentDone, bool& cancel)>;
using TSFSFileProgressEvent = std::function<void(double percentDone, const std::string& fileName)>;
using TSFSOverwritePromptEvent = std::function<void(
    const std::string& existingFileName, const std::string& newFileName, bool& overwrite)>;
using TSFSDiskFullEvent = std::function<void()>;
// Comes in with the password that was refused last and `skipFile` set; a handler that offers
// another one clears it.
using TSFSOnPasswordEvent =
    std::function<void(const std::string& fileName, std::string& newPassword, bool& skipFile)>;

// Answers for the containers that have no password handler of their own. Set it before they are
// used.
ZELCORE02_EXPORT void SetDefaultPasswordHandler(TSFSOnPasswordEvent handler);

enum class TSFSOverwriteMode { omAlways, omNever, omPrompt };

}  // namespace orv
