// Owns the handle of an open printer, and closes it in the destructor.
#pragma once

#include <utility>

#include "platform/spooler.h"

namespace platform {

class PrinterHandleGuard {
 public:
  PrinterHandleGuard() = default;
  // The guard is empty and the last error is set if the printer cannot be opened.
  explicit PrinterHandleGuard(const char16_t* printerName) {
    if (!OpenPrinterW(printerName, &FHandle)) FHandle = nullptr;
  }
  PrinterHandleGuard(PrinterHandleGuard&& other) noexcept
      : FHandle(std::exchange(other.FHandle, nullptr)) {}
  PrinterHandleGuard& operator=(PrinterHandleGuard&& other) noexcept {
    std::swap(FHandle, other.FHandle);
    return *this;
  }
  ~PrinterHandleGuard() {
    if (FHandle) ClosePrinter(FHandle);
  }

  explicit operator bool() const { return FHandle != nullptr; }
  Handle Get() const { return FHandle; }

 private:
  Handle FHandle = nullptr;
};

}  // namespace platform
