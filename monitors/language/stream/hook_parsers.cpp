#include "monitors/language/stream/hook_parsers.h"

#include <algorithm>

#include "base/little_endian.h"

namespace vlm {
namespace {

constexpr int kLastWithLength = 4;
constexpr size_t kMarkerSize = 4, kHeadSize = kMarkerSize + sizeof(uint16_t);

constexpr Pattern kShortWait{62, "\x1bt", 1, EndsWithAction | PassesOn, TimedWait, 1000, true};
constexpr Pattern kLongWait{63, "\x1b\x63", 1, EndsWithAction | PassesOn, TimedWait, 3000, true};
constexpr Pattern kDataStart{64, "\x1b:", 1, EndsWithAction | PassesOn, BinaryData, 1, false};
constexpr Pattern kDataEnd{65,   "\x1b\x65nd-of-data", 1, EndsWithAction | PassesOn, BinaryData, 0,
                           false};

}  // namespace

std::optional<size_t> THookParseHandler::BlockLength(std::string_view data,
                                                     const Pattern& pattern) const {
  if (pattern.Id > kLastWithLength) return pattern.Bytes.size();
  if (data.size() < kHeadSize) return std::nullopt;
  return kHeadSize + base::LoadLe<uint16_t>(data.data() + kMarkerSize);
}

std::string_view THookParseHandler::Payload(std::string_view block) {
  return block.substr(std::min(kHeadSize, block.size()));
}

TParseHandlerHook::TParseHandlerHook()
    : THookParseHandler({kJobHeader, kLabelRecord, kBrandReport, kJobEnd, kEscapedMarker}) {}

TParseHandlerOrvHook::TParseHandlerOrvHook()
    : THookParseHandler({kJobHeader, kLabelRecord, kShortWait, kLongWait, kDataStart, kDataEnd,
                         kBrandReport, kJobEnd}) {}

}  // namespace vlm
