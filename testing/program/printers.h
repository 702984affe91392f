// The printers that the running program prints on.
#pragma once

#include "platform/testing/loopback_printer.h"
#include "testing/program/running_program.h"
#include "testing/test_printer.h"

namespace orv::testing {

// A directly driven one on loopback, installed in the program's list of devices as a user does it.
// No label may be open yet, or the list would be that label's.
class NativePrinter {
 public:
  static constexpr char kName[] = "ORV T104/300";

  explicit NativePrinter(RunningProgram& program);

  // All that it has got so far, without the requests for its status.
  std::vector<std::string> Jobs();

 private:
  platform::testing::LoopbackPrinter FSocket;
};

// One with our driver, to be made before the program starts. This process keeps no spooler, so the
// jobs are the program's alone to send.
class DriverPrinter : public TestPrinter {
 public:
  DriverPrinter();
};

}  // namespace orv::testing
