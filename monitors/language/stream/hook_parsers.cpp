#include "monitors/language/stream/hook_parsers.h"

#include <algorithm>

#include "base/little_endian.h"

namespace vlm {
namespace {

constexpr int kLastWithLength = 4;
constexpr size_t kMarkerSize = 4, kHeadSize = kMarkerSize + sizeof(uint16_t);

constexpr Pattern kJobHeader{1,          "\x1b##\x01", 2,   EndsWithAction | Removed,
                             ReadRecord, JobHeader,    true};
constexpr Pattern kLabelRecord{2,          "\x1b##\x03", 2,   EndsWithAction | Removed,
                               ReadRecord, LabelRecord,  true};
constexpr Pattern kBrandReport{3,           "\x1b##\x04",  2,   EndsWithAction | Removed,
                               BrandReport, ReportRequest, true};
constexpr Pattern kJobEnd{4, "\x1b##\x05", 2, Removed, 0, 0, false};
// The driver puts a 0 behind what looks like a marker but is data.
constexpr Pattern kEscapedMarker{5, "\x1b##0", 1, LosesLastByte, 0, 0, false};

constexpr Pattern kShortWait{62, "\x1bt", 1, EndsWithAction | PassesOn, TimedWait, 1000, true};
constexpr Pattern kLongWait{63, "\x1b\x63", 1, EndsWithAction | PassesOn, TimedWait, 3000, true};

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
    : THookParseHandler({kJobHeader, kLabelRecord, kShortWait, kLongWait, kBrandReport, kJobEnd}) {}

}  // namespace vlm
