// Reads the destination of a job from its document name, which replaces the address of the port:
// "Labels|IP=10.0.0.7|PORT=9100|CTO=3000".
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace portmon {

inline constexpr int32_t kConnectTimeout = 10000;  // ms

struct DocumentFields {
  std::u16string Address;  // empty for the port's own
  int32_t PortNumber = 0;  // 0 for the port's own
  int32_t ConnectTimeout = kConnectTimeout;
};

DocumentFields ReadDocumentFields(std::u16string_view documentName);

}  // namespace portmon
