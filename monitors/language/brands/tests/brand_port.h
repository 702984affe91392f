// Fixture that runs a brand's handler over a scripted port, with a real job in a temporary spooler.
#pragma once

#include <gtest/gtest.h>
#include <optional>
#include "base/testing/temporary_root.h"
#include "monitors/language/brands/tests/printers.h"
#include "monitors/language/port_record.h"
#include "monitors/language/tests/scripted_port.h"

namespace vlm::testing {

// Returns the number of bytes in use on the heap. Always 0 under the address sanitizer, which has
// its own heap.
size_t HeapInUse();

class BrandPort : public ::testing::Test {
 protected:
  BrandPort();
  ~BrandPort() override;

  // Creates a port and a handler, and a job that waits in the queue.
  void Connect(TwoWayProtocolCode code, Printer printer = {},
               const std::u16string& portName = u"LAN1");
  bool Start();
  // Prints the job in two pieces, as the spooler does, and deletes it when it has waited for
  // `FPatience`. Returns true when the job counts as printed.
  bool Print(std::string_view job, size_t cut = 0);

  PrinterStatusRecord AskStatus();
  std::string Request(std::u16string_view name);
  std::string JobText() const;

  const base::testing::TemporaryRoot FRoot;
  ScriptedPort* FPort = nullptr;
  TPortHandlerClass* FHandler = nullptr;
  uint32_t FPatience = 60000;
  std::optional<uint32_t> FDeletionTime;

 private:
  bool LosePatience();

  std::optional<MonitorPortRecord> FRecord;
  std::u16string FPrinterName;
  platform::PrinterHandleGuard FPrinter;
  uint32_t FJob = 0;
};

}  // namespace vlm::testing
