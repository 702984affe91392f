// The dialog in which the user chooses the device, the number of labels, the records and the
// options of a print. It keeps these choices for as long as its owner lives.
#pragma once

#include <memory>
#include <optional>

#include "packages/framework/printing/print_qty.h"

class QWidget;

namespace orv {

class THostSettings;
class TzelCustomDevice;
class TzelDevices;
class TzelDocument;

// Either NativeDevice or WinDeviceName is set.
struct TPrintChoice {
  // The dialog's copy, configured as the document has it or as the user has changed it.
  std::shared_ptr<TzelCustomDevice> NativeDevice;
  QString WinDeviceName;
  // Empty unless the user has configured a Windows printer that the document has no device for.
  QByteArray DevMode;
  // For which its paper was proposed; Qty has the one that was chosen last.
  int DevModeRotation = 0;
  TzelPrintQty Qty;
  // Of the records that Qty numbers (see TzelDatasource::Reading); 0 for none.
  int64_t Reading = 0;
  bool DontShowPromptDialog = false;
};

// Nothing when the user cancels. Even then, the document's device of the same name takes what the
// user has changed of the selected one. `devices` are the native devices to offer.
std::optional<TPrintChoice> ShowPrintDialog(QWidget& owner, THostSettings& settings,
                                            TzelDocument& document, const TzelDevices& devices,
                                            bool dontShowPromptDialog);

}  // namespace orv
