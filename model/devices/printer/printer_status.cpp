#include "model/devices/printer/printer_status.h"

#include "common/text/translate.h"
#include "model/devices/device/custom_device.h"
#include "model/devices/printer/status_texts.h"
#include "platform/printer_errors.h"

namespace orv {

// Returns the text for the most important state of the printer. It is null when an online printer
// has an unknown error.
const char* TzelDirectPrinterDeviceStatus::StateText() const {
  const int error = GetError();
  const bool online = GetOnline();
  if (error > kNoPrinterError) {
    const char* const text = platform::PrinterErrorText(error);
    return text || online ? text : rsDeviceIsOffline;
  }
  if (!GetEnabled()) return rsPrinterDisabled;
  if (GetCommunicationError()) return rsCommunicationError;
  if (Device() && Device()->GetPaused()) return rsPrinterPaused;
  if (FValues.HasJob || InterpreterActive()) return rsPrinterIsPrinting;
  if (Device() && !Device()->Bidir()) return rsDeviceReadyNoBidir;
  return online ? rsDeviceReady : rsDeviceIsOffline;
}

QString TzelDirectPrinterDeviceStatus::StatusString() const {
  return Tr(StateText());
}

bool TzelDirectPrinterDeviceStatus::GetEnabled() const {
  return !Device() || Device()->Enabled();
}

void TzelDirectPrinterDeviceStatus::SetEnabled(bool value) {
  if (Device()) Device()->SetDeviceEnabled(value);
}

TzelDirectPrinterCGIConfiguration* TzelDirectPrinterDeviceStatus::GetCGIConfig() {
  if (!Device()) return nullptr;
  const auto lock = EnterCriticalSection();
  if (!FCGIConfig) FCGIConfig = std::make_unique<TzelDirectPrinterCGIConfiguration>(Device());
  return FCGIConfig.get();
}

void TzelDirectPrinterDeviceStatus::Assign(const TzelDeviceStatus& source) {
  const auto* const printer = dynamic_cast<const TzelDirectPrinterDeviceStatus*>(&source);
  if (!printer) return;
  SetLocked(FValues, printer->Locked(printer->FValues));
  FDeviceFileList.Assign(printer->FDeviceFileList);
}

}  // namespace orv
