// Examines, renames, copies and deletes container files on disk. Each call opens the file for
// itself. Names are UTF-8.
#pragma once

#include <string>

#include "zelcore02_export.h"

namespace orv {

ZELCORE02_EXPORT bool IsSFSFile(const std::string& fileName);

// Returns whether the password is correct. All passwords are valid for a container without
// encryption. Returns false if the file is not a container.
ZELCORE02_EXPORT bool IsPasswordValid(const std::string& fileName, const std::string& password);
ZELCORE02_EXPORT bool RestorePasswordByControlAnswer(const std::string& fileName,
                                                     const std::string& answer,
                                                     std::string& password);
ZELCORE02_EXPORT std::string GetControlQuestion(const std::string& fileName);
ZELCORE02_EXPORT bool IsSingleFileEncrypted(const std::string& fileName);

// Rename, copy or delete a container with all its part files. Return false when the file is no
// container or is in use.
ZELCORE02_EXPORT bool RenameSFS(const std::string& fileName, const std::string& newName);
ZELCORE02_EXPORT bool CopySFS(const std::string& fileName, const std::string& newName);
ZELCORE02_EXPORT bool DeleteSFS(const std::string& fileName);

ZELCORE02_EXPORT std::string GetTemporaryDirectory();

}  // namespace orv
