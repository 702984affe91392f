// Whether a label fits a device. With `message` the checks put there what does not fit; without,
// they show it to the user.
#pragma once

#include <QString>

#include "zelcorepluginframework_export.h"

namespace orv {

class TzelCustomDevice;
class TzelObjectsDB;
struct TzelPrintQty;

// False when the label is smaller or larger than the model takes. The request may override the
// layout's size.
ZELCOREPLUGINFRAMEWORK_EXPORT bool CheckLabelSize(const TzelCustomDevice& device,
                                                  TzelObjectsDB& label, const TzelPrintQty* qty,
                                                  QString* message = nullptr);

// True when objects on the label lie outside the print width or an installed printer's page, or the
// offsets push them off the label, unless the user wants to print all the same.
ZELCOREPLUGINFRAMEWORK_EXPORT bool CheckObjectsInOffsetArea(const TzelCustomDevice& device,
                                                            TzelObjectsDB& label,
                                                            const TzelPrintQty* qty,
                                                            QString* message = nullptr);

// Names the printed pictures whose files are still missing or cannot be read. Those that are back
// are loaded. Empty when none is missing.
ZELCOREPLUGINFRAMEWORK_EXPORT QString MissingPictures(TzelObjectsDB& label);

// False when the file of a picture is missing, on the label or for any record that the request
// prints, unless the user wants to print without it.
ZELCOREPLUGINFRAMEWORK_EXPORT bool CheckPictures(TzelObjectsDB& label, const TzelPrintQty& qty);

}  // namespace orv
