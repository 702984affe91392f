// A port as this program has it open: through the language monitor of a driver, or directly. It
// lives as long as the spooler runs, since a language monitor keeps the state of its talk with the
// printer.
//
// Between the monitors stands a gate. It lets only one program at a time open a document on the
// port, and it knows what became of a job's bytes, whatever a language monitor makes of it.
#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <string>

#include "platform/internal/monitors/monitor.h"

namespace platform {

class PortConnection {
 public:
  // `language` may be null. Null, with the last error set, when a monitor refuses.
  static std::shared_ptr<PortConnection> Open(std::u16string port, std::u16string printer,
                                              std::shared_ptr<Monitor> portMonitor,
                                              std::shared_ptr<Monitor> language);
  PortConnection(const PortConnection&) = delete;
  PortConnection& operator=(const PortConnection&) = delete;
  ~PortConnection();

  // The printer for which it was opened, and by whose name a language monitor knows the port.
  const std::u16string& Printer() const { return FPrinter; }
  const std::u16string& PortName() const { return FPort; }

  // The functions to call with Port().
  const MONITOR2& Top() const { return FLanguage ? FLanguage->Table() : FGateTable; }
  Handle Port() const { return FTop; }

  // To be called before the job's document is started.
  void BeginJob(uint32_t jobId);
  // What the port monitor did with that job.
  struct Delivery {
    uint32_t JobId = 0;
    uint64_t Taken = 0;     // bytes, those that only asked for the status included
    bool HasBegun = false;  // bytes of its own were offered to the printer
    bool Broken = false;    // bytes were lost, or the port monitor could not end the job well
    bool GivenUp = false;   // nothing more is to go out
    uint32_t Error = 0;     // of the port monitor, when it broke
    std::string Refusal;    // why a language monitor broke it
  };
  Delivery LastDelivery() const;
  // From now on nothing of the job reaches the port, not even what a monitor still holds.
  void GiveUp(uint32_t jobId);
  // The same, and the job counts as broken.
  void Refuse(uint32_t jobId, std::string reason);
  // To be called when it is settled what became of the job.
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
