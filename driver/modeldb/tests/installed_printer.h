// A printer that a test has installed with the data file of a model, in a spooler of its own.
#pragma once

#include <gtest/gtest.h>

#include <string>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "base/text.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/text/ini_reader.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace thermdrv {

class InstalledPrinter {
 public:
  explicit InstalledPrinter(const std::string& model)
      : FDataFile(base::ToUtf16((FRoot / (model + ".DAT")).string())) {
    EXPECT_TRUE(platform::AddPrinterDriverW(
        {u"Thermal", u"thermdrv64", FDataFile.c_str(), nullptr, nullptr}));
    EXPECT_TRUE(platform::AddPrinterW(
        {.pPrinterName = u"Labels", .pPortName = u"LPT1:", .pDriverName = u"Thermal"}));
    EXPECT_TRUE(platform::OpenPrinterW(u"Labels", &FPrinter));
  }
  ~InstalledPrinter() {
    platform::ClosePrinter(FPrinter);
    platform::StopSpooler();
    FreeIniCache();
  }

  platform::Handle Handle() const { return FPrinter; }

  std::unique_ptr<PrinterModel> LoadModel(const DriverDevMode* devMode = nullptr) const {
    return LoadPrinterModel(FPrinter, FDataFile, devMode ? &devMode->Public : nullptr);
  }

  void KeepDefaults(const DriverDevMode& devMode) const {
    EXPECT_TRUE(platform::SetPrinterW(FPrinter, {.pDevMode = &devMode.Public}));
  }
  DriverDevMode Defaults() const {
    DriverDevMode devMode{};
    EXPECT_EQ(platform::DocumentPropertiesW(FPrinter, u"Labels", nullptr, 0, 0),
              static_cast<int32_t>(kDriverDevModeSize));
    EXPECT_GE(platform::DocumentPropertiesW(FPrinter, u"Labels", &devMode.Public, sizeof devMode,
                                            platform::DM_OUT_BUFFER),
              0);
    return devMode;
  }

  void Restart() {
    platform::ClosePrinter(FPrinter);
    platform::StopSpooler();
    FreeIniCache();
    EXPECT_TRUE(platform::OpenPrinterW(u"Labels", &FPrinter));
  }

  // Writes a file beside the data file, or the data file itself for the extension ".DAT".
  void WriteBeside(const std::string& extension, std::string_view text) const {
    const std::string path = base::ToUtf8(FDataFile);
    base::WriteFileSafely(path.substr(0, path.size() - 4) + extension, text);
  }

  void SetNumber(const char* name, uint32_t value,
                 const char16_t* key = platform::kPrinterDriverData) const {
    Set(key, name, platform::REG_DWORD, &value, sizeof value);
  }
  void SetText(const char* name, std::u16string_view value,
               const char16_t* key = platform::kPrinterDriverData) const {
    Set(key, name, platform::REG_SZ, value.data(), static_cast<uint32_t>(2 * value.size()));
  }
  void SetRecord(const char16_t* key, const void* record, uint32_t size) const {
    Set(key, "Data", platform::REG_BINARY, record, size);
  }

 private:
  void Set(const char16_t* key, const char* name, uint32_t type, const void* data,
           uint32_t size) const {
    EXPECT_EQ(
        platform::SetPrinterDataExW(FPrinter, key, base::ToUtf16(name).c_str(), type, data, size),
        platform::ERROR_SUCCESS);
  }

  const base::testing::TemporaryRoot FRoot;
  const std::u16string FDataFile;
  platform::Handle FPrinter = nullptr;
};

}  // namespace thermdrv
