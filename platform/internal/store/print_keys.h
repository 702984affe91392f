// The registry keys with the settings of the spooler.
#pragma once

#include <string>
#include <string_view>

namespace platform {

std::u16string PrintersKey();
std::u16string PrinterKey(std::u16string_view printer);
std::u16string DriverKey(std::u16string_view driver);
std::u16string MonitorsKey();
std::u16string MonitorKey(std::u16string_view monitor);
std::u16string FormsKey();

// Values of a printer's key.
inline constexpr char16_t kPortValue[] = u"Port";
inline constexpr char16_t kDriverValue[] = u"Printer Driver";
inline constexpr char16_t kCommentValue[] = u"Description";
inline constexpr char16_t kProtocolValue[] = u"Direct Protocol";  // only exists for direct printers
inline constexpr char16_t kPausedValue[] = u"Paused";

// A value of a driver's key: the path of its user-interface library.
inline constexpr char16_t kConfigFileValue[] = u"Configuration File";

// Returns a text value, or an empty text if there is none.
std::u16string ReadText(std::u16string_view key, std::u16string_view name);

// Returns an empty text if the printer does not exist or has no port.
std::u16string PortOfPrinter(std::u16string_view printer);
// Returns an empty text if the printer does not exist.
std::u16string DriverOfPrinter(std::u16string_view printer);
// Returns the language monitor of the printer's driver, or an empty text if there is none.
std::u16string LanguageMonitorOf(std::u16string_view printer);

// Returns whether the printer was added with SetUpDirectPrinter.
bool IsDirectPrinter(std::u16string_view printer);
bool IsPrinterPaused(std::u16string_view printer);

}  // namespace platform
