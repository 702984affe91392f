#include "platform/internal/store/print_keys.h"

#include "platform/registry.h"

namespace platform {
namespace {

std::u16string Key(std::u16string_view kind, std::u16string_view name = {}) {
  std::u16string key = kLocalMachine;
  key += u"SYSTEM\\CurrentControlSet\\Control\\Print\\";
  key += kind;
  if (!name.empty()) (key += u'\\') += name;
  return key;
}

}  // namespace

std::u16string PrintersKey() {
  return Key(u"Printers");
}
std::u16string PrinterKey(std::u16string_view printer) {
  return Key(u"Printers", printer);
}
std::u16string DriverKey(std::u16string_view driver) {
  return Key(u"Drivers", driver);
}
std::u16string MonitorsKey() {
  return Key(u"Monitors");
}
std::u16string MonitorKey(std::u16string_view monitor) {
  return Key(u"Monitors", monitor);
}
std::u16string FormsKey() {
  return Key(u"Forms");
}

std::u16string ReadText(std::u16string_view key, std::u16string_view name) {
  const auto value = ReadRegistry(key, name);
  return value ? value->AsText().value_or(u"") : u"";
}

std::u16string PortOfPrinter(std::u16string_view printer) {
  return ReadText(PrinterKey(printer), kPortValue);
}

std::u16string DriverOfPrinter(std::u16string_view printer) {
  return ReadText(PrinterKey(printer), kDriverValue);
}

std::u16string LanguageMonitorOf(std::u16string_view printer) {
  const std::u16string driver = DriverOfPrinter(printer);
  return driver.empty() ? driver : ReadText(DriverKey(driver), u"Monitor");
}

bool IsDirectPrinter(std::u16string_view printer) {
  return ReadRegistry(PrinterKey(printer), kProtocolValue).has_value();
}

bool IsPrinterPaused(std::u16string_view printer) {
  const auto value = ReadRegistry(PrinterKey(printer), kPausedValue);
  return value && value->AsDword().value_or(0) != 0;
}

}  // namespace platform
