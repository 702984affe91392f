// The binary messages of Macsa coders.
#pragma once

#include <ctime>
#include <string>
#include <string_view>
#include "monitors/language/status/status_record.h"

namespace vlm {

// STX, length, command, a zero, the body, ETX.
std::string MacsaMessage(char command, std::string_view body = {});
std::string MacsaClockMessage(const std::tm& time);

// At most 16 bytes; a shorter name includes its terminating zero.
std::string MacsaFileName(std::string_view documentName);

// An answer that is not understood leaves the status as it is.
void MacsaStatusToRecord(std::string_view answer, PrinterStatusRecord& record);

}  // namespace vlm
