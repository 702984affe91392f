// What the handlers of other makers' printers share: the way to ask a printer, and the answers for
// one that cannot be asked.
#pragma once

#include <climits>
#include <functional>
#include "monitors/language/brands/query_log.h"
#include "monitors/language/brands/reply_text.h"
#include "monitors/language/handlers/port_handler.h"

namespace vlm {

// A command and the passes in which its reply is read. A pass sends, pauses and reads.
struct Query {
  std::string_view Command;    // may be empty, for what a printer says unasked
  bool SendsEachPass = false;  // else only until the command has gone out
  bool Collects = true;        // else each read replaces the one before
  int Passes = INT_MAX;
  uint32_t TimeLimit = 5000;
  size_t Capacity = 4096;
  // Milliseconds before the read. Passes count from 1; `wasSilent` is about the read before.
  std::function<uint32_t(int pass, bool wasSilent)> Pause = [](int, bool) { return 200; };
  // Asked after each read that succeeded.
  std::function<bool(std::string_view reply)> IsComplete = [](std::string_view reply) {
    return !reply.empty();
  };
};

// For a query that reads at once, and pauses only between its reads.
inline auto PauseBetweenReads(uint32_t milliseconds) {
  return [milliseconds](int pass, bool) { return pass > 1 ? milliseconds : 0; };
}

class BrandHandler : public TPortHandlerClass {
 public:
  using TPortHandlerClass::TPortHandlerClass;

 protected:
  bool IsPortSupported(TwoWayProtocolCode) const override { return IsKnownPortName(FPort.Name); }
  bool IsComUsbOrLanPort() const;
  // By default a brand has no status.
  bool GetStatusFromPrinter(int32_t&, PrinterStatusRecord&, TwoWayProtocolCode, int) override {
    return false;
  }
  void GetSmallStatusFromPrinter(PrinterStatusRecord&, TwoWayProtocolCode, HandlerActivity&, int,
                                 bool&) override {}

  // The reply, which is incomplete when a limit was reached. Nothing, with ERROR_READ_FAULT, when
  // none came or the job was stopped.
  std::optional<std::string> Ask(const Query& query);
  std::optional<std::string> Ask(const Query& query, QueryLog& log);
  // The same, with the usual lines in the log.
  std::optional<std::string> StatusRequest(const Query& query);
  // Whether the last read of the last query found the connection closed.
  bool IsConnectionLost() const { return FIsConnectionLost; }
  void BreakJobForLostConnection() { BreakJob(u"The connection to the printer was lost."); }

  bool SendCommand(std::string_view command);
  // Up to five tries.
  bool SendPersistently(std::string_view command);
  // One read, to get rid of the answers to earlier commands.
  size_t DiscardInput(size_t most);

  // True, with the status that says so, when the port cannot carry a status exchange.
  bool RefusesPort(int32_t& status, PrinterStatusRecord& record,
                   TwoWayProtocolCode code = -1) const;
  // These set the status and answer false; the second leaves ERROR_READ_FAULT.
  static bool NoStatus(int32_t& status);
  static bool NoReply(int32_t& status);

  static bool IsReportOrJobEnd(int event) {
    return event == ReportRequest || event == kJobEndEvent;
  }
  // Makes the job wait unless `goesOn`, but only if its header asks to wait for the printer.
  void Gate(bool goesOn, bool& more) const;
  // Tells status requests and the status program of a status that was learned between markers.
  void ShowStatus(int32_t status);
  uint32_t Since(uint32_t tick) const { return System().GetTickCount() - tick; }

 private:
  bool ReadInto(std::string& reply, size_t capacity);
  std::string ReadOnceMore(const Query& query);

  bool FIsConnectionLost = false;
};

}  // namespace vlm
