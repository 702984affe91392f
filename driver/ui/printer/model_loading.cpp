#include "driver/ui/printer/model_loading.h"

#include <mutex>

#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/merge/merge_devmode.h"
#include "platform/library.h"

namespace thermui {
namespace {

std::recursive_mutex ModelLock;

}  // namespace

void UseRenderingLibrary(const std::u16string& path) {
  const std::lock_guard guard(ModelLock);
  static std::optional<std::u16string> loaded;
  if (loaded == path) return;
  ModelLibrary library{.InstallDefine = FallbackInstallDefine};
  int32_t count = 0;
  if (void* const getModels = platform::LoadFunction(path, "GetCDatStructure"))
    reinterpret_cast<decltype(&GetCDatStructure)>(getModels)(&library.Blocks, &count);
  if (count != kCDatBlockCount) library.Blocks = nullptr;
  if (void* const define = platform::LoadFunction(path, "InstallDefine"))
    library.InstallDefine = reinterpret_cast<decltype(&InstallDefine)>(define);
  SetModelLibrary(library);
  loaded = path;
}

std::unique_ptr<PrinterModel> LoadModelForPrinter(platform::Handle printer) {
  const std::optional<DriverFiles> driver = GetDriverInfo(printer);
  if (!driver) return nullptr;
  const std::lock_guard guard(ModelLock);
  // This must happen before the model is loaded. Otherwise, the fallback settings would switch off
  // its two-way status.
  UseRenderingLibrary(driver->DriverPath);
  return LoadPrinterModel(printer, driver->DataFile, nullptr);
}

DriverDevMode PrinterDefaults(PrinterModel& model, std::u16string_view deviceName,
                              const PrinterInfo2& printer) {
  DriverDevMode devMode;
  InitDefaultDevMode(devMode, deviceName, &model);
  MergeDevMode(devMode.Public, printer.Defaults.front(), model.Printer, &model);
  // A merge keeps only the fields that are marked in its input, and a new printer's defaults have
  // no marks.
  devMode.Public.dmFields |= platform::DM_COPIES;
  StampDevModeChecksum(devMode.Public);
  return devMode;
}

bool FallbackInstallDefine(int32_t key, const char** text) {
  constexpr int32_t kFirstKey = 100;
  constexpr const char* kTexts[] = {"THERMAL", "-1", "0", "0", "0"};
  if (key < kFirstKey || key - kFirstKey >= std::ssize(kTexts)) return false;
  *text = kTexts[key - kFirstKey];
  return true;
}

}  // namespace thermui
