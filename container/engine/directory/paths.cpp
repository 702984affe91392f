#include "container/engine/directory/paths.h"

#include <cstdint>
#include <cstdlib>

namespace orv {
namespace {

// Compares two characters. The two cases of a letter differ by 32, in both halves of the code page.
bool SameCharacter(char a, char b, bool ignoreCase) {
  if (a == b) return true;
  const int x = static_cast<uint8_t>(a);
  const int y = static_cast<uint8_t>(b);
  return ignoreCase && std::abs(x - y) == 32 && (x & y) > 64;
}

}  // namespace

bool ExtractPathAndPattern(std::string_view path, std::string& folder, std::string& last) {
  if (path.size() < 2) return false;
  const size_t separator = path.find_last_of("\\/", path.size() - 2);
  if (separator == path.npos) return false;
  const std::string_view name = path.substr(separator + 1);
  std::string found(name.substr(0, name.size() - IsSeparator(name.back())));
  folder = separator == 0 ? "\\" : path.substr(0, separator);
  last = std::move(found);
  return true;
}

TSearchPath SplitSearchPath(const std::string& path) {
  const size_t nameAt = path.find_last_of("\\/") + 1;
  return {path.substr(0, nameAt), nameAt == path.size() ? "*.*" : path.substr(nameAt)};
}

bool IsStrMatchPattern(std::string_view name, std::string_view pattern, bool ignoreCase) {
  if (pattern == "*.*") return true;
  // After a mismatch, only the last "*" has to match one more character. Everything before it has
  // matched already.
  size_t at = 0;
  size_t next = 0;
  size_t star = pattern.npos;
  size_t starAt = 0;
  while (at < name.size()) {
    if (next < pattern.size() && pattern[next] == '*') {
      star = next++;
      starAt = at;
    } else if (next < pattern.size() &&
               (pattern[next] == '?' || SameCharacter(name[at], pattern[next], ignoreCase))) {
      ++at;
      ++next;
    } else if (star != pattern.npos) {
      next = star + 1;
      at = ++starAt;
    } else {
      return false;
    }
  }
  return pattern.find_first_not_of('*', next) == pattern.npos;
}

}  // namespace orv
