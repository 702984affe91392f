// Sends requests to the printer and reads its replies. A request is passed as the name of a printer
// data value, which the spooler forwards to the language monitor. Every call blocks its thread,
// some for seconds.
#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

#include "driver/ui/frame/page_data.h"

namespace thermui {

inline constexpr size_t kReplySize = 2048;

// Sends one request and returns the reply, or nullopt when the call fails. Each byte of `name`
// becomes one UTF-16 character.
std::optional<std::string> AskMonitor(platform::Handle printer, std::string_view name,
                                      size_t size = kReplySize);
bool IsFailure(std::string_view reply);

// Wraps bytes into the request that sends them to the printer unchanged.
std::string PassThrough(std::string_view command);

// Keeps the printer's port open for a series of requests, as long as the object exists.
class ExchangeDocument {
 public:
  explicit ExchangeDocument(platform::Handle printer);
  ExchangeDocument(const ExchangeDocument&) = delete;
  ExchangeDocument& operator=(const ExchangeDocument&) = delete;
  ~ExchangeDocument();

  // The language monitor's reply to the opening of the port.
  const std::optional<std::string>& Greeting() const { return FGreeting; }
  void Send(std::string_view request) const { AskMonitor(FPrinter, request); }
  // Reads the data that the printer has sent. Returns an empty string if there is none, or if
  // reading fails.
  std::string Read(size_t size = kReplySize) const;

 private:
  platform::Handle FPrinter;
  std::optional<std::string> FGreeting;
};

bool PrinterPortIsUsb(const PageData& data);

// Asks for a value and returns the last `expected` bytes of the reply; nullopt when the reply is
// shorter.
std::optional<std::string> QueryMonitorValue(const PageData& data, std::string_view name,
                                             size_t size, size_t expected);

struct ExchangeLimits {
  int Tries = 8;
  std::chrono::milliseconds Time{5000};
  // Once this many bytes have been received, the first empty read ends the exchange.
  std::optional<size_t> MinimumBytes = {};
};

// Sends a request and returns the printer's reply, at most 1024 bytes.
std::string ExchangeWithPrinter(const PageData& data, std::string_view request,
                                const ExchangeLimits& limits = {});
// Sends a request through a port that the caller has opened, and returns the reply.
std::string ExchangeWithPrinter(const PageData& data, const ExchangeDocument& document,
                                std::string_view request, const ExchangeLimits& limits);

}  // namespace thermui
