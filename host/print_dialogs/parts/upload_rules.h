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

// Those that a label can go to.
std::vector<TzelDeviceMemory> MemoriesOf(const TzelDirectPrinterDevice& printer);

// Older printers know only names of eight capitals. Null counts as one of them.
bool TakesLongNames(const TzelDirectPrinterDevice* printer);
// What becomes of a typed character; null when it is refused.
QChar TypedNameCharacter(QChar typed, bool isLongName);
// Such a name would lead out of the folder that the user has chosen.
bool HoldsFolder(const QString& name);

}  // namespace orv
