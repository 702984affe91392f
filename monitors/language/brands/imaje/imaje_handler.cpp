#include "monitors/language/brands/imaje/imaje_handler.h"

#include <algorithm>
#include "base/ascii.h"
#include "base/one_of.h"

namespace vlm {
namespace {

constexpr size_t kBits = 8;

// Returns the first eight consecutive digits, or the whole text if there are none.
std::string_view BitsOf(std::string_view text) {
  for (std::string_view rest = text; rest.size() >= kBits; rest.remove_prefix(1))
    if (std::ranges::all_of(rest.substr(0, kBits), base::IsDigit)) return rest.substr(0, kBits);
  return text;
}

}  // namespace

bool TImajePrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                     TwoWayProtocolCode code, int version) {
  if (!base::IsOneOf(code, kCodeImaje, kCodeImaje2x)) return NoStatus(status);
  if (version < 2) return false;
  if (RefusesPort(status, record)) return true;
  return code == kCodeImaje ? GetStatusFromImaje(status) : GetStatusFromImaje2x(status);
}

void TImajePrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                          TwoWayProtocolCode code,
                                                          HandlerActivity& activity, int event,
                                                          bool&) {
  if (IsReportOrJobEnd(event) || !base::IsOneOf(code, kCodeImaje, kCodeImaje2x)) return;
  int32_t status = Ready;
  GetStatusFromPrinter(status, record, code, 2);
  if (base::IsOneOf(status, 11, 12, 15, 129, 131, 132, 133, 135))
    activity = HandlerActivity::PrinterInError;
  record.Status = status;
}

bool TImajePrinterHandlerClass::IsComLanOrLptPort() const {
  return IsKnownPortName(FPort.Name) && PortKindFromName(FPort.Name) != PortKind::Usb;
}

// Requests groups of status bits. The status is the number of the first set bit.
bool TImajePrinterHandlerClass::AskGroups(std::initializer_list<int> groups, int32_t& status) {
  status = Ready;
  for (const int group : groups) {
    const auto bits = SendImajeStatusQuery(group);
    if (!bits || bits->size() < kBits) return NoReply(status);
    if (bits->size() > kBits) return NoStatus(status);
    const size_t first = bits->find('1');  // the highest bit comes first
    if (status == Ready && first != bits->npos)
      status = static_cast<int32_t>(kBits * group + 7 - first);
  }
  return true;
}

std::optional<std::string> TImajePrinterHandlerClass::SendImajeStatusQuery(int group) {
  constexpr int kMostTries = 10;
  constexpr uint32_t kLongest = 5000;
  const std::string command = "!S" + std::to_string(group) + "\r\n";
  const uint32_t start = System().GetTickCount();
  std::optional<std::string> accepted;
  for (int tries = 0; tries < kMostTries && Since(start) < kLongest && Pause(0);) {
    const auto reply = Ask({.Command = command, .Passes = 1, .Capacity = 100});
    const bool isAcknowledgement = reply && reply->starts_with(kAck);
    tries += isAcknowledgement ? 1 : 2;
    if (!reply || isAcknowledgement) continue;
    accepted = BitsOf(UpToZero(*reply));
    if (UpToZero(*reply).size() > kBits) break;
  }
  return accepted;
}

}  // namespace vlm
