// Sends a file to a printer as it is, in whatever language it is written.
#pragma once

#include <QString>

namespace orv::printers {

// Queues the file as a job. Returns why it was refused, or an empty text. Reading it can take long.
QString QueueFile(const QString& printer, const QString& fileName);

}  // namespace orv::printers
