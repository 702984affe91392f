// Sends a file to a printer as it is, in whatever language it is written.
#pragma once

#include <QString>

namespace orv::printers {

// Queues it. Tells why not; empty when it was queued. Reading it can take long.
QString QueueFile(const QString& printer, const QString& fileName);

}  // namespace orv::printers
