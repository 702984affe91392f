// What a monitor can do about a job that the printer does not take. All of it belongs on the thread
// that prints the job.
#pragma once

#include <cstdint>
#include <string_view>

#include "orvplatform_export.h"

namespace platform {

// Nothing more of the job goes out. It stays in the queue, in error and with this status text,
// until it is restarted or deleted.
ORVPLATFORM_EXPORT void BreakJob(uint32_t jobId, std::u16string_view statusText);

// Whether waiting for the printer has become useless: IsJobDeleted, or the job is broken.
ORVPLATFORM_EXPORT bool IsJobGivenUp(uint32_t jobId);

// While one exists, what its thread writes only asks the printer something. A job of which nothing
// else has gone out is printed by itself when the program starts again; any other waits in error.
class ORVPLATFORM_EXPORT PrinterQuestion {
 public:
  PrinterQuestion();
  PrinterQuestion(const PrinterQuestion&) = delete;
  PrinterQuestion& operator=(const PrinterQuestion&) = delete;
  ~PrinterQuestion();
};

}  // namespace platform
