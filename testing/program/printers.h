// Printers for tests that run the real program.
#pragma once

#include "platform/testing/loopback_printer.h"
#include "testing/program/running_program.h"
#include "testing/test_printer.h"

namespace orv::testing {

// A directly driven printer on the loopback interface. It is installed like a user does, through
// the program's list of devices. No label may be open then, or the printer would be added only to
// that label's own list.
class NativePrinter {
 public:
  static constexpr char kName[] = "ORV T104/300";

  explicit NativePrinter(RunningProgram& program);

  // Returns all jobs that the printer has received so far, without status requests.
  std::vector<std::string> Jobs();

 private:
  platform::testing::LoopbackPrinter FSocket;
};

// A printer with our driver. Create it before the program starts. This process runs no spooler, so
// all its jobs are sent by the program.
class DriverPrinter : public TestPrinter {
 public:
  DriverPrinter();
};

}  // namespace orv::testing
