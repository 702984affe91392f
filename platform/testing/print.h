// Prints jobs like an application, and checks their state.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/spooler.h"

namespace platform::testing {

// Prints `data` as a raw job. Returns the job's number, or 0 when a call failed.
uint32_t Print(const std::u16string& printer, std::string_view data,
               const char16_t* document = u"Labels");

// Returns the job's JobStatus bits, or nullopt when the job no longer exists.
std::optional<uint32_t> JobStatusOf(const std::u16string& printer, uint32_t jobId);
uint32_t CountJobs(const std::u16string& printer);
// Waits until the job has the status bit or, with 0, until the job no longer exists.
bool WaitForJobStatus(const std::u16string& printer, uint32_t jobId, uint32_t status);

// Pauses, resumes, restarts or cancels the job. `control` is a JobControl.
bool ControlJob(const std::u16string& printer, uint32_t jobId, uint32_t control);

// Returns the same bytes of all values for the same seed.
std::string SomeData(size_t size, uint32_t seed = 1);

// Returns short data unchanged, and long data as its size and checksum, so that a failed comparison
// remains readable.
std::string Brief(std::string_view data);
std::vector<std::string> Brief(const std::vector<std::string>& jobs);

}  // namespace platform::testing
