// What a monitor can do about a job that the printer does not take. Call these functions on the
// thread that prints the job.
#pragma once

#include <cstdint>
#include <string_view>

#include "orvplatform_export.h"

namespace platform {

// Stops sending the job. It stays in the queue, in error and with this status text, until it is
// restarted or deleted.
ORVPLATFORM_EXPORT void BreakJob(uint32_t jobId, std::u16string_view statusText);

// Whether waiting for the printer has become useless: IsJobDeleted, or the job is broken.
ORVPLATFORM_EXPORT bool IsJobGivenUp(uint32_t jobId);

// While a PrinterQuestion exists, the bytes that its thread writes count as status requests and not
// as parts of the job. If the program dies, a job of which nothing else was sent is printed at the
// next start; any other waits in error.
class ORVPLATFORM_EXPORT PrinterQuestion {
 public:
  PrinterQuestion();
  PrinterQuestion(const PrinterQuestion&) = delete;
  PrinterQuestion& operator=(const PrinterQuestion&) = delete;
  ~PrinterQuestion();
};

}  // namespace platform
