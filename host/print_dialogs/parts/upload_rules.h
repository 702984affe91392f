// Determines where a printer can store a label, and which names are valid there.
#pragma once

#include <QString>
#include <vector>

#include "model/devices/basics/device_types.h"

namespace orv {

class TzelDirectPrinterDevice;

enum class TUploadTarget { CardReader, File, Printer, Database };

bool OffersTarget(const TzelDirectPrinterDevice& printer, TUploadTarget target,
                  bool documentHasDatabase);

// The printer's memories that can store a label.
std::vector<TzelDeviceMemory> MemoriesOf(const TzelDirectPrinterDevice& printer);

// Returns whether the printer supports long file names. Older printers only support eight capital
// letters. Null is treated like an older printer.
bool TakesLongNames(const TzelDirectPrinterDevice* printer);
// The character to insert for a typed one; null when it is not allowed in the name.
QChar TypedNameCharacter(QChar typed, bool isLongName);
// Returns whether the name contains a folder. Such a name could refer to a file outside the folder
// that the user has selected.
bool HoldsFolder(const QString& name);

}  // namespace orv
