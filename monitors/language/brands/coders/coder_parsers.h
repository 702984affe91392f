// The driver's markers as Hitachi, Kortho and Leib coders need them.
#pragma once

#include "monitors/language/stream/hook_parsers.h"

namespace vlm {

// The marker at the end of each block that the coder answers.
inline constexpr Pattern kBlockEnd{6, "\x1b##\x06", 2, Removed, 0, 0, false};

enum KorthoAction : int { BatchStart = 7, PrintComplete = 8, BatchComplete = 9 };

class TParseHandlerHitachi final : public THookParseHandler {
 public:
  TParseHandlerHitachi()
      : THookParseHandler({WithoutAction(kJobHeader), WithoutAction(kLabelRecord),
                           WithoutAction(kBrandReport), kJobEnd,
                           WithAction(kBlockEnd, EndsWithAction | Removed, ReadRecord)}) {}
};

class TParseHandlerKortho final : public THookParseHandler {
 public:
  TParseHandlerKortho()
      : THookParseHandler({WithAction(kJobHeader, EndsWithAction | Removed, BatchStart),
                           WithoutAction(kLabelRecord),
                           WithAction(kBrandReport, EndsWithAction | Removed, PrintComplete),
                           WithAction(kJobEnd, EndsWithAction | Removed, BatchComplete)}) {}
};

class TParseHandlerLeib final : public THookParseHandler {
 public:
  TParseHandlerLeib()
      : THookParseHandler(
            {WithoutAction(kJobHeader), WithoutAction(kLabelRecord), WithoutAction(kBrandReport),
             kJobEnd,
             WithAction(kBlockEnd, EndsWithAction | Removed, AskStatusInJob, kBlockEnd.Id)}) {}
};

}  // namespace vlm
