// A port as this program has it open: through the language monitor of a driver, or directly. It
// lives as long as the spooler runs, since a language monitor keeps the state of its talk with the
// printer.
//
// Between the language monitor and the port monitor stands a gate. It lets only one program at a
// time open a document on the port, and records which bytes of a job the port monitor took, as a
// language monitor may report something else.
#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <string>

#include "platform/internal/monitors/monitor.h"

namespace platform {

class PortConnection {
 public:
  // Returns null, with the last error set, when a monitor refuses. `language` may be null.
  static std::shared_ptr<PortConnection> Open(std::u16string port, std::u16string printer,
                                              std::shared_ptr<Monitor> portMonitor,
                                              std::shared_ptr<Monitor> language);
  PortConnection(const PortConnection&) = delete;
  PortConnection& operator=(const PortConnection&) = delete;
  ~PortConnection();

  // The printer for which the port was opened. A language monitor knows the port by its name.
  const std::u16string& Printer() const { return FPrinter; }
  const std::u16string& PortName() const { return FPort; }

  // The functions to call with Port().
  const MONITOR2& Top() const { return FLanguage ? FLanguage->Table() : FGateTable; }
  Handle Port() const { return FTop; }

  // Call this before the job's document is started.
  void BeginJob(uint32_t jobId);
  // What the port monitor has done with the job that BeginJob named.
  struct Delivery {
    uint32_t JobId = 0;
    // Number of bytes that the monitor has accepted, including status requests.
    uint64_t Taken = 0;
    bool HasBegun = false;    // the port has taken bytes of the job itself, not only requests
    bool WasOffered = false;  // the port has returned from a write of the job itself
    bool Broken = false;      // bytes were lost, or the port monitor could not end the job well
    bool GivenUp = false;     // nothing more of the job may be sent
    uint32_t Error = 0;       // result code of the port monitor if it has failed
    std::string Refusal;      // reason for which a language monitor has cancelled the job
  };
  Delivery LastDelivery() const;
  // From now on, no data of the job is sent to the port, including data that a monitor has
  // buffered.
  void GiveUp(uint32_t jobId);
  // Cancels the job and marks it as broken for this reason.
  void Refuse(uint32_t jobId, std::string reason);
  // Forgets that the connection broke, unless the job was given up before.
  void Confirm(uint32_t jobId);
  // Call this when the job's outcome is stored.
  void EndJob() { BeginJob(0); }

 private:
  friend struct PortGate;
  PortConnection(std::u16string port, std::u16string printer, std::shared_ptr<Monitor> portMonitor,
                 std::shared_ptr<Monitor> language);

  std::u16string FPort;
  std::u16string FPrinter;
  std::shared_ptr<Monitor> FPortMonitor;
  std::shared_ptr<Monitor> FLanguage;
  MONITOR2 FGateTable;
  Handle FTop = nullptr;

  mutable std::mutex FLock;
  Delivery FDelivery;
};

}  // namespace platform
