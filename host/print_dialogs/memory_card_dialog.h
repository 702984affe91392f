// The dialog "Upload", which prepares the storing of a label for one of our printers: on a memory
// card, in a file, in the printer or in a database. It keeps its choices for as long as its owner
// lives.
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

struct TUploadChoice {
  // The dialog's copy of the printer, with the settings from the document or from the user.
  std::shared_ptr<TzelCustomDevice> Printer;
  TzelPrintQty Qty;
};

// Shows the dialog. Returns std::nullopt if the user cancels, but even then copies changed settings
// of the selected printer to the document's device with the same name and model. If there is none,
// they are copied to the one in `devices`.
std::optional<TUploadChoice> ShowMemoryCardDlg(QWidget& owner, THostSettings& settings,
                                               TzelDocument& document, TzelDevices& devices);

}  // namespace orv
