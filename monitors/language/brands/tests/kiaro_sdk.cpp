// Stands in for the library of the Kiaro vendor. The text with which a port is opened determines
// what the library reports; each code fills its whole list. The first port always asks to be
// reopened.
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <string>
#include <string_view>

#define EXPORT extern "C" __attribute__((visibility("default")))

namespace {

struct Port {
  unsigned Main, Error, Warning, Extra;
  char Model;
};

bool IsReopened = false;

}  // namespace

EXPORT Port* CFTOpenPortSpExp(const char16_t* text, const char16_t* name, uint32_t,
                              const char16_t* ini) {
  const std::u16string_view wide(text);
  const std::string script(wide.begin(), wide.end());
  Port port{};
  const bool isGood = std::sscanf(script.c_str(), "%x %x %x %x %c", &port.Main, &port.Error,
                                  &port.Warning, &port.Extra, &port.Model) == 5 &&
                      script.back() == port.Model && std::u16string_view(name) == u"USB1" &&
                      std::u16string_view(ini) == u"/other/Thermal.ini";
  return isGood ? new Port(port) : nullptr;
}

EXPORT uint32_t CFTClosePortExp(Port* port) {
  delete port;
  IsReopened = !IsReopened;
  return 0;
}

EXPORT uint32_t CFTGetPrinterStatusExp(Port* port, char* block) {
  if (!IsReopened) return 0x30002058;
  if (block[0] != 88) return 0x30000001;
  std::memcpy(block + 4, &port->Main, 4);
  for (int i = 0; i < 10; ++i) {
    std::memcpy(block + 8 + 2 * i, &port->Warning, 2);
    std::memcpy(block + 28 + 2 * i, &port->Error, 2);
    std::memcpy(block + 48 + 2 * i, &port->Extra, 2);
  }
  char* levels = nullptr;
  std::memcpy(&levels, block + 80, sizeof levels);
  std::memcpy(levels, "\x0a\x0b\x0c\x0d\x0e", 5);
  return 0;
}

EXPORT uint32_t CFTReceiveMaintenanceExp(Port* port, uint32_t request, uint32_t, char* buffer,
                                         uint32_t, uint32_t) {
  buffer[4] = port->Model;
  return request == 0x02120000 ? 0 : 0x30000003;
}
