// Decodes the status replies in Zebra's printer languages. All functions fill the record's list of
// conditions and return the main status.
#pragma once

#include <string_view>
#include "monitors/language/status/status_record.h"

namespace vlm {

int32_t DecodeZplStatus(std::string_view reply, PrinterStatusRecord& record);
int32_t DecodeEplStatus(std::string_view reply, PrinterStatusRecord& record);
int32_t DecodeKioskStatus(std::string_view reply, PrinterStatusRecord& record);
int32_t DecodeCpclStatus(std::string_view reply, PrinterStatusRecord& record);

}  // namespace vlm
