#include "driver/ui/exchange/printer_readouts.h"

#include <thread>

#include "driver/modeldb/text/numbers.h"
#include "driver/ui/frame/controls.h"

namespace thermui {
namespace {

using namespace std::chrono_literals;

constexpr std::string_view kFirstSensor = "Shaft encoder : ";
constexpr std::string_view kLastSensor = "Orientation : ";
constexpr int kAttempts = 6;

// The digit behind a label of the report; -1 when the report lacks the label.
int32_t DigitAfter(std::string_view report, std::string_view label) {
  const size_t start = report.find(label);
  if (start == std::string_view::npos || start + label.size() == report.size()) return -1;
  return report[start + label.size()] - '0';
}

std::string ReadSensorStatusReply(platform::Handle printer) {
  constexpr size_t kLongest = 1023;
  const ExchangeDocument document(printer);
  document.Send(PassThrough("\x0E"));
  std::string report;
  for (int i = 0; i < kAttempts && report.size() < kLongest && DigitAfter(report, kLastSensor) < 0;
       ++i) {
    const std::string reply = document.Read();
    // Reading from a network port does not wait, so without a pause all six attempts would end
    // before the printer answers.
    if (reply.empty()) std::this_thread::sleep_for(200ms);
    report.append(reply, 0, kLongest - report.size());
  }
  return report;
}

}  // namespace

bool ReadSensorStatus(PageData& data) {
  const std::string report = ReadSensorStatusReply(data.Printer);
  if (report.find(kFirstSensor) == std::string::npos) return false;
  data.SetParam("Switch2"_param, DigitAfter(report, kFirstSensor));
  data.SetParam("SensorType"_param, DigitAfter(report, "Photocell : "));
  data.SetParam("PrintMode"_param, DigitAfter(report, "Direction : "));
  data.SetParam("Switch5"_param, DigitAfter(report, kLastSensor));
  return true;
}

std::optional<std::string> ParseRegisterAnswer(std::string_view answer) {
  constexpr size_t kHead = 8, kValueStart = 12;
  answer.remove_prefix(std::min(answer.find('~'), answer.size()));
  if (answer.size() < kValueStart || answer.find("\033ZOK") == std::string_view::npos ||
      static_cast<size_t>(ParseDecimal(answer.substr(1, kHead - 1))) + kHead != answer.size())
    return std::nullopt;
  answer.remove_prefix(kValueStart);
  return std::string(answer.substr(0, answer.find('\0')));
}

std::optional<std::string> QueryPassThroughValue(const ExchangeDocument& document,
                                                 std::string_view name) {
  for (int attempt = 0; attempt < kAttempts; ++attempt) {
    if (attempt > 0) std::this_thread::sleep_for(50ms);
    document.Send(PassThrough("\033") += name);
    std::this_thread::sleep_for(100ms);
    if (auto value = ParseRegisterAnswer(document.Read(500))) return value;
  }
  return std::nullopt;
}

void ShowPassThroughValue(Window& window, const ExchangeDocument& document, std::string_view name,
                          int control) {
  const std::optional<std::string> value = QueryPassThroughValue(document, name);
  window.Enable(control, value.has_value());
  if (!value) return;
  if (window.ItemCount(control) > 0)
    window.Select(control, ParseDecimal(*value));
  else
    SetDlgItemTextA(window, control, *value);
}

}  // namespace thermui
