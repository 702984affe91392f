#include "monitors/language/brands/brand_handler.h"

#include "base/one_of.h"

namespace vlm {

bool BrandHandler::IsComUsbOrLanPort() const {
  return base::IsOneOf(PortKindFromName(FPort.Name), PortKind::Serial, PortKind::Usb,
                       PortKind::Lan);
}

std::optional<std::string> BrandHandler::Ask(const Query& query) {
  QueryLog noLog;
  return Ask(query, noLog);
}

std::optional<std::string> BrandHandler::Ask(const Query& query, QueryLog& log) {
  FIsConnectionLost = false;
  const uint32_t start = System().GetTickCount();
  std::string reply;
  bool isSent = query.Command.empty(), isRead = false, wasSilent = false;
  for (int pass = 1; pass <= query.Passes && Since(start) < query.TimeLimit; ++pass) {
    if (!query.Collects) reply.clear();
    if (reply.size() >= query.Capacity) break;
    if (!isSent || query.SendsEachPass) {
      log.BeforeSend(Since(start));
      isSent = SendCommand(query.Command);
      log.AfterSend(isSent, Since(start));
    }
    if (!Pause(query.Pause(pass, wasSilent))) {
      platform::SetLastError(platform::ERROR_READ_FAULT);
      return std::nullopt;
    }
    const size_t before = reply.size();
    isRead = isSent && ReadInto(reply, query.Capacity);
    if (isSent) log.AfterRead(isRead, reply, reply.size() - before);
    log.AfterPass(pass, Since(start));
    if (isRead && query.IsComplete(reply)) return reply;
    wasSilent = reply.size() == before;
  }
  if (isRead && reply.empty()) {
    reply = ReadOnceMore(query);
    log.AfterSecondRead(!reply.empty());
  }
  if (!reply.empty()) return reply;
  log.NothingRead();
  platform::SetLastError(platform::ERROR_READ_FAULT);
  return std::nullopt;
}

std::optional<std::string> BrandHandler::StatusRequest(const Query& query) {
  StatusRequestLog log(FLog);
  FLog.LogText("Clearing port");
  return Ask(query, log);
}

bool BrandHandler::ReadInto(std::string& reply, size_t capacity) {
  const size_t size = reply.size();
  reply.resize(capacity);
  size_t read = 0;
  const bool success = ReadFromPrinter(std::span(reply).subspan(size), read);
  FIsConnectionLost = !success && platform::GetLastError() == platform::ERROR_READ_FAULT;
  reply.resize(size + read);
  return success;
}

std::string BrandHandler::ReadOnceMore(const Query& query) {
  std::string reply(query.Capacity, '\0');
  size_t read = 0;
  ReadReply(reply, read);
  reply.resize(read);
  if (read > 0) query.IsComplete(reply);  // some callers parse the reply in this function
  return reply;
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
