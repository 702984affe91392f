#include "platform/graphics/context/driver.h"

#include <map>
#include <mutex>
#include <vector>

#include "platform/library.h"
#include "platform/names.h"
#include "platform/spooler.h"

namespace platform {
namespace {

struct EnabledDriver {
  std::span<const DRVFN> Table;
  int Users = 0;
};

std::mutex gLock;
std::map<EnableDriverFunction, EnabledDriver> gEnabled;

}  // namespace

Driver::Driver(EnableDriverFunction entry) : FEntry(entry) {
  const std::scoped_lock lock(gLock);
  EnabledDriver& enabled = gEnabled[entry];
  if (enabled.Users == 0) {
    DRVENABLEDATA data;
    if (!entry(kEngineVersion, sizeof data, &data)) return;
    enabled.Table = {data.pdrvfn, data.c};
  }
  FTable = enabled.Table;
  if (*this) ++enabled.Users;
}

Driver::~Driver() {
  const std::scoped_lock lock(gLock);
  if (!*this || --gEnabled[FEntry].Users > 0) return;
  if (auto* const disable = (*this)[INDEX_DrvDisableDriver]) disable();
}

bool Driver::IsComplete() const {
  const auto hasAll = [this](auto... indexes) { return ((*this)[indexes] && ...); };
  return hasAll(INDEX_DrvEnablePDEV, INDEX_DrvCompletePDEV, INDEX_DrvDisablePDEV,
                INDEX_DrvResetPDEV, INDEX_DrvEnableSurface, INDEX_DrvDisableSurface,
                INDEX_DrvStartDoc, INDEX_DrvStartPage, INDEX_DrvSendPage, INDEX_DrvEndDoc);
}

EnableDriverFunction LoadDriverOf(Handle printer) {
  std::vector<uint64_t> buffer;
  uint32_t needed = 0;
  while (!GetPrinterDriverW(printer, buffer.data(), uint32_t(buffer.size() * sizeof(uint64_t)),
                            &needed)) {
    if (GetLastError() != ERROR_INSUFFICIENT_BUFFER) return nullptr;
    buffer.resize(needed / sizeof(uint64_t) + 1);
  }
  const auto& info = *reinterpret_cast<const DRIVER_INFO_2*>(buffer.data());
  void* const entry = LoadFunction(std::u16string(View(info.pDriverPath)), kDriverEntryPoint);
  if (!entry) SetLastError(ERROR_UNKNOWN_PRINTER_DRIVER);
  return reinterpret_cast<EnableDriverFunction>(entry);
}

}  // namespace platform
