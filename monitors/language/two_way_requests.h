// Requests with which programs communicate with a printer. They request printer data whose name
// begins with "VLM". The name contains the command, and possibly data for the printer. The result
// is the printer's answer.
#pragma once

#include <span>
#include <string_view>

#include "monitors/language/port_record.h"

namespace vlm {

// Returns false and sets the last error if the name is not a request. If a request fails, the
// answer is "VLMFailed" and the number of the error.
bool AnswerRequest(MonitorPortRecord& port, std::u16string_view name, std::span<char> output,
                   size_t& returned);

}  // namespace vlm
