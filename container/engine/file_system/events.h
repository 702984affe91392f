// The callbacks of a container: progress, questions to the user, passwords. Each is optional.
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
// Called with the last refused password in `newPassword` and with `skipFile` set. A handler that
// offers another password clears `skipFile`.
using TSFSOnPasswordEvent =
    std::function<void(const std::string& fileName, std::string& newPassword, bool& skipFile)>;

// Sets the password handler for all containers without their own handler. It must be called before
// they are used.
ZELCORE02_EXPORT void SetDefaultPasswordHandler(TSFSOnPasswordEvent handler);

enum class TSFSOverwriteMode { omAlways, omNever, omPrompt };

}  // namespace orv
