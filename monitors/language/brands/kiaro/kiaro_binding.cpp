#include "monitors/language/brands/kiaro/kiaro_binding.h"

#include <dlfcn.h>
#include <system_error>
#include "base/root_folder.h"
#include "monitors/language/brands/kiaro/sdk_errors.h"

namespace vlm {
namespace {

using OpenPort = void*(const char16_t* openText, const char16_t* port, uint32_t,
                       const char16_t* iniPath);
using ClosePort = uint32_t(void* port);
using GetPrinterStatus = uint32_t(void* port, SdkStatusBlock* block);
using ReceiveMaintenance = uint32_t(void* port, uint32_t request, uint32_t, void* buffer,
                                    uint32_t size, uint32_t);

const std::string kMutex = "QuickLabelSystems.KiaroMaintenanceUtility";

}  // namespace

CKiaroBase::CKiaroBase(const std::filesystem::path& library)
    : FLibrary(library.is_absolute() ? dlopen(library.c_str(), RTLD_NOW | RTLD_LOCAL) : nullptr,
               dlclose) {}

void* CKiaroBase::Find(const char* name) const {
  return FLibrary ? dlsym(FLibrary.get(), name) : nullptr;
}

bool CKiaroBiDir::OpenSdkPort(std::u16string openText, std::u16string portName,
                              std::u16string iniPath) {
  if (FPort) return false;
  FOpenText = std::move(openText);
  FPortName = std::move(portName);
  FIniPath = std::move(iniPath);
  AcquireUtilityMutex();  // the port is opened without it, too
  if (Open()) return true;
  FLog.LogText("OpenPort failed");
  CloseSdkPort();
  return false;
}

void CKiaroBiDir::CloseSdkPort() {
  Close();
  if (FMutex) FLog.LogText("Releasing mutex " + kMutex);
  FMutex.reset();
}

bool CKiaroBiDir::Open() {
  if (auto* const open = Bind<OpenPort>("CFTOpenPortSpExp"))
    FPort = open(FOpenText.c_str(), FPortName.c_str(), 0, FIniPath.c_str());
  else
    FLog.LogText("CFTOpenPortSpExp not found in .dll");
  return FPort != nullptr;
}

void CKiaroBiDir::Close() {
  if (auto* const close = Bind<ClosePort>("CFTClosePortExp"); close && FPort) close(FPort);
  FPort = nullptr;
}

void CKiaroBiDir::AcquireUtilityMutex() {
  try {
    FMutex = base::FileLock::Try(base::RootFolder() / "locks" / kMutex,
                                 base::FileLock::Mode::Exclusive, std::chrono::milliseconds(1500));
    FLog.LogText(FMutex ? "Got control on " + kMutex + " mutex"
                        : "Waiting on mutex " + kMutex + " timed out!");
  } catch (const std::system_error&) {
    FLog.LogText("Waiting on mutex " + kMutex + " failed!");
  }
}

std::optional<SdkStatusBlock> CKiaroBiDir::GetSdkStatus(Levels& levels) {
  constexpr uint32_t W_REOPEN_PORT = 0x30002058;
  auto* const getStatus = Bind<GetPrinterStatus>("CFTGetPrinterStatusExp");
  if (!FPort || !getStatus) return std::nullopt;
  levels = {};
  SdkStatusBlock block{.Levels = levels.data()};
  uint32_t result = getStatus(FPort, &block);
  if (result == W_REOPEN_PORT) {
    Close();
    if (Open())
      result = getStatus(FPort, &block);
    else
      FLog.LogText("ReOpenPort failed");
  }
  return result == 0 ? std::optional(block) : std::nullopt;
}

bool CKiaroBiDir::IsModel(char letter) {
  constexpr uint32_t kModelName = 0x02120000;
  auto* const receive = Bind<ReceiveMaintenance>("CFTReceiveMaintenanceExp");
  if (!receive) {
    FLog.LogText("GetProcAddress(CFTReceiveMaintenanceW) failed");
    return true;
  }
  char name[255] = {};
  const uint32_t result = FPort ? receive(FPort, kModelName, 0, name, sizeof name, 1) : 0;
  if (result != 0) FLog.LogText("CFTReceiveMaintenanceW failed: " + SdkErrorText(result));
  return result != 0 || name[4] == letter;
}

}  // namespace vlm
