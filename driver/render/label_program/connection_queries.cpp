// Answers a label program's queries about the connection to the printer: its two-way protocol and
// its web page.
#include <algorithm>
#include <optional>

#include "base/text.h"
#include "driver/render/context/printer_info.h"
#include "driver/render/job/monitor_markers.h"
#include "driver/render/label_program/handlers.h"
#include "platform/registry.h"

namespace thermdrv {
namespace {

struct Protocol {
  int32_t Code;
  std::string_view Name;
  std::string_view Family = Name;
};

// The names of the protocols for label programs. Some differ from those of the language monitor.
constexpr Protocol kProtocols[] = {
    {1, "SATENH", "SATEN"},
    {2, "SATENH", "SATEN"},
    {3, "ESIM"},
    {4, "DP"},
    {5, "DPOLD"},
    {6, "IPL"},
    {7, "SATMB", ""},
    {8, "IMJ"},
    {9, "IMJ2x", "IMJ"},
    {10, "ORV"},
    {11, "ORVAPL", "ORV"},
    {12, "SATGT"},
    {13, "ZPL"},
    {14, "DMX"},
    {15, "EPL"},
    {16, "SATMBI", "SATEN"},
    {17, "DOM"},
    {18, "AVR"},
    {19, "DMX2", "DMX"},
    {22, "ZPLKSK"},
    {23, "SATMI2", "SATEN"},
    {24, "SATCG4", "SATEN"},
    {25, "CPCL"},
    {26, "LEIB"},
    {28, "PAGO"},
    {33, "COTXPP1", "COT"},
    {34, "COTXPP2", "COT"},
    {48, "GZPL"},
};

std::optional<std::u16string> ReadText(std::u16string_view key, std::u16string_view name) {
  const auto value = platform::ReadRegistry(key, name);
  return value ? value->AsText() : std::nullopt;
}

// Reads the network address of the printer's port from the first port monitor that has one.
std::optional<std::string> ReadPortAddress(platform::Handle printer) {
  const auto info = ReadPrinterInfo(printer);
  if (!info) return std::nullopt;
  const std::u16string monitors = std::u16string(platform::kLocalMachine) +
                                  u"SYSTEM\\CurrentControlSet\\Control\\Print\\Monitors";
  for (const std::u16string& monitor : platform::RegistrySubkeys(monitors)) {
    const std::u16string port = monitors + u'\\' + monitor + u"\\Ports\\" + info->PortName;
    if (const auto address = ReadText(port, u"IPAddress"))
      return base::EncodeBytes(address->empty() ? ReadText(port, u"HostName").value_or(u"")
                                                : *address);
  }
  return std::nullopt;
}

}  // namespace

int32_t GetBiDirProtocolName(DriverPdev& pdev, RecordView record) {
  constexpr int kNameSize = 8;
  int32_t code = pdev.Param("BiDir"_param);
  if (code == 12 && pdev.Param("Switch1"_param)) code = 2;
  const auto* const found = std::ranges::find(kProtocols, code, &Protocol::Code);
  const Protocol protocol = found != std::end(kProtocols) ? *found : Protocol{};
  record.PutWord(2, code);
  record.PutText(4, kNameSize, protocol.Name);
  record.PutText(12, kNameSize, protocol.Family);
  PutWords(record, 20, {MarkerFormSetting(), 1, pdev.Param("SupportSynchPrint"_param), 0});
  return kEscapeDone;
}

int32_t GetPrinterAddress(DriverPdev& pdev, RecordView record) {
  constexpr int kRecordSize = 517, kAddressSize = 256;
  const int32_t browser = pdev.Param("WebBrowser"_param);
  const auto host = browser ? ReadPortAddress(pdev.Printer) : std::nullopt;
  record.Clear(0, kRecordSize);
  PutWords(record, 0, {kRecordSize, 1, host ? browser : 0});
  if (host)
    record.PutText(6, kAddressSize,
                   "http://" + ModelString(pdev, "WebBrowserPreffix") + *host +
                       ModelString(pdev, "WebBrowserSuffix"));
  return kEscapeDone;
}

}  // namespace thermdrv
