// Prints the active document. This class selects the device, checks the label, asks the prompts and
// calls the driver. While the driver is working, the user can only watch the progress and cancel.
#pragma once

#include <QPointer>
#include <optional>

#include "host/print_dialogs/print_dialog.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/messages/host_message.h"

namespace orv {

class IZelHostAppInterface;
class TDeviceServices;
class TPrintCheck;
class TzelDocument;
class TzelPrompt;

class TPrintRoad {
 public:
  TPrintRoad(IZelHostAppInterface& host, TDeviceServices& services, THostSettings& settings);

  // Returns whether the driver was successful. Exceptions of the driver are passed on.
  bool DoPrint(const TPrintCommand& command);
  void DoMemoryCardUpload();
  void DoLaserPreview();

  // Returns whether DoPrint, DoMemoryCardUpload or DoLaserPreview is running. In that case, calling
  // another one of them has no effect.
  bool IsBusy() const { return FIsBusy; }
  const TzelPrintQty& LatestPrintQty() const { return FLatestPrtQty; }
  // Must be called for the message WM_JOBEND. Ends waiting for the cancelled job of the device.
  void JobEnded(TDeviceID device);

 private:
  // Asks the user whether to install a device. Sets `isTired` if the user does not want to be asked
  // again.
  bool WantsToInstallDevice(bool* isTired = nullptr);
  // The first step: reads changed and missing data. False when the user does not want to print
  // without data that cannot be read. `repeats` becomes false when there are new records.
  bool ReadData(TzelDocument& document, bool& repeats);
  // Asks the prompts. Returns false if the user cancels, or if the label would not be printed with
  // the selected data, in which case the reason was displayed.
  bool ChooseData(TzelDocument& document, const std::vector<TzelPrompt*>& prompts,
                  TPrintChoice& choice);
  std::optional<TPrintChoice> Choose(TzelDocument& document, const TPrintCommand& command,
                                     bool repeats);
  std::shared_ptr<TzelCustomDevice> InstalledDevice(const TzelCustomDevice& copy) const;
  void FollowReplacedDevice(TPrintChoice& choice) const;
  TPrintChoice LastChoiceFor(TzelDocument& document) const;
  std::optional<TPrintChoice> ChoiceOf(const TPrintCommand& command);
  bool IsStillThere(const TPrintChoice& choice);
  bool PrintOnNativeDevice(TzelDocument& document, TPrintChoice& choice, const TPrintCheck& check);
  bool PrintOnInstalledPrinter(TzelDocument& document, TPrintChoice& choice,
                               const TPrintCheck& check);
  bool Print(IZelDriverPlugin& driver, TzelDocument& document, TzelCustomDevice& device,
             TzelPrintQty& qty, const TPrintCheck& check);

  bool Fits(const TzelCustomDevice& device, TzelDocument& document, const TzelPrintQty& qty) const;
  // Returns false if the labels would be printed incorrectly and the user does not accept that.
  bool Accepts(const TPrintCheck& check, TzelDocument& document, const TzelCustomDevice& device,
               const TzelPrintQty& qty) const;
  bool AskPrompts(TzelDocument& document, const std::vector<TzelPrompt*>& prompts,
                  TzelPrintQty* qty);
  // Returns the driver for this class of devices. If there is none, informs the user and returns
  // null.
  IZelDriverPlugin* DriverOf(const char* deviceClassName) const;
  // Aborts the device's job and waits for its end. False when the user cancels the wait.
  bool AbortRunningJob(IZelDriverPlugin& driver, const TzelCustomDevice& device);
  int Translate(IZelDriverPlugin& driver, TzelDocument& document, TzelCustomDevice& device,
                TzelPrintQty& qty, const TzelTranslateDocumentCallbackProc& callback = {});
  void ShowDriverError(const TzelPrintQty& qty) const;

  IZelHostAppInterface& FHost;
  TDeviceServices& FServices;
  THostSettings& FSettings;
  std::optional<TPrintChoice> FLastChoice;  // repeated by F4
  QPointer<TzelDocument> FLastDocument;     // the document of FLastChoice, maybe renamed since
  // Last document that was printed with the data from its file.
  QPointer<TzelDocument> FPrintedAsSaved;
  TzelPrintQty FLatestPrtQty;
  std::optional<TDeviceID> FAwaitedDevice;
  bool FIsBusy = false;
};

}  // namespace orv
