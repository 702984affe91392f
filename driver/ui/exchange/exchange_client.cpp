#include "driver/ui/exchange/exchange_client.h"

#include <thread>

#include "platform/printer_handle.h"

namespace thermui {
namespace {

using namespace std::chrono_literals;

constexpr size_t kLongestAnswer = 1024;

}  // namespace

std::optional<std::string> AskMonitor(platform::Handle printer, std::string_view name,
                                      size_t size) {
  std::u16string wide;
  for (const unsigned char byte : name) wide += byte;
  std::string reply(size, '\0');
  uint32_t length = 0;
  if (platform::GetPrinterDataW(printer, wide.c_str(), nullptr, reply.data(),
                                static_cast<uint32_t>(size), &length) != platform::ERROR_SUCCESS)
    return std::nullopt;
  reply.resize(std::min<size_t>(length, size));
  return reply;
}

bool IsFailure(std::string_view reply) {
  return reply.starts_with("VLMFailed");
}

std::string PassThrough(std::string_view command) {
  return std::string("VLMPassThrough") += command;
}

ExchangeDocument::ExchangeDocument(platform::Handle printer)
    : FPrinter(printer), FGreeting(AskMonitor(printer, "VLMOpenDoc")) {}

ExchangeDocument::~ExchangeDocument() {
  AskMonitor(FPrinter, "VLMCloseDoc");
}

std::string ExchangeDocument::Read(size_t size) const {
  std::string reply = AskMonitor(FPrinter, "VLMReadData", size).value_or("");
  if (IsFailure(reply)) reply.clear();
  return reply;
}

bool PrinterPortIsUsb(const PageData& data) {
  const std::optional<PrinterInfo2> printer = GetPrinterInfo2(data.Printer);
  return printer && printer->PortName.starts_with(u"USB");
}

std::optional<std::string> QueryMonitorValue(const PageData& data, std::string_view name,
                                             size_t size, size_t expected) {
  const platform::PrinterHandleGuard printer(data.PrinterName.c_str());
  const auto reply = printer ? AskMonitor(printer.Get(), name, size) : std::nullopt;
  if (!reply || IsFailure(*reply) || reply->size() < expected) return std::nullopt;
  return reply->substr(reply->size() - expected);
}

std::string ExchangeWithPrinter(const PageData& data, std::string_view request,
                                const ExchangeLimits& limits) {
  const ExchangeDocument document(data.Printer);
  return ExchangeWithPrinter(data, document, request, limits);
}

std::string ExchangeWithPrinter(const PageData& data, const ExchangeDocument& document,
                                std::string_view request, const ExchangeLimits& limits) {
  const auto end = std::chrono::steady_clock::now() + limits.Time;
  const bool isUsb = PrinterPortIsUsb(data);
  if (!isUsb) document.Read();  // discard what the printer has sent before
  document.Send(request);
  std::string answer;
  // Reads the printer at least once, however long the sending took.
  for (int cycle = 0;
       cycle == 0 || (cycle < limits.Tries && std::chrono::steady_clock::now() < end); ++cycle) {
    if (isUsb) std::this_thread::sleep_for(1s);
    const std::string reply = document.Read();
    if (reply.empty() && limits.MinimumBytes && answer.size() >= *limits.MinimumBytes) break;
    answer.append(reply, 0, kLongestAnswer - answer.size());
    std::this_thread::sleep_for(200ms);
  }
  return answer;
}

}  // namespace thermui
