// The configuration as board 0 tells it: big-endian UTF-16, four fields for each parameter.
#pragma once

#include "model/devices/web/params_list.h"

namespace orv {

// What the board wants to hear, odd as it is.
inline constexpr char kTextRequest[] =
    "GET /get_info.cgi HTTP/1.0\r\n"
    "Accept = */*\r\n"
    "Connection: keep-alive\r\n"
    "user-Agent = Mozilla/4.0 (compatible; ICS)\r\n"
    "Host: 192.168.1.1\r\n"
    "\r\n";

// One sorted line "identifier=value" for each parameter. Throws EzelException for one without a
// name.
ZELOBJECTSDB_EXPORT TAdditionnalParamsList SplitTextReply(QByteArrayView reply);

// The identifier of a parameter that labels can ask for by name, in any letter case; else empty.
QString IdentifierOfParameter(const QString& name);

}  // namespace orv
