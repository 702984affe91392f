// Questions to the printer. They travel as names of printer data, which the spooler hands to the
// language monitor. Every call blocks its thread, some for seconds.
#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

#include "driver/ui/frame/page_data.h"

namespace thermui {

inline constexpr size_t kReplySize = 2048;

// One request. Each byte of the name becomes one character. Nothing when the call fails.
std::optional<std::string> AskMonitor(platform::Handle printer, std::string_view name,
                                      size_t size = kReplySize);
bool IsFailure(std::string_view reply);

// The request that sends these bytes to the printer.
std::string PassThrough(std::string_view command);

// Holds the printer's port for requests that send and read.
class ExchangeDocument {
 public:
  explicit ExchangeDocument(platform::Handle printer);
  ExchangeDocument(const ExchangeDocument&) = delete;
  ExchangeDocument& operator=(const ExchangeDocument&) = delete;
  ~ExchangeDocument();

  // What the monitor answered to the opening.
  const std::optional<std::string>& Greeting() const { return FGreeting; }
  void Send(std::string_view request) const { AskMonitor(FPrinter, request); }
  // Empty when nothing came, and after a failure.
  std::string Read(size_t size = kReplySize) const;

 private:
  platform::Handle FPrinter;
  std::optional<std::string> FGreeting;
};

bool PrinterPortIsUsb(const PageData& data);

// The last `expected` bytes of the answer; nothing when there are fewer.
std::optional<std::string> QueryMonitorValue(const PageData& data, std::string_view name,
                                             size_t size, size_t expected);

struct ExchangeLimits {
  int Tries = 8;
  std::chrono::milliseconds Time{5000};
  // Once so many bytes have come, the first read that brings nothing is the last.
  std::optional<size_t> MinimumBytes = {};
};

// What the printer answered, at most 1024 bytes.
std::string ExchangeWithPrinter(const PageData& data, std::string_view request,
                                const ExchangeLimits& limits = {});
// The same within a document that the caller has opened.
std::string ExchangeWithPrinter(const PageData& data, const ExchangeDocument& document,
                                std::string_view request, const ExchangeLimits& limits);

}  // namespace thermui
