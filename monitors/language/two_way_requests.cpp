#include "monitors/language/two_way_requests.h"

#include <algorithm>
#include <cstdio>
#include <optional>
#include <system_error>

#include "base/safe_file.h"
#include "monitors/language/handlers/exchange.h"
#include "platform/files.h"

namespace vlm {
namespace {

using platform::Fail;
using Needs = PortExchange::Needs;

struct PassThroughRequest {
  std::u16string_view Name;
  ReplyMode Mode;
  Needs PortState;
  bool IsFile = false;  // the name is followed by a path instead of data
};
// The names are searched in this order, so longer names must come before their prefixes.
constexpr PassThroughRequest kPassThroughRequests[] = {
    {u"VLMPassThroughExSecurePort", ReplyMode::AllThatComes, Needs::OpenDocumentOrIdlePort},
    {u"VLMPassThroughExSecure", ReplyMode::AllThatComes, Needs::OpenDocument},
    {u"VLMPassThroughExPort", ReplyMode::OneRead, Needs::OpenDocumentOrIdlePort},
    {u"VLMPassThroughEx", ReplyMode::OneRead, Needs::OpenDocument},
    {u"VLMPassThroughPort", ReplyMode::None, Needs::OpenDocumentOrIdlePort},
    {u"VLMPassThrough", ReplyMode::None, Needs::OpenDocument},
    {u"VLMPassFileThroughPort", ReplyMode::None, Needs::OpenDocumentOrIdlePort, true},
    {u"VLMPassFileThrough", ReplyMode::None, Needs::OpenDocument, true},
    {u"VLMSENDFILE", ReplyMode::OneRead, Needs::OpenDocumentOrIdlePort, true},
};

// Values that the driver stores in the printer's data. The spooler returns them, not the printer.
constexpr std::u16string_view kDriverData[] = {
    u"UseVectorFonts",      u"SubstituteLines",     u"NumZeros",
    u"SpoolMode",           u"OptimizeTextOutput",  u"Forms",
    u"ForceDriverSettings", u"EMFDespoolingSetting"};

bool ReplyText(std::string_view text, std::span<char> output, size_t& returned) {
  if (text.size() >= output.size()) return Fail(platform::ERROR_INSUFFICIENT_BUFFER);
  output[text.copy(output.data(), output.size())] = '\0';
  returned = text.size();
  return true;
}

bool AnswerStatus(TPortHandlerClass& handler, TwoWayProtocolCode code, std::span<char> output,
                  size_t& returned) {
  constexpr size_t kSizes[] = {48, 88, 124, 292, sizeof(PrinterStatusRecord)};
  const size_t size = std::min(output.size(), sizeof(PrinterStatusRecord));
  const auto found = std::ranges::find(kSizes, size);
  if (found == std::end(kSizes)) return false;
  PrinterStatusRecord record;
  handler.GetPrinterStatus(record, static_cast<int>(found - kSizes) + 1, code);
  record.Size = static_cast<uint32_t>(size);
  record.SetStatus(record.Status);
  std::copy_n(reinterpret_cast<const char*>(&record), size, output.data());
  returned = size;
  return true;
}

bool AnswerPassThrough(const PassThroughRequest& request, std::u16string_view rest,
                       TPortHandlerClass& handler, Port& port, std::span<char> output,
                       size_t& returned) {
  std::string bytes(rest.begin(), rest.end());
  if (request.IsFile) {
    try {
      bytes = base::ReadWholeFile(platform::NativePath(rest));
    } catch (const std::system_error& failure) {
      return Fail(platform::ErrorOf(failure));
    }
  }
  return PassThrough(handler, port, request.PortState, bytes, request.Mode, output, returned);
}

// Executes a command that is no status request. Returns nullopt for unknown names.
std::optional<bool> AnswerCommand(std::u16string_view name, TPortHandlerClass& handler, Port& port,
                                  std::span<char> output, size_t& returned) {
  for (const PassThroughRequest& request : kPassThroughRequests)
    if (name.starts_with(request.Name))
      return AnswerPassThrough(request, name.substr(request.Name.size()), handler, port, output,
                               returned);
  if (name == u"VLMOpenDoc") {
    constexpr std::string_view kOpened = "VLMOpenOk";
    // Without room for the answer, the program would not learn that the document is open, and never
    // close it.
    if (output.size() <= kOpened.size()) return Fail(platform::ERROR_INSUFFICIENT_BUFFER);
    return OpenExchangeDocument(port) && ReplyText(kOpened, output, returned);
  }
  if (name == u"VLMInternalStatus")
    return ReplyText(std::to_string(ExchangeStateNumber(port.ExchangeState)), output, returned);
  if (name == u"VLMReadData" || name == u"VLMReadDataEx") {
    const PortExchange exchange(port, Needs::OpenDocument);
    if (!exchange) return true;  // without an open document there is nothing to read
    const bool isRead = name == u"VLMReadData" ? handler.ReadFromPrinter(output, returned)
                                               : handler.ReadReply(output, returned);
    return isRead || Fail(platform::ERROR_READ_FAULT);
  }
  if (name == u"VLMCloseDoc") return CloseExchangeDocument(port);
  if (name == u"VLMCheck") return true;  // tells a program that this monitor is present
  return std::nullopt;
}

}  // namespace

bool AnswerRequest(MonitorPortRecord& record, std::u16string_view name, std::span<char> output,
                   size_t& returned) {
  returned = 0;
  const auto begins = [&](std::u16string_view start) { return name.starts_with(start); };
  if (std::ranges::any_of(kDriverData, begins)) return Fail(platform::ERROR_INVALID_PARAMETER);
  const TwoWayProtocolCode code = ProtocolCodeFromValueName(name);
  TPortHandlerClass* const handler =
      record.FindOrCreateHandler(code, MonitorPortRecord::Purpose::Request);
  if (!handler) return Fail(platform::ERROR_BUSY);

  platform::SetLastError(platform::ERROR_SUCCESS);
  const std::optional<bool> brandAnswer = handler->GetBrandValue(name, output, returned);
  if (brandAnswer == true) return true;
  const bool onlySends =
      begins(u"VLMPassThrough") || begins(u"VLMPassFileThrough") || begins(u"VLMSENDFILE");
  if (output.empty() && !onlySends) return Fail(platform::ERROR_INVALID_PARAMETER);
  if (begins(u"VLMGetStatus")) return AnswerStatus(*handler, code, output, returned);

  const std::optional<bool> answer =
      AnswerCommand(name, *handler, record.GetPort(), output, returned);
  if (answer == true) return true;
  if (!answer && !brandAnswer) return Fail(platform::ERROR_INVALID_PARAMETER);
  constexpr size_t kLeastForFailure = 23;
  if (output.size() < kLeastForFailure) return Fail(platform::ERROR_INSUFFICIENT_BUFFER);
  char text[32];
  std::snprintf(text, sizeof text, "VLMFailed%012u", platform::GetLastError());
  return ReplyText(text, output, returned);
}

}  // namespace vlm
