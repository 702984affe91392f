#include "driver/setup/install_driver.h"

#include "base/installed_folder.h"
#include "base/root_folder.h"
#include "base/safe_file.h"
#include "base/text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/text/numbers.h"
#include "platform/monitor_client.h"
#include "platform/profile.h"
#include "platform/spooler.h"

namespace thermdrv {
namespace {

namespace fs = std::filesystem;

constexpr size_t kLongestName = 31;

std::string NameOfModel(int block) {
  return ModelSection(block, "Printer").Text("Name", kLongestName);
}

// Returns the model's number, counted from 1, or 0 when there is no such model.
int FindModel(const std::string& name) {
  for (int block = 1; block < kCDatBlockCount; ++block)
    if (NameOfModel(block) == name) return block;
  return 0;
}

// Writes the default stocks that fit the print head, each with the model's default darkness and
// speed.
void WriteDefaultStocks(const fs::path& file, int block) {
  platform::ProfileFile stocks(base::InstalledFolder() / "Driver" / "stocks.ini");
  const ModelSection defaults(block, "Defaults");
  const int32_t widest = ModelSection(block, "ConstParams").Number("MaxWidth");
  platform::ProfileFile fitting;
  int count = 0;
  for (const std::string& stock : stocks.Sections()) {
    if (ParseDecimal(stocks.Get(stock, "Width").value_or("")) > widest) continue;
    const std::string section = AppendNumber("PAPER", count++);
    for (const std::string& key : stocks.Keys(stock))
      fitting.Set(section, key, *stocks.Get(stock, key));
    for (const char* key : {"Darkness", "Speed"})
      fitting.Set(section, key, std::to_string(defaults.Number(key)));
  }
  fitting.Save(file);
}

fs::path WriteDriverFiles(int block) {
  const std::string name = ModelBlocks()[block - 1]->Name;
  const auto file = [&](const char* extension) { return DriverFolder() / (name + extension); };
  fs::create_directories(DriverFolder());
  if (!fs::exists(file(".DAT")))
    base::WriteFileSafely(file(".DAT"), "[FileInfo]\r\nBase=" + name + "\r\n");
  if (!fs::exists(file(".PPR"))) WriteDefaultStocks(file(".PPR"), block);
  if (!fs::exists(file(".BAR")))
    base::WriteFileSafely(file(".BAR"), base::ReadWholeFile(base::InstalledFolder() / "Driver" /
                                                            "barcode_fonts.ini"));
  return file(".DAT");
}

}  // namespace

std::vector<std::string> ListModelNames() {
  std::vector<std::string> names;
  for (int block = 1; block < kCDatBlockCount; ++block)
    if (std::string name = NameOfModel(block); !name.empty()) names.push_back(std::move(name));
  return names;
}

fs::path DriverFolder() {
  return base::RootFolder() / "drivers";
}

bool InstallDriver(const std::string& model, const std::u16string& renderingLibrary) {
  const int block = model.empty() ? 0 : FindModel(model);
  if (block == 0) return platform::Fail(platform::ERROR_UNKNOWN_PRINTER_DRIVER);
  try {
    const std::u16string dataFile = base::ToUtf16(WriteDriverFiles(block).native());
    return platform::AddPrinterDriverW({base::ToUtf16(model).c_str(), renderingLibrary.c_str(),
                                        dataFile.c_str(), u"thermui64",
                                        platform::kLanguageMonitor});
  } catch (const std::system_error& failure) {
    return platform::Fail(platform::ErrorOf(failure));
  }
}

}  // namespace thermdrv
