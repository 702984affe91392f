// The records in which a job for a Mectec coder describes the fields of a label.
#pragma once

#include <string>
#include "monitors/language/stream/hook_parsers.h"

namespace vlm {

// The actions that run at the ends of a job's records, one for each kind of record.
enum MectecRecord : int {
  TextRecord = 2000,
  CounterRecord,
  DateTimeRecord,
  BarcodeRecord,
  GraphicRecord,
  QuantityRecord
};

class TParseHandlerMectec final : public THookParseHandler {
 public:
  TParseHandlerMectec();
  std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const override;
};

struct MectecFieldItem {
  MectecRecord Kind;
  std::string Name;
  std::string Data;
};

// Returns the field in the record, or nullopt if there is none.
std::optional<MectecFieldItem> ReadMectecField(int kind, std::string_view record);

}  // namespace vlm
