#include "driver/ui/settings_files/ini_document.h"

#include <algorithm>

#include "base/ascii.h"

namespace thermui {
namespace {

std::string Folded(std::string_view name) {
  name.remove_prefix(std::min(name.find_first_not_of(' '), name.size()));
  std::string folded(name.substr(0, name.find_last_not_of(' ') + 1));
  for (char& letter : folded) letter = base::ToLower(letter);
  return folded;
}

std::string MakeLine(std::string_view key, std::string_view value) {
  // Readers of INI files remove the blanks and one pair of quotes around a value.
  const bool needsQuotes = value.starts_with(' ') || value.ends_with(' ') || value.starts_with('"');
  const std::string_view quote = needsQuotes ? "\"" : "";
  std::string line = std::string(key).append("=").append(quote).append(value).append(quote);
  std::ranges::replace_if(
      line, [](char c) { return c == '\r' || c == '\n'; }, ' ');
  return line;
}

}  // namespace

IniDocument::IniDocument(std::string_view text) {
  while (!text.empty()) {
    const std::string_view line = text.substr(0, text.find_first_of("\r\n"));
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    if (line.starts_with('[') && line.ends_with(']')) {
      FByName.emplace(Folded(line.substr(1, line.size() - 2)), FSections.size());
      FSections.emplace_back();
    }
    if (!line.empty()) FSections.back().emplace_back(line);
  }
}

void IniDocument::Set(std::string_view section, std::string_view key, std::string_view value) {
  const auto [place, isNew] = FByName.emplace(Folded(section), FSections.size());
  if (isNew) FSections.push_back({std::string("[").append(section).append("]")});
  Lines& lines = FSections[place->second];
  const auto old = std::ranges::find(lines, Folded(key), [](std::string_view line) {
    return Folded(line.substr(0, line.find('=')));
  });
  (old == lines.end() ? lines.emplace_back() : *old) = MakeLine(key, value);
}

void IniDocument::Set(std::string_view section, std::string_view key, int64_t number) {
  Set(section, key, std::to_string(number));
}

std::string IniDocument::Text() const {
  std::string text;
  for (const Lines& lines : FSections)
    for (const std::string& line : lines) text.append(line).append("\r\n");
  return text;
}

}  // namespace thermui
