// The functions of CUPS that we call. They are loaded late, since the library depends on a dozen
// others.
#pragma once

#include <cups/cups.h>

#include "base/late_function.h"

namespace orv {

#define ORV_CUPS_FUNCTION(function) ORV_LATE_FUNCTION("libcups.so.2", function)
ORV_CUPS_FUNCTION(cupsDoRequest)
ORV_CUPS_FUNCTION(cupsEncryption)
ORV_CUPS_FUNCTION(cupsLastError)
ORV_CUPS_FUNCTION(cupsLastErrorString)
ORV_CUPS_FUNCTION(cupsServer)
ORV_CUPS_FUNCTION(cupsSetServer)
ORV_CUPS_FUNCTION(httpClose)
ORV_CUPS_FUNCTION(httpConnect2)
ORV_CUPS_FUNCTION(ippAddString)
ORV_CUPS_FUNCTION(ippAddStrings)
ORV_CUPS_FUNCTION(ippDelete)
ORV_CUPS_FUNCTION(ippFindAttribute)
ORV_CUPS_FUNCTION(ippFindNextAttribute)
ORV_CUPS_FUNCTION(ippGetResolution)
ORV_CUPS_FUNCTION(ippGetString)
ORV_CUPS_FUNCTION(ippNewRequest)
ORV_CUPS_FUNCTION(ippPort)
ORV_CUPS_FUNCTION(ippSetPort)
#undef ORV_CUPS_FUNCTION

}  // namespace orv
