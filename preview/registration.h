// Registers our file types with the desktop, and `orvpreview` as the program that shows them and
// creates thumbnails.
#pragma once

#include "preview/preview_handler.h"

namespace orv {

// Adds or removes the registration, for this user only if the command line is "user" in any letter
// case. An installation that fails is undone.
ZELPREVIEWHANDLER_EXPORT TPreviewResult DllInstall(bool install, const QString& commandLine);

inline TPreviewResult DllRegisterServer() {
  return DllInstall(true, {});
}

inline TPreviewResult DllUnregisterServer() {
  return DllInstall(false, {});
}

}  // namespace orv
