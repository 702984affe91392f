#include "driver/setup/other_makes.h"

#include <algorithm>

#include "driver/modeldb/devmode/driver_devmode.h"
#include "platform/monitor_client.h"
#include "platform/spooler.h"

namespace thermdrv {
namespace {

// Kiaro is missing here, because its printers need a library from their vendor.
constexpr OtherMake kMakes[] = {
    {u"Avery", 18, u"AVR"},
    {u"COT (XPP1)", 33, u"COTXPP1"},
    {u"COT (XPP2)", 34, u"COTXPP2"},
    {u"Datamax (DMX)", 14, u"DMX"},
    {u"Datamax (DMX2)", 19, u"DMX2"},
    {u"Domino", 17, u"DOM"},
    {u"Epson", 32, u"EPSON"},
    {u"Hitachi", 31, nullptr},
    {u"Imaje", 8, u"IMJ"},
    {u"Imaje (2x)", 9, u"IMJ2x"},
    {u"Intermec (DP)", 4, u"DP"},
    {u"Intermec (DP old)", 5, u"DPOLD"},
    {u"Intermec (ESim)", 3, u"ESIM"},
    {u"Intermec (IPL)", 6, u"IPL"},
    {u"Kortho", 27, nullptr},
    {u"Leib", 26, nullptr},
    {u"Macsa", 35, u"MACSA"},
    {u"Markem", 21, nullptr},
    {u"Mectec", 20, nullptr},
    {u"Pago", 28, u"PAGO"},
    {u"ReaJet", 37, nullptr},
    {u"Reiner", 36, u"REINER", 100},
    {u"Sato (CG4)", 24, u"SATCG4", 'A'},
    {u"Sato (CT)", 1, u"CT", 'A'},
    {u"Sato (ENH)", 2, u"SATENH", 'A'},
    {u"Sato (GT)", 12, u"SATGT"},
    {u"Sato (MB)", 7, nullptr},
    {u"Sato (MBI)", 16, u"SATMBI", 'A'},
    {u"Sato (MI2)", 23, u"SATMI2", 'A'},
    {u"Videojet", 39, nullptr},
    {u"Zebra (ZPL)", 13, u"ZPL"},
    {u"Zebra (CPCL)", 25, u"CPCL"},
    {u"Zebra (EPL)", 15, u"EPL"},
    {u"Zebra (GZPL)", 48, u"GZPL"},
    {u"Zebra (ZPL kiosk)", 22, u"ZPLKSK"},
};

}  // namespace

std::span<const OtherMake> OtherMakes() {
  return kMakes;
}

const OtherMake* FindOtherMake(std::u16string_view driver) {
  const auto* const found = std::ranges::find(kMakes, driver, &OtherMake::Name);
  return found == std::end(kMakes) ? nullptr : found;
}

bool AddPrinterOfOtherMake(const OtherMake& make, const std::u16string& name,
                           const std::u16string& port) {
  // The language monitor looks for the protocol in the printer's default settings.
  DriverDevMode defaults;
  InitDefaultDevMode(defaults, name, nullptr);
  defaults.Private.ProtocolCode = make.Protocol;
  StampDevModeChecksum(defaults.Public);
  return platform::AddPrinterDriverW(
             {.pName = make.Name, .pMonitorName = platform::kLanguageMonitor}) &&
         platform::AddPrinterW({.pPrinterName = name.c_str(),
                                .pPortName = port.c_str(),
                                .pDriverName = make.Name,
                                .pDevMode = &defaults.Public});
}

}  // namespace thermdrv
