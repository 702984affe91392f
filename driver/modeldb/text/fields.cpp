#include "driver/modeldb/text/fields.h"

#include <algorithm>

#include "base/ascii.h"

namespace thermdrv {
namespace {

// Reads the rest of a quoted field, whose opening quote has been read, up to the next comma.
std::string TakeQuoted(std::string_view& line) {
  std::string field;
  while (!line.empty() && line.front() != '"') {
    if (line.starts_with("\\\"")) line.remove_prefix(1);
    field += line.front();
    line.remove_prefix(1);
  }
  line.remove_prefix(std::min(line.find(','), line.size()));
  return field;
}

}  // namespace

int GetPipeField(std::string_view text, int k, std::string_view* field) {
  if (field) *field = {};
  for (int index = 1;; ++index) {
    const size_t bar = text.find('|');
    if (field && index == k) *field = text.substr(0, bar);
    if (bar == std::string_view::npos) return index;
    text.remove_prefix(bar + 1);
  }
}

std::vector<std::string> SplitQuotedFields(std::string_view line) {
  std::vector<std::string> fields;
  for (;;) {
    if (line.starts_with('"')) {
      line.remove_prefix(1);
      fields.push_back(TakeQuoted(line));
    } else {
      const size_t length = std::min(line.find(','), line.size());
      fields.emplace_back(line.substr(0, length));
      line.remove_prefix(length);
    }
    if (line.empty()) return fields;
    line.remove_prefix(1);
  }
}

bool HasUnicodeFunction(std::string_view commandTemplate) {
  return commandTemplate.find("Unicode(") != std::string_view::npos;
}

int CompareNoCase(std::string_view a, std::string_view b, int count) {
  if (count < 0 && a.size() != b.size()) return 1;
  const size_t shorter = std::min(a.size(), b.size());
  const size_t length = count < 0 ? shorter : std::min<size_t>(count, shorter);
  return base::EqualIgnoringCase(a.substr(0, length), b.substr(0, length)) ? 0 : 1;
}

size_t AppendToStringPool(std::string& pool, std::string_view text) {
  const size_t offset = pool.size();
  pool.append(text).push_back('\0');
  return offset;
}

}  // namespace thermdrv
