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

// The user's choice. Either NativeDevice or WinDeviceName is set.
struct TPrintChoice {
  // The dialog's copy of the device, with the settings from the document or from the user.
  std::shared_ptr<TzelCustomDevice> NativeDevice;
  QString WinDeviceName;
  // The job settings of a Windows printer that the user has configured, if the document has no
  // device for it. Otherwise this is empty.
  QByteArray DevMode;
  // The rotation for which the paper in DevMode was proposed. Qty has the rotation that was chosen
  // last.
  int DevModeRotation = 0;
  TzelPrintQty Qty;
  // Identifies the version of the records to which the numbers in Qty refer (see
  // TzelDatasource::Reading). 0 if there are none.
  int64_t Reading = 0;
  bool DontShowPromptDialog = false;
};

// Shows the dialog. Returns std::nullopt if the user cancels, but even then copies changed settings
// of the selected device to the document's device with the same name and model. `devices` are the
// native devices to offer.
std::optional<TPrintChoice> ShowPrintDialog(QWidget& owner, THostSettings& settings,
                                            TzelDocument& document, const TzelDevices& devices,
                                            bool dontShowPromptDialog);

}  // namespace orv
