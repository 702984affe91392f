// Texts for the states of a printer. They are translation keys.
#pragma once

#include "common/text/translate.h"

namespace orv {

inline constexpr const char* rsDeviceIsOffline = N_("Offline");
inline constexpr const char* rsDeviceReady = N_("Ready");
inline constexpr const char* rsDeviceReadyNoBidir = N_("Ready - No Bidir");
inline constexpr const char* rsPrinterIsPrinting = N_("Printing");
inline constexpr const char* rsPrinterPaused = N_("Paused");
inline constexpr const char* rsCommunicationError = N_("Communication error");
inline constexpr const char* rsPrinterDisabled = N_("Disabled");
inline constexpr const char* rsPrintingAborted = N_("Printing aborted");
inline constexpr const char* rsUnknown = N_("Unknown");

}  // namespace orv
