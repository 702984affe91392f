#include "monitors/language/stream/parse_handler.h"

#include <algorithm>

namespace vlm {
namespace {

size_t FirstPair(std::string_view bytes) {
  return static_cast<uint8_t>(bytes[0]) << 8 | static_cast<uint8_t>(bytes[1]);
}

// Returns the position of the first of these bytes from `from` on, or the data's size. memchr is
// many times faster than a loop. It searches in sections, because a byte that never occurs would
// otherwise be searched to the end in every call.
size_t FindAnyOf(std::string_view bytes, std::string_view data, size_t from) {
  constexpr size_t kWindow = 512;
  for (; from < data.size(); from += kWindow) {
    const std::string_view window = data.substr(from, kWindow);
    size_t first = window.size();
    for (const char byte : bytes) first = std::min(first, window.substr(0, first).find(byte));
    if (first < window.size()) return from + first;
  }
  return data.size();
}

}  // namespace

TParseHandler::TParseHandler(std::vector<Pattern> patterns) : FPatterns(std::move(patterns)) {
  for (const Pattern& pattern : FPatterns) {
    if (FFirstBytes.find(pattern.Bytes[0]) == std::string::npos) FFirstBytes += pattern.Bytes[0];
    FFirstPairs.set(FirstPair(pattern.Bytes));
  }
}

bool TParseHandler::MayStartMarker(std::string_view data) const {
  return data.size() < 2 || FFirstPairs[FirstPair(data)];
}

TParseHandler::Match TParseHandler::Search(std::string_view data, bool isLast) const {
  for (size_t at = 0; (at = FindAnyOf(FFirstBytes, data, at)) < data.size(); ++at) {
    const std::string_view rest = data.substr(at);
    if (!MayStartMarker(rest)) continue;
    const Pattern* found = nullptr;
    for (const Pattern& pattern : FPatterns) {
      if (rest.starts_with(pattern.Bytes)) {
        if (!found || pattern.Bytes.size() > found->Bytes.size()) found = &pattern;
      } else if (!isLast && pattern.Bytes.starts_with(rest)) {
        return {at, nullptr, true};
      }
    }
    if (found) return {at, found, false};
  }
  return {data.size(), nullptr, false};
}

std::optional<size_t> TParseHandler::BlockLength(std::string_view data, const Pattern&) const {
  return data.size();
}

TParseHandler::Rest TParseHandler::BlockRest(std::string_view data, const Pattern&) {
  return {data.size(), true};
}

}  // namespace vlm
