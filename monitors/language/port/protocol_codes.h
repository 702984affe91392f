// The two-way protocols of printer models, and their names in jobs and requests.
#pragma once

#include <string_view>

namespace vlm {

// The number of a two-way protocol; 0 for none.
using TwoWayProtocolCode = int;
inline constexpr TwoWayProtocolCode kCodeOrv = 10, kCodeOrvApl = 11;

// The code for a protocol's name in the header of a job. 0 for an unknown name.
TwoWayProtocolCode ProtocolCodeFromName(std::string_view name);

// Returns the code for the name of a request. The name is either "VLMGetStatus" followed by that of
// a protocol, or a request of a single brand. Returns 0 for all other names.
TwoWayProtocolCode ProtocolCodeFromValueName(std::u16string_view valueName);

}  // namespace vlm
