#include "monitors/tests/label_printer.h"

#include <gtest/gtest.h>

#include "base/little_endian.h"
#include "base/text.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/loading/load_model.h"
#include "platform/spooler.h"

namespace monitors::testing {
namespace {

std::string Marker(char code, const std::string& payload) {
  char length[2];
  base::StoreLe<uint16_t>(length, static_cast<uint16_t>(payload.size()));
  return "\x1b##" + (code + std::string(length, 2)) + payload;
}

}  // namespace

void AddLabelPrinter(const std::u16string& name, const std::u16string& port,
                     const std::u16string& driver, const std::string& model,
                     std::optional<uint16_t> protocol) {
  const auto loaded =
      thermdrv::LoadPrinterModel(nullptr, base::ToUtf16("/drivers/" + model + ".DAT"), nullptr);
  ASSERT_TRUE(loaded) << model;
  thermdrv::DriverDevMode devMode;
  thermdrv::InitDefaultDevMode(devMode, name, loaded.get());
  if (protocol) devMode.Private.ProtocolCode = *protocol;
  thermdrv::StampDevModeChecksum(devMode.Public);
  EXPECT_TRUE(platform::AddPrinterW({.pPrinterName = name.c_str(),
                                     .pPortName = port.c_str(),
                                     .pDriverName = driver.c_str(),
                                     .pDevMode = &devMode.Public}));
}

std::string JobHeaderMarker(const JobHeaderFields& fields) {
  std::string payload(fields.Size, '\0');
  base::StoreLe<uint16_t>(payload.data(), fields.Version);
  fields.JobText.copy(&payload[2], 63);
  fields.ReportFolder.copy(&payload[68], 259);
  fields.Protocol.copy(&payload[588], 8);
  if (!fields.LogFolder.empty())
    std::memcpy(&payload[672], fields.LogFolder.data(), 2 * fields.LogFolder.size());
  return Marker('\x01', payload);
}

std::string LabelMarker(int32_t jobNumber, int32_t labels) {
  std::string payload(28, '\0');
  base::StoreLe<int32_t>(&payload[0], jobNumber);
  base::StoreLe<int32_t>(&payload[4], labels);
  return Marker('\x03', payload);
}

}  // namespace monitors::testing
