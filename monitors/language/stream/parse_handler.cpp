#include "monitors/language/stream/parse_handler.h"

#include <algorithm>

namespace vlm {

TParseHandler::TParseHandler(std::vector<Pattern> patterns) : FPatterns(std::move(patterns)) {
  for (const Pattern& pattern : FPatterns)
    FStarts[static_cast<uint8_t>(pattern.Bytes.front())] = true;
  if (std::ranges::count(FStarts, true) == 1) FOnlyStart = FPatterns.front().Bytes.front();
}

size_t TParseHandler::NextStart(std::string_view data, size_t from) const {
  if (FOnlyStart) return std::min(data.find(*FOnlyStart, from), data.size());
  while (from < data.size() && !FStarts[static_cast<uint8_t>(data[from])]) ++from;
  return from;
}

TParseHandler::Match TParseHandler::Search(std::string_view data, bool isLast) const {
  for (size_t at = NextStart(data, 0); at < data.size(); at = NextStart(data, at + 1)) {
    const std::string_view rest = data.substr(at);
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
