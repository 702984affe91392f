// The parser for the Sato printer language. It calculates the length of commands with binary data,
// so that their data is not mistaken for a command or marker.
#pragma once

#include "monitors/language/stream/hook_parsers.h"

namespace vlm {

enum SatoAction : int {
  AwaitAck = 1000,
  EnterDownloadMode = 1002,
  LeaveDownloadMode = 1003,
  WaitAfterClear = 1004,  // the argument is the time in milliseconds
  AwaitAckOnSerialPort = 1005,
};

class TParseHandlerSato : public THookParseHandler {
 public:
  // `own` contains the additional patterns of a dialect.
  explicit TParseHandlerSato(std::vector<Pattern> own = {});
  std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const override;
  Rest BlockRest(std::string_view data, const Pattern& pattern) override;
};

// The dialect with hexadecimal graphics and further two-dimensional codes.
class TParseHandlerSatoMB final : public TParseHandlerSato {
 public:
  TParseHandlerSatoMB();
};

// The dialect with the driver's markers, for printers that acknowledge each label.
class TParseHandlerSatoMBI final : public TParseHandlerSato {
 public:
  TParseHandlerSatoMBI();
};

// The parser for jobs that begin with one of the driver's markers.
class TParseHandlerSatoHook final : public THookParseHandler {
 public:
  TParseHandlerSatoHook();
};

}  // namespace vlm
