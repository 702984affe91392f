// Prints as an application would, and looks at what became of the job.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/spooler.h"

namespace platform::testing {

// Prints `data` as a raw job. Answers the job's number, or 0 when a call failed.
uint32_t Print(const std::u16string& printer, std::string_view data,
               const char16_t* document = u"Labels");

// The job's JobStatus bits. Nothing when the job is gone.
std::optional<uint32_t> JobStatusOf(const std::u16string& printer, uint32_t jobId);
uint32_t CountJobs(const std::u16string& printer);
// Waits until the job has the status bit or, with 0, until the job is gone.
bool WaitForJobStatus(const std::u16string& printer, uint32_t jobId, uint32_t status);

// `control` is a JobControl.
bool ControlJob(const std::u16string& printer, uint32_t jobId, uint32_t control);

// Reproducible bytes of all values.
std::string SomeData(size_t size, uint32_t seed = 1);

// Short data as it is, long data as size and check sum, so that a failed comparison can be read.
std::string Brief(std::string_view data);
std::vector<std::string> Brief(const std::vector<std::string>& jobs);

}  // namespace platform::testing
