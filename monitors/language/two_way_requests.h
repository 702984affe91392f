// Programs talk to a printer by asking for printer data whose name begins with "VLM". The name is
// the command and may carry what is to be sent; the data is the answer.
#pragma once

#include <span>
#include <string_view>

#include "monitors/language/port_record.h"

namespace vlm {

// False, with the last error set, for a name that is no request. A request that fails is answered
// with "VLMFailed" and the error's number.
bool AnswerRequest(MonitorPortRecord& port, std::u16string_view name, std::span<char> output,
                   size_t& returned);

}  // namespace vlm
