// The binary messages of Macsa coders.
#pragma once

#include <ctime>
#include <string>
#include <string_view>
#include "monitors/language/status/status_record.h"

namespace vlm {

// Builds a message: STX, length, command, a zero, the body, ETX.
std::string MacsaMessage(char command, std::string_view body = {});
std::string MacsaClockMessage(const std::tm& time);

// The document's name as the coder stores it: at most 16 bytes. A shorter name includes its
// terminating zero.
std::string MacsaFileName(std::string_view documentName);

// Sets the record's status from the coder's answer. An unknown answer does not change it.
void MacsaStatusToRecord(std::string_view answer, PrinterStatusRecord& record);

}  // namespace vlm
