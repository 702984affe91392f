// Where a printer can have a label stored, and what the label may be called there.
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

// Whether the printer takes long file names. Older printers take only eight capitals, and null
// counts as an older one.
bool TakesLongNames(const TzelDirectPrinterDevice* printer);
// The character to insert for a typed one; null when it is not allowed in the name.
QChar TypedNameCharacter(QChar typed, bool isLongName);
// Whether the name contains a folder, and so would lead out of the folder that the user has chosen.
bool HoldsFolder(const QString& name);

}  // namespace orv
