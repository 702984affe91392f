// Makes a job of the platform's spooler from a driver stream.
#pragma once

#include <string>

#include "platform/direct_printers.h"

namespace orv {

class TzelQuillanDriverStream;

// Moves the document's counters past the job's labels and queues it. Throws Ezel when it is
// refused; nothing is sent then.
platform::SpoolerJob QueueRawJob(const std::u16string& printer,
                                 const TzelQuillanDriverStream& stream);

}  // namespace orv
