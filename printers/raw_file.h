// Sends a file to a printer without changing it, regardless of its language.
#pragma once

#include <QString>

namespace orv::printers {

// Queues the file as a job. Returns the reason if it is refused, or an empty text. Reading the file
// can take long.
QString QueueFile(const QString& printer, const QString& fileName);

}  // namespace orv::printers
