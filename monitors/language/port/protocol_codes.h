// The two-way protocols of printer models, by the names that jobs and requests give them.
#pragma once

#include <string_view>

namespace vlm {

// The number of a two-way protocol; 0 for none.
using TwoWayProtocolCode = int;
inline constexpr TwoWayProtocolCode kCodeOrv = 10, kCodeOrvApl = 11;

// The code for a protocol's name in the header of a job. 0 for an unknown name.
TwoWayProtocolCode ProtocolCodeFromName(std::string_view name);

// The code for the name of a request: "VLMGetStatus" and a protocol's name, or a brand's own
// request. 0 for all other names.
TwoWayProtocolCode ProtocolCodeFromValueName(std::u16string_view valueName);

}  // namespace vlm
