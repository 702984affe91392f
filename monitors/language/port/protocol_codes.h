// The two-way protocols of printer models, by the names that jobs and requests give them.
#pragma once

#include <string_view>

namespace vlm {

// 0 where there is none.
using TwoWayProtocolCode = int;
inline constexpr TwoWayProtocolCode kCodeOrv = 10, kCodeOrvApl = 11;

// As the header of a job names it; 0 for an unknown name.
TwoWayProtocolCode ProtocolCodeFromName(std::string_view name);

// As a request names it: "VLMGetStatus" and a protocol's name, or a brand's own request. 0 for all
// others.
TwoWayProtocolCode ProtocolCodeFromValueName(std::u16string_view valueName);

}  // namespace vlm
