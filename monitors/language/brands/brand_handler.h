// The common base class for printers of other makers. It sends queries to a printer, and has
// default answers for printers that do not support them.
#pragma once

#include <climits>
#include <functional>
#include "monitors/language/brands/query_log.h"
#include "monitors/language/brands/reply_text.h"
#include "monitors/language/handlers/port_handler.h"

namespace vlm {

// A command and the passes in which its reply is read. A pass sends, pauses and reads.
struct Query {
  std::string_view Command;    // empty if the printer sends the data without being asked
  bool SendsEachPass = false;  // false: sends only until the command has gone out
  bool Collects = true;        // if false, each read replaces the data of the previous one
  int Passes = INT_MAX;
  uint32_t TimeLimit = 5000;
  size_t Capacity = 4096;
  // Returns the pause before a read in milliseconds. `pass` counts from 1, and `wasSilent` is true
  // if the previous read has returned no data.
  std::function<uint32_t(int pass, bool wasSilent)> Pause = [](int, bool) { return 200; };
  // Called after each read that succeeded. True ends the query.
  std::function<bool(std::string_view reply)> IsComplete = [](std::string_view reply) {
    return !reply.empty();
  };
};

// Creates a value for Query::Pause. There is no pause before the first read.
inline auto PauseBetweenReads(uint32_t milliseconds) {
  return [milliseconds](int pass, bool) { return pass > 1 ? milliseconds : 0; };
}

class BrandHandler : public TPortHandlerClass {
 public:
  using TPortHandlerClass::TPortHandlerClass;

 protected:
  bool IsPortSupported(TwoWayProtocolCode) const override { return IsKnownPortName(FPort.Name); }
  bool IsComUsbOrLanPort() const;
  // By default, the printers of a brand do not report a status.
  bool GetStatusFromPrinter(int32_t&, PrinterStatusRecord&, TwoWayProtocolCode, int) override {
    return false;
  }
  void GetSmallStatusFromPrinter(PrinterStatusRecord&, TwoWayProtocolCode, HandlerActivity&, int,
                                 bool&) override {}

  // Sends the query and returns the reply, which is incomplete if a limit was reached. If there is
  // no reply or the job was stopped, returns nullopt and sets ERROR_READ_FAULT.
  std::optional<std::string> Ask(const Query& query);
  std::optional<std::string> Ask(const Query& query, QueryLog& log);
  // Like Ask, but also writes the query and the reply to the log.
  std::optional<std::string> StatusRequest(const Query& query);
  // Returns whether the connection was already closed in the last read of the last query.
  bool IsConnectionLost() const { return FIsConnectionLost; }
  void BreakJobForLostConnection() { BreakJob(u"The connection to the printer was lost."); }

  bool SendCommand(std::string_view command);
  // Sends the command, with up to five tries.
  bool SendPersistently(std::string_view command);
  // Reads once to discard answers to previous commands. Returns the number of bytes.
  size_t DiscardInput(size_t most);

  // Returns whether the port cannot transfer a status. In that case, also sets the status to
  // PortNotSupported.
  bool RefusesPort(int32_t& status, PrinterStatusRecord& record,
                   TwoWayProtocolCode code = -1) const;
  // Sets the status to NoAnswer and returns false.
  static bool NoStatus(int32_t& status);
  // Sets the status to NoAnswer and the last error to ERROR_READ_FAULT, and returns false.
  static bool NoReply(int32_t& status);

  static bool IsReportOrJobEnd(int event) {
    return event == ReportRequest || event == kJobEndEvent;
  }
  // Makes the job wait unless `goesOn` is true. This only applies to jobs whose header requires
  // waiting for the printer.
  void Gate(bool goesOn, bool& more) const;
  // Passes a status that the printer has reported during a job to status requests and to the status
  // program.
  void ShowStatus(int32_t status);
  uint32_t Since(uint32_t tick) const { return System().GetTickCount() - tick; }

 private:
  bool ReadInto(std::string& reply, size_t capacity);
  std::string ReadOnceMore(const Query& query);

  bool FIsConnectionLost = false;
};

}  // namespace vlm
