// A network printer of a built-in model, installed with the real driver and both monitors.
#pragma once

#include <QByteArray>
#include <QString>
#include <string>
#include <utility>
#include <vector>

#include "driver/modeldb/devmode/driver_devmode.h"
#include "platform/testing/loopback_printer.h"
#include "testing/printed_label.h"

namespace orv::testing {

// Job settings of the driver by their number, such as {"PageWidth"_param, 500}.
using PrinterSettings = std::vector<std::pair<int, int32_t>>;

// Only one object may exist at a time, and it needs a base::testing::TemporaryRoot that outlives
// it. The destructor stops the spooler. The functions throw std::runtime_error.
class TestPrinter {
 public:
  // `model` is a name such as "ORVT104300". `dataFile` is INI text that overrides the model's.
  explicit TestPrinter(const std::string& model, const PrinterSettings& defaults = {},
                       const std::string& dataFile = {});
  ~TestPrinter();

  QString Name() const { return QString::fromStdU16String(FName); }
  // Returns the printer's default settings with these changes.
  QByteArray DevMode(const PrinterSettings& changes = {}) const;

  // Waits for the next job and returns its bytes, without the monitor's status requests.
  std::string TakeJob();
  std::vector<PrintedLabel> TakeLabels() { return DrawJob(TakeJob(), FHeads); }

  platform::testing::LoopbackPrinter& Socket() { return FSocket; }

 private:
  const std::u16string FName;
  platform::testing::LoopbackPrinter FSocket;
  thermdrv::DriverDevMode FDefaults;
  PrintHeads FHeads;
  size_t FJobsTaken = 0;
};

}  // namespace orv::testing
