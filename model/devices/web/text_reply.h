// Reads the configuration that board 0 sends: big-endian UTF-16, four fields for each parameter.
#pragma once

#include "model/devices/web/params_list.h"

namespace orv {

// The request that the board expects. Its odd headers are intended.
inline constexpr char kTextRequest[] =
    "GET /get_info.cgi HTTP/1.0\r\n"
    "Accept = */*\r\n"
    "Connection: keep-alive\r\n"
    "user-Agent = Mozilla/4.0 (compatible; ICS)\r\n"
    "Host: 192.168.1.1\r\n"
    "\r\n";

// Turns the reply into sorted lines "identifier=value", one for each parameter. Throws
// EzelException for a parameter without a name.
ZELOBJECTSDB_EXPORT TAdditionnalParamsList SplitTextReply(QByteArrayView reply);

// Returns the identifier of a parameter from its name in labels, or an empty text for an unknown
// name. Letter case does not matter.
QString IdentifierOfParameter(const QString& name);

}  // namespace orv
