// The object behind a port handle. It contains the port and the handlers that have been used on it.
// They exist until the port is closed, because they store the printer's last reports.
#pragma once

#include <memory>
#include <vector>

#include "monitors/language/handlers/port_handler.h"
#include "monitors/language/port/port.h"

namespace vlm {

class MonitorPortRecord {
 public:
  MonitorPortRecord(std::unique_ptr<CSystem> system, std::u16string portName,
                    std::u16string printerName);
  MonitorPortRecord(const MonitorPortRecord&) = delete;
  MonitorPortRecord& operator=(const MonitorPortRecord&) = delete;
  ~MonitorPortRecord();

  // The record behind a handle. Null when the handle is not one of this monitor's.
  static MonitorPortRecord* Of(platform::Handle handle);

  Port& GetPort() { return FPort; }

  enum class Purpose { Job, Request };
  // Returns the handler for a job or a request. Null when the port has too many handlers already.
  TPortHandlerClass* FindOrCreateHandler(TwoWayProtocolCode code, Purpose purpose);

  // The handler of the running job, or null.
  TPortHandlerClass* CurrentHandler() const { return FCurrent; }
  void SetCurrentHandler(TPortHandlerClass* handler) { FCurrent = handler; }

 private:
  struct Slot {
    TwoWayProtocolCode Code;  // protocol for which the handler was created
    std::unique_ptr<TPortHandlerClass> Handler;
  };

  uint32_t FMagic;  // must be the first member, because Of checks it
  Port FPort;
  std::vector<Slot> FSlots;
  TPortHandlerClass* FCurrent = nullptr;
};

}  // namespace vlm
