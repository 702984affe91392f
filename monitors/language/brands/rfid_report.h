// What a printer read back from a label's RFID tag, and the report that is made of it.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

enum class RfidDialect {
  Avery,     // further bits of the mask make a field expected, and the wait is longer
  Intermec,  // values stand on lines of their own, and all have the data type of the EPC
  Zebra,
};

// A query that ends when all RFID fields that the label's record asks for have come.
Query RfidQuery(const LabelRecordData& label, RfidDialect dialect);
bool HasRfidField(std::string_view reply);
// The reply's RFID fields as XML text, with a terminating zero.
std::string RfidReport(std::string_view reply, const LabelRecordData& label, RfidDialect dialect);
void LogRfidReport(TLog& log, std::string_view reply, std::string_view report);

}  // namespace vlm
