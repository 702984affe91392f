// Functions with which monitors tell and ask how a job fares. They must be called in the thread
// that prints the job.
#pragma once

#include <cstdint>
#include <string_view>

#include "orvplatform_export.h"

namespace platform {

// Stops sending the job. It remains in the queue with an error and this status text, until it is
// restarted or deleted.
ORVPLATFORM_EXPORT void BreakJob(uint32_t jobId, std::u16string_view statusText);

// The printer has confirmed that it printed the whole job. So it does not matter if the connection
// broke afterwards.
ORVPLATFORM_EXPORT void ConfirmJob(uint32_t jobId);

// Returns whether there is no reason to wait for the printer any more, because IsJobDeleted returns
// true or the job is broken.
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
