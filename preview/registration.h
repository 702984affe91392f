// Tells the desktop about our file types, and that `orvpreview` shows them and makes thumbnails.
#pragma once

#include "preview/preview_handler.h"

namespace orv {

// With the command line "user", in any letter case, for this user only. An installation that fails
// is taken back.
ZELPREVIEWHANDLER_EXPORT TPreviewResult DllInstall(bool install, const QString& commandLine);

inline TPreviewResult DllRegisterServer() {
  return DllInstall(true, {});
}

inline TPreviewResult DllUnregisterServer() {
  return DllInstall(false, {});
}

}  // namespace orv
