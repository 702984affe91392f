// The markers that the printer driver writes into its jobs for the language monitor.
#pragma once

#include "monitors/language/stream/parse_handler.h"

namespace vlm {

// The hook actions that all handlers support. Brands have additional ones.
enum HookActionType : int {
  AskStatus = 1,
  ReadRecord = 2,   // with a HookArgument
  BrandReport = 3,  // asks the printer for data about the last labels
  AskStatusInJob = 6,
  TimedWait = 8,  // the argument is the time in milliseconds
  SkipFinalStatus = 10,
  BinaryData = 11,  // the argument is 1 at the beginning of the data and 0 at its end
};

enum HookArgument : int { JobHeader = 1, LabelRecord = 2, ReportRequest = 3 };

inline constexpr Pattern kJobHeader{1,          "\x1b##\x01", 2,   EndsWithAction | Removed,
                                    ReadRecord, JobHeader,    true};
inline constexpr Pattern kLabelRecord{2,          "\x1b##\x03", 2,   EndsWithAction | Removed,
                                      ReadRecord, LabelRecord,  true};
inline constexpr Pattern kBrandReport{3,           "\x1b##\x04",  2,   EndsWithAction | Removed,
                                      BrandReport, ReportRequest, true};
inline constexpr Pattern kJobEnd{4, "\x1b##\x05", 2, Removed, 0, 0, false};
// The driver inserts a 0 behind data that looks like a marker.
inline constexpr Pattern kEscapedMarker{5, "\x1b##0", 1, LosesLastByte, 0, 0, false};

// Returns the same marker with another action, which is executed according to the flags.
constexpr Pattern WithAction(Pattern marker, int flags, int type, int argument = 0) {
  return {marker.Id, marker.Bytes, marker.BlockKind, flags, type, argument, marker.KeepBlock};
}
// Returns the same marker without an action, so that it is only removed from the job.
constexpr Pattern WithoutAction(Pattern marker) {
  return WithAction(marker, Removed, 0);
}

// Blocks of the markers 1 to 4 carry a length word; all others are no longer than their marker.
class THookParseHandler : public TParseHandler {
 public:
  using TParseHandler::TParseHandler;
  std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const override;

  // The part of the block behind the length word, which may be empty.
  static std::string_view Payload(std::string_view block);
};

// The parser for printers without their own parser.
class TParseHandlerHook final : public THookParseHandler {
 public:
  TParseHandlerHook();
};

// The parser for our own printers, which need additional time after two of their commands. Pictures
// can accidentally contain the same bytes, so this parser also recognises the beginning and end of
// pictures.
class TParseHandlerOrvHook final : public THookParseHandler {
 public:
  TParseHandlerOrvHook();
};

}  // namespace vlm
