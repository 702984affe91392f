// What the handlers of other makers' printers share: a way to ask a printer, and the default
// answers for a printer that cannot be asked.
#pragma once

#include <climits>
#include <functional>
#include "monitors/language/brands/query_log.h"
#include "monitors/language/brands/reply_text.h"
#include "monitors/language/handlers/port_handler.h"

namespace vlm {

// A command and the passes in which its reply is read. A pass sends, pauses and reads.
struct Query {
  std::string_view Command;    // empty: only reads what the printer sends unasked
  bool SendsEachPass = false;  // false: sends only until the command has gone out
  bool Collects = true;        // false: each read replaces the one before
  int Passes = INT_MAX;
  uint32_t TimeLimit = 5000;
  size_t Capacity = 4096;
  // The pause in milliseconds before the read. `pass` counts from 1; `wasSilent` tells that the
  // read before brought nothing.
  std::function<uint32_t(int pass, bool wasSilent)> Pause = [](int, bool) { return 200; };
  // Called after each read that succeeded. True ends the query.
  std::function<bool(std::string_view reply)> IsComplete = [](std::string_view reply) {
    return !reply.empty();
  };
};

// A value for Query::Pause: the first read comes at once, each later one after a pause.
inline auto PauseBetweenReads(uint32_t milliseconds) {
  return [milliseconds](int pass, bool) { return pass > 1 ? milliseconds : 0; };
}

class BrandHandler : public TPortHandlerClass {
 public:
  using TPortHandlerClass::TPortHandlerClass;

 protected:
  bool IsPortSupported(TwoWayProtocolCode) const override { return IsKnownPortName(FPort.Name); }
  bool IsComUsbOrLanPort() const;
  // By default a brand's printers have no status.
  bool GetStatusFromPrinter(int32_t&, PrinterStatusRecord&, TwoWayProtocolCode, int) override {
    return false;
  }
  void GetSmallStatusFromPrinter(PrinterStatusRecord&, TwoWayProtocolCode, HandlerActivity&, int,
                                 bool&) override {}

  // Sends the query and answers the reply, which is incomplete when a limit was reached. Nothing,
  // with ERROR_READ_FAULT, when no reply came or the job was stopped.
  std::optional<std::string> Ask(const Query& query);
  std::optional<std::string> Ask(const Query& query, QueryLog& log);
  // Does the same as Ask, and writes the usual lines into the log.
  std::optional<std::string> StatusRequest(const Query& query);
  // Whether the last read of the last query found the connection closed.
  bool IsConnectionLost() const { return FIsConnectionLost; }
  void BreakJobForLostConnection() { BreakJob(u"The connection to the printer was lost."); }

  bool SendCommand(std::string_view command);
  // Sends the command, with up to five tries.
  bool SendPersistently(std::string_view command);
  // Reads once, to discard answers to earlier commands. Answers the number of bytes.
  size_t DiscardInput(size_t most);

  // Whether the port cannot carry a status exchange. Then also sets the status to PortNotSupported.
  bool RefusesPort(int32_t& status, PrinterStatusRecord& record,
                   TwoWayProtocolCode code = -1) const;
  // Sets the status to NoAnswer and answers false.
  static bool NoStatus(int32_t& status);
  // Sets the status to NoAnswer and the last error to ERROR_READ_FAULT, and answers false.
  static bool NoReply(int32_t& status);

  static bool IsReportOrJobEnd(int event) {
    return event == ReportRequest || event == kJobEndEvent;
  }
  // Makes the job wait unless `goesOn`, but only if its header asks to wait for the printer.
  void Gate(bool goesOn, bool& more) const;
  // Makes a status that was learned between markers known to status requests and the status
  // program.
  void ShowStatus(int32_t status);
  uint32_t Since(uint32_t tick) const { return System().GetTickCount() - tick; }

 private:
  bool ReadInto(std::string& reply, size_t capacity);
  std::string ReadOnceMore(const Query& query);

  bool FIsConnectionLost = false;
};

}  // namespace vlm
