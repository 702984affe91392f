// The vendor's library, which is required for requesting the status of Kiaro printers. It is
// installed with their driver.
#pragma once

#include <array>
#include <filesystem>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include "base/file_lock.h"
#include "monitors/language/brands/kiaro/kiaro_codes.h"
#include "monitors/language/reports/log.h"

namespace vlm {

using Library = std::unique_ptr<void, int (*)(void*)>;

// Returns null if that fails. Only absolute paths are loaded, so that the library does not depend
// on a search path.
Library LoadLibrary(const std::filesystem::path& path);

// Keeps the library loaded and finds its functions.
class CKiaroBase {
 public:
  explicit CKiaroBase(Library library) : FLibrary(std::move(library)) {}

 protected:
  // Returns null if the library does not contain the function.
  template <typename Function>
  Function* Bind(const char* name) const {
    return reinterpret_cast<Function*>(Find(name));
  }

 private:
  void* Find(const char* name) const;

  Library FLibrary;
};

// A port of the library. While it is open, the vendor's maintenance utility cannot access the
// printer.
class CKiaroBiDir : public CKiaroBase {
 public:
  CKiaroBiDir(Library library, TLog& log) : CKiaroBase(std::move(library)), FLog(log) {}
  ~CKiaroBiDir() { CloseSdkPort(); }

  bool OpenSdkPort(std::u16string openText, std::u16string portName, std::u16string iniPath);
  void CloseSdkPort();

  using Levels = std::array<uint8_t, 8>;
  std::optional<SdkStatusBlock> GetSdkStatus(Levels& levels);
  // Whether the printer is a model X. Also true when the printer does not tell its model.
  bool IsModelX() { return IsModel('X'); }
  // Whether the printer is a model W. Also true when the printer does not tell its model.
  bool IsModelW() { return IsModel('W'); }

 private:
  bool Open();
  void Close();
  bool ReOpenSdkPort();
  // Returns the result code of the library: 0 for success, and also when no port is open.
  uint32_t ReceiveMaintenance(std::span<char> buffer);
  bool IsModel(char letter);
  void AcquireUtilityMutex();
  void ReleaseUtilityMutex();

  TLog& FLog;
  std::u16string FOpenText, FPortName, FIniPath;
  void* FPort = nullptr;
  std::optional<base::FileLock> FMutex;
};

}  // namespace vlm
