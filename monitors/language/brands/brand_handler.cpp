#include "monitors/language/brands/brand_handler.h"

#include "base/one_of.h"

namespace vlm {

bool BrandHandler::IsComUsbOrLanPort() const {
  return base::IsOneOf(PortKindFromName(FPort.Name), PortKind::Serial, PortKind::Usb,
                       PortKind::Lan);
}

std::optional<std::string> BrandHandler::Ask(const Query& query) {
  const LogScope log(FLog, "StatusRequest");
  FLog.LogText("StatusRequest begin");
  FIsConnectionLost = false;
  const uint32_t start = System().GetTickCount();
  std::string reply;
  bool isSent = query.Command.empty(), isRead = false, wasSilent = false;
  for (int pass = 1; pass <= query.Passes && Since(start) < query.TimeLimit; ++pass) {
    if (!query.Collects) reply.clear();
    if (reply.size() >= query.Capacity) break;
    if (!isSent || query.SendsEachPass) {
      isSent = SendCommand(query.Command);
      if (isSent) FLog.LogText("Command Sent To Printer");
    }
    const size_t before = reply.size();
    if (!Pause(query.Pause(pass, wasSilent))) {
      platform::SetLastError(platform::ERROR_READ_FAULT);
      return std::nullopt;
    }
    isRead = isSent && ReadInto(reply, query.Capacity);
    if (isRead && query.IsComplete(reply)) return reply;
    wasSilent = reply.size() == before;
  }
  if (isRead && reply.empty()) {
    FLog.LogText("Second Read From Printer");
    reply.resize(query.Capacity);
    size_t read = 0;
    if (!ReadReply(reply, read)) FLog.LogText("Second Read From Printer failed");
    reply.resize(read);
    if (read > 0) query.IsComplete(reply);  // some callers take the reply apart in there
  }
  if (!reply.empty()) return reply;
  FLog.LogText("Read From Printer Failed");
  platform::SetLastError(platform::ERROR_READ_FAULT);
  return std::nullopt;
}

bool BrandHandler::ReadInto(std::string& reply, size_t capacity) {
  const size_t size = reply.size();
  reply.resize(capacity);
  size_t read = 0;
  const bool success = ReadFromPrinter(std::span(reply).subspan(size), read);
  FIsConnectionLost = !success && platform::GetLastError() == platform::ERROR_READ_FAULT;
  reply.resize(size + read);
  FLog.LogBool("Read status response from port", success);
  if (read > 0) FLog.LogString("Read Data", UpToZero(reply));
  return success;
}

bool BrandHandler::SendCommand(std::string_view command) {
  size_t written = 0;
  return TPortHandlerClass::SendToPrinter(command, written);
}

bool BrandHandler::SendPersistently(std::string_view command) {
  constexpr int kTries = 5;
  constexpr uint32_t kPause = 200;
  for (int i = 0; i < kTries; ++i) {
    size_t written = 0;
    if (TPortHandlerClass::SendToPrinter(command, written)) return true;
    command.remove_prefix(written);
    if (!Pause(kPause)) break;
  }
  return platform::Fail(platform::ERROR_WRITE_FAULT);
}

size_t BrandHandler::DiscardInput(size_t most) {
  std::string discarded;
  ReadInto(discarded, most);
  return discarded.size();
}

bool BrandHandler::RefusesPort(int32_t& status, PrinterStatusRecord& record,
                               TwoWayProtocolCode code) const {
  if (IsPortSupported(code)) return false;
  record.StatusWords[0] = status = PortNotSupported;
  return true;
}

bool BrandHandler::NoStatus(int32_t& status) {
  status = NoAnswer;
  return false;
}

bool BrandHandler::NoReply(int32_t& status) {
  status = NoAnswer;
  return platform::Fail(platform::ERROR_READ_FAULT);
}

void BrandHandler::Gate(bool goesOn, bool& more) const {
  if (FStatusGating != 0) more = goesOn;
}

void BrandHandler::ShowStatus(int32_t status) {
  PrinterStatusRecord record = NewStatusRecord();
  record.SetStatus(status);
  record.IsPublished = 1;
  SetCachedStatus(record);
  Publish(record);
}

}  // namespace vlm
