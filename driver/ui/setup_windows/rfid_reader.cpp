#include "driver/ui/setup_windows/rfid_reader.h"

#include "base/ascii.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/ui/exchange/exchange_client.h"

namespace thermui {
namespace {

using namespace std::chrono_literals;

struct Setting {
  int Edit;
  int32_t Minimum, Maximum, Default;
};

// The reader's settings in the order in which they are sent.
constexpr Setting kSettings[] = {{151, 1, 10, 3}, {152, 1, 5, 2}, {kRfidPowerEdit, 0, 30, 15}};

// Returns the setting's value. A number out of range is replaced by the default, also in the edit
// field.
int32_t Validated(const SetupWindow& window, const Setting& setting) {
  const int32_t value = window.LeadingNumber(setting.Edit, 9);
  if (value >= setting.Minimum && value <= setting.Maximum) return value;
  window.SetNumber(setting.Edit, setting.Default);
  return setting.Default;
}

void SendRfidSettings(const SetupWindow& window) {
  std::string command = ">RFS,5";
  for (const Setting& setting : kSettings)
    command += ',' + std::to_string(Validated(window, setting));
  window.Send(u"RFID Send", command + '\r');
}

void QueryRfidValue(const SetupWindow& window, std::string_view command, int edit) {
  const auto limits =
      PrinterPortIsUsb(window.Data()) ? ExchangeLimits{1, 500ms, 16} : ExchangeLimits{};
  window.SetNumber(edit,
                   ParseDecimal(ExchangeWithPrinter(window.Data(), PassThrough(command), limits)));
}

void ReadRfidSettings(const SetupWindow& window) {
  const WaitCursor busy(window.Controls());
  QueryRfidValue(window, ">RFI,2\r", kRfidPowerEdit);
  QueryRfidValue(window, ">RFI,3\r", 160);
  QueryRfidValue(window, ">RFI,4\r", 151);
  QueryRfidValue(window, ">RFI,5\r", 152);
}

std::string FromHex(std::string_view digits) {
  const auto value = [](char digit) {
    constexpr std::string_view kDigits = "0123456789ABCDEF";
    return std::min(kDigits.find(base::ToUpper(digit)), kDigits.size());
  };
  std::string bytes;
  for (size_t i = 0; i + 1 < digits.size(); i += 2)
    bytes += static_cast<char>(value(digits[i]) * 16 + value(digits[i + 1]));
  return bytes;
}

void ReadRfidTag(const SetupWindow& window) {
  constexpr size_t kDigits = 24;
  const WaitCursor busy(window.Controls());
  const auto limits = PrinterPortIsUsb(window.Data()) ? ExchangeLimits{1, 500ms, kDigits}
                                                      : ExchangeLimits{999, 15s, kDigits};
  std::string tag =
      ExchangeWithPrinter(window.Data(), PassThrough(">RFR,H,4,12,S\r"), limits).substr(0, kDigits);
  if (window.IsChecked(155)) tag = FromHex(tag);
  SetDlgItemTextA(window.Controls(), 157, tag.substr(0, tag.find('\0')));
}

}  // namespace

void OnRfidReaderCommand(const SetupWindow& window, int control, Notification notification) {
  for (const Setting& setting : kSettings) {
    if (control == setting.Edit && notification == Notification::FocusLost)
      Validated(window, setting);
    if (control == 153) window.SetNumber(setting.Edit, setting.Default);
  }
  if (IsOneOf(control, 153, 158)) SendRfidSettings(window);
  if (control == 127) ReadRfidSettings(window);
  if (control == 128) window.Send(u"RFID Calibration", ">RFCP\r");
  if (control == 154) ReadRfidTag(window);
}

}  // namespace thermui
