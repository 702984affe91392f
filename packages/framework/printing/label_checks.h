// Checks whether a label fits a device. Faults of the printed labels are found by print_check.h.
#pragma once

#include <QStringList>

#include "zelcorepluginframework_export.h"

namespace orv {

class TzelCustomDevice;
class TzelObjectsDB;
struct TzelPrintQty;

// Returns false if the label is smaller or larger than the model supports. The request can override
// the size in the layout. Without `message`, the problem is displayed.
ZELCOREPLUGINFRAMEWORK_EXPORT bool CheckLabelSize(const TzelCustomDevice& device,
                                                  TzelObjectsDB& label, const TzelPrintQty* qty,
                                                  QString* message = nullptr);

struct TUnprintableObjects {
  QStringList Names;
  QString PaperHint;  // set if the page of an installed printer is too small for the label
};

// Returns the objects outside the print width or the page of an installed printer, and those that
// are moved off the label by the offsets.
TUnprintableObjects ObjectsInOffsetArea(const TzelCustomDevice& device, TzelObjectsDB& label,
                                        const TzelPrintQty* qty);

// Returns whether ObjectsInOffsetArea finds any objects. `message` then contains their names.
ZELCOREPLUGINFRAMEWORK_EXPORT bool CheckObjectsInOffsetArea(const TzelCustomDevice& device,
                                                            TzelObjectsDB& label,
                                                            const TzelPrintQty* qty,
                                                            QString& message);

}  // namespace orv
