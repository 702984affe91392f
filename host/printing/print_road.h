// The way of the active document to a driver: the choice of the device, the checks, the prompts and
// the driver's call. Until that returns the user can only watch and cancel.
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
class TzelDatasource;
class TzelDocument;
class TzelPrompt;

class TPrintRoad {
 public:
  TPrintRoad(IZelHostAppInterface& host, TDeviceServices& services, THostSettings& settings);

  // True when the driver has reported success. What the driver throws is passed on.
  bool DoPrint(const TPrintCommand& command);
  void DoMemoryCardUpload();
  void DoLaserPreview();

  // From the start of one of those to its end. Meanwhile they do nothing.
  bool IsBusy() const { return FIsBusy; }
  const TzelPrintQty& LatestPrintQty() const { return FLatestPrtQty; }
  // For WM_JOBEND, which ends the wait for an aborted job.
  void JobEnded(TDeviceID device);

 private:
  // `isTired` is for the user who does not want to be asked again.
  bool WantsToInstallDevice(bool* isTired = nullptr);
  // First of all: false when the user does not want to print without data that cannot be read. New
  // records are no repetition.
  bool ReadData(TzelDocument& document, bool& repeats);
  // Gives the reason why one of them could not be read.
  QString ReadAgain(TzelDocument& document, const std::vector<TzelDatasource*>& sources);
  bool ReadMissingData(TzelDocument& document, QString reason);
  // Asks the prompts. False when the user cancels, and when the label would not print what was
  // chosen; the user has seen why.
  bool ChooseData(TzelDocument& document, const std::vector<TzelPrompt*>& prompts,
                  TPrintChoice& choice);
  bool HasChosenData(TzelDocument& document);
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
  // False when the labels would get something wrong and the user doesn't want them so.
  bool Accepts(const TPrintCheck& check, TzelDocument& document, const TzelCustomDevice& device,
               const TzelPrintQty& qty) const;
  bool AskPrompts(TzelDocument& document, const std::vector<TzelPrompt*>& prompts,
                  TzelPrintQty* qty);
  // Tells the user when there is none.
  IZelDriverPlugin* DriverOf(const char* deviceClassName) const;
  // False when the user cancels the wait for its end.
  bool AbortRunningJob(IZelDriverPlugin& driver, const TzelCustomDevice& device);
  int Translate(IZelDriverPlugin& driver, TzelDocument& document, TzelCustomDevice& device,
                TzelPrintQty& qty, const TzelTranslateDocumentCallbackProc& callback = {});
  void ShowDriverError(const TzelPrintQty& qty) const;

  IZelHostAppInterface& FHost;
  TDeviceServices& FServices;
  THostSettings& FSettings;
  std::optional<TPrintChoice> FLastChoice;  // what F4 repeats
  QPointer<TzelDocument> FLastDocument;     // its label, which may have got another name since
  QPointer<TzelDocument> FPrintedAsSaved;   // the last one for which the user chose that
  TzelPrintQty FLatestPrtQty;
  std::optional<TDeviceID> FAwaitedDevice;
  bool FIsBusy = false;
};

}  // namespace orv
