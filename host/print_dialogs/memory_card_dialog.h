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
  // The dialog's copy of the printer, with the document's settings or those that the user has
  // changed.
  std::shared_ptr<TzelCustomDevice> Printer;
  TzelPrintQty Qty;
};

// Shows the dialog; nothing when the user cancels. Even then, changed settings of the selected
// printer are copied to the document's device of that name, or else to the one in `devices`.
std::optional<TUploadChoice> ShowMemoryCardDlg(QWidget& owner, THostSettings& settings,
                                               TzelDocument& document, TzelDevices& devices);

}  // namespace orv
