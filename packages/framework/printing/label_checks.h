// Checks whether a label fits a device. Faults of the printed labels are found by print_check.h.
#pragma once

#include <QStringList>

#include "zelcorepluginframework_export.h"

namespace orv {

class TzelCustomDevice;
class TzelObjectsDB;
struct TzelPrintQty;

// False when the label is smaller or larger than the model takes. The request may override the
// layout's size. Without `message` the user is shown what does not fit.
ZELCOREPLUGINFRAMEWORK_EXPORT bool CheckLabelSize(const TzelCustomDevice& device,
                                                  TzelObjectsDB& label, const TzelPrintQty* qty,
                                                  QString* message = nullptr);

struct TUnprintableObjects {
  QStringList Names;
  QString PaperHint;  // when the page of an installed printer is smaller than the label needs
};

// The objects on the label that lie outside the print width or an installed printer's page, or that
// the offsets push off the label.
TUnprintableObjects ObjectsInOffsetArea(const TzelCustomDevice& device, TzelObjectsDB& label,
                                        const TzelPrintQty* qty);

// True when there are such objects, whose names are then in `message`.
ZELCOREPLUGINFRAMEWORK_EXPORT bool CheckObjectsInOffsetArea(const TzelCustomDevice& device,
                                                            TzelObjectsDB& label,
                                                            const TzelPrintQty* qty,
                                                            QString& message);

}  // namespace orv
