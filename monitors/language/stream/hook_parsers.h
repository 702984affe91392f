// The markers that the printer driver writes into its jobs for the language monitor.
#pragma once

#include "monitors/language/stream/parse_handler.h"

namespace vlm {

// Hook actions that every handler knows; brands have further ones.
enum HookActionType : int {
  AskStatus = 1,
  ReadRecord = 2,   // with a HookArgument
  BrandReport = 3,  // asks the printer for data about the last labels
  AskStatusInJob = 6,
  TimedWait = 8,  // of so many milliseconds
  SkipFinalStatus = 10,
};

enum HookArgument : int { JobHeader = 1, LabelRecord = 2, ReportRequest = 3 };

// Blocks of the markers 1 to 4 carry a length word; all others are no longer than their marker.
class THookParseHandler : public TParseHandler {
 public:
  using TParseHandler::TParseHandler;
  std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const override;

  // What follows the length word, or nothing.
  static std::string_view Payload(std::string_view block);
};

// For all printers that have no parser of their own.
class TParseHandlerHook final : public THookParseHandler {
 public:
  TParseHandlerHook();
};

// For the maker's printers, which need time after two of their commands.
class TParseHandlerOrvHook final : public THookParseHandler {
 public:
  TParseHandlerOrvHook();
};

}  // namespace vlm
