#include "plugins/output/shared/device_printer.h"

#include "common/text/translate.h"
#include "platform/types.h"

namespace orv {
namespace {

constexpr std::u16string_view kPrefix = u"Native device ";

}  // namespace

std::u16string PrinterOfDevice(TDeviceID device) {
  return (QStringView(kPrefix).toString() + QString::number(static_cast<uint32_t>(device)))
      .toStdU16String();
}

std::optional<TDeviceID> DeviceOfPrinter(const std::u16string& printer) {
  if (!printer.starts_with(kPrefix)) return std::nullopt;
  return TDeviceID{QStringView(printer).mid(kPrefix.size()).toUInt()};
}

QString LastPlatformError() {
  return Tr(platform::ErrorText(platform::GetLastError()).c_str());
}

}  // namespace orv
