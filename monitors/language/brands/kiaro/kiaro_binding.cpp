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
using ReceiveMaintenanceData = uint32_t(void* port, uint32_t request, uint32_t, void* buffer,
                                        uint32_t size, uint32_t);

const std::string kMutex = "QuickLabelSystems.KiaroMaintenanceUtility";

}  // namespace

Library LoadLibrary(const std::filesystem::path& path) {
  return {path.is_absolute() ? dlopen(path.c_str(), RTLD_NOW | RTLD_LOCAL) : nullptr, dlclose};
}

void* CKiaroBase::Find(const char* name) const {
  return dlsym(FLibrary.get(), name);
}

bool CKiaroBiDir::OpenSdkPort(std::u16string openText, std::u16string portName,
                              std::u16string iniPath) {
  if (FPort) return false;
  FOpenText = std::move(openText);
  FPortName = std::move(portName);
  FIniPath = std::move(iniPath);
  AcquireUtilityMutex();  // if this fails, the port is opened without the mutex
  if (Open()) return true;
  FLog.LogText("OpenPort failed");
  CloseSdkPort();
  return false;
}

void CKiaroBiDir::CloseSdkPort() {
  Close();
  ReleaseUtilityMutex();
}

// Reopens the port. The mutex remains locked.
bool CKiaroBiDir::ReOpenSdkPort() {
  Close();
  if (Open()) return true;
  FLog.LogText("ReOpenPort failed");
  return false;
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

void CKiaroBiDir::ReleaseUtilityMutex() {
  if (FMutex) FLog.LogText("Releasing mutex " + kMutex);
  FMutex.reset();
}

std::optional<SdkStatusBlock> CKiaroBiDir::GetSdkStatus(Levels& levels) {
  constexpr uint32_t W_REOPEN_PORT = 0x30002058;
  auto* const getStatus = Bind<GetPrinterStatus>("CFTGetPrinterStatusExp");
  if (!FPort || !getStatus) return std::nullopt;
  levels = {};
  SdkStatusBlock block{.Levels = levels.data()};
  uint32_t result = getStatus(FPort, &block);
  if (result == W_REOPEN_PORT && ReOpenSdkPort()) result = getStatus(FPort, &block);
  return result == 0 ? std::optional(block) : std::nullopt;
}

uint32_t CKiaroBiDir::ReceiveMaintenance(std::span<char> buffer) {
  constexpr uint32_t kModelName = 0x02120000;
  if (!FPort) return 0;
  auto* const receive = Bind<ReceiveMaintenanceData>("CFTReceiveMaintenanceExp");
  if (!receive) {
    FLog.LogText("GetProcAddress(CFTReceiveMaintenanceW) failed");
    return 1;
  }
  const uint32_t result =
      receive(FPort, kModelName, 0, buffer.data(), static_cast<uint32_t>(buffer.size()), 1);
  if (result != 0) FLog.LogText("CFTReceiveMaintenanceW failed: " + SdkErrorText(result));
  return result;
}

bool CKiaroBiDir::IsModel(char letter) {
  char name[255] = {};
  return ReceiveMaintenance(name) != 0 || name[4] == letter;
}

}  // namespace vlm
