// Creates a report with the data that a printer has read from the RFID tag of a label.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

enum class RfidDialect {
  Avery,     // further bits of the mask can make a field expected, and the timeout is longer
  Intermec,  // each value is in a separate line, and all have the data type of the EPC
  Zebra,
};

// Returns a query that ends when all RFID fields in the label's record were received.
Query RfidQuery(const LabelRecordData& label, RfidDialect dialect);
bool HasRfidField(std::string_view reply);
// The reply's RFID fields as XML text, with a terminating zero.
std::string RfidReport(std::string_view reply, const LabelRecordData& label, RfidDialect dialect);
void LogRfidReport(TLog& log, std::string_view reply, std::string_view report);

}  // namespace vlm
