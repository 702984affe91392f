#include "platform/internal/monitors/listed_ports.h"

#include "platform/internal/store/info_buffer.h"
#include "platform/names.h"

namespace platform {

std::vector<ListedPort> PortsOf(const Monitor& monitor) {
  std::vector<PORT_INFO_2> buffer;
  uint32_t needed = 0, count = 0;
  const auto ask = [&] {
    return monitor.Table().pfnEnumPorts(monitor.Context(), nullptr, 2, buffer.data(),
                                        static_cast<uint32_t>(buffer.size() * sizeof(PORT_INFO_2)),
                                        &needed, &count);
  };
  constexpr int kTries = 5;  // between two calls, ports may be added
  for (int i = 0; i < kTries; ++i) {
    if (ask()) {
      std::vector<ListedPort> ports;
      for (uint32_t port = 0; port < count && port < buffer.size(); ++port)
        ports.push_back({std::u16string(View(buffer[port].pPortName)),
                         std::u16string(View(buffer[port].pMonitorName)),
                         std::u16string(View(buffer[port].pDescription))});
      return ports;
    }
    if (GetLastError() != ERROR_INSUFFICIENT_BUFFER) break;
    buffer.resize(needed / sizeof(PORT_INFO_2) + 1);
  }
  return {};
}

bool AnswerPorts(std::span<const ListedPort> ports, uint32_t level, void* buffer, uint32_t size,
                 uint32_t* needed, uint32_t* returned) {
  if (returned) *returned = 0;
  if (level != 1 && level != 2) return Fail(ERROR_INVALID_LEVEL);
  auto out = level == 1 ? InfoBuffer::For<PORT_INFO_1>(buffer, size, ports.size())
                        : InfoBuffer::For<PORT_INFO_2>(buffer, size, ports.size());
  for (size_t i = 0; i < ports.size(); ++i) {
    char16_t* const name = out.Text(ports[i].Name);
    if (level == 1)
      out.Put(i, PORT_INFO_1{name});
    else
      out.Put(i, PORT_INFO_2{name, out.Text(ports[i].Monitor), out.Text(ports[i].Description),
                             PORT_TYPE_WRITE | PORT_TYPE_READ, 0});
  }
  if (!out.Finish(needed)) return false;
  if (returned) *returned = static_cast<uint32_t>(ports.size());
  return true;
}

}  // namespace platform
