#include "driver/modeldb/compiler/source_text.h"

#include <algorithm>

#include "base/ascii.h"
#include "base/number_text.h"
#include "base/safe_file.h"

namespace thermdrv::compiler {
namespace {

constexpr std::string_view kBlanks = " \t\r";

std::string_view Trim(std::string_view text) {
  const size_t first = text.find_first_not_of(kBlanks);
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

// Calls `line` with each line that is neither empty nor a comment, and adds file and line number to
// its SourceErrors.
template <typename Line>
void ForEachLine(const std::filesystem::path& path, Line line) {
  const std::vector<std::string> lines = SplitList(base::ReadWholeFile(path), '\n');
  for (size_t i = 0; i < lines.size(); ++i) {
    if (Trim(lines[i]).empty() || lines[i].front() == ';') continue;
    try {
      line(lines[i]);
    } catch (const SourceError& error) {
      throw SourceError(path.string() + ":" + std::to_string(i + 1) + ": " + error.what());
    }
  }
}

}  // namespace

SourceText ReadSourceText(const std::filesystem::path& path) {
  SourceText text;
  SourceSection* section = nullptr;
  std::string* value = nullptr;
  ForEachLine(path, [&](std::string_view line) {
    const std::string_view content = Trim(line);
    if (kBlanks.find(line.front()) != std::string_view::npos) {
      if (!value) throw SourceError("nothing that this line could go on with");
      value->append(content);
      return;
    }
    value = nullptr;
    if (content.front() == '[' && content.back() == ']') {
      section = &text[std::string(content.substr(1, content.size() - 2))];
      return;
    }
    const size_t equals = content.find('=');
    if (equals == std::string_view::npos || !section)
      throw SourceError("neither a section nor a value");
    const auto [entry, added] =
        section->emplace(Trim(content.substr(0, equals)), Trim(content.substr(equals + 1)));
    if (!added) throw SourceError("a second value for " + entry->first);
    value = &entry->second;
  });
  return text;
}

std::vector<TableRow> ReadTable(const std::filesystem::path& path) {
  std::vector<TableRow> rows;
  std::vector<std::string> names;
  ForEachLine(path, [&](std::string_view line) {
    std::vector<std::string> fields = SplitList(line, ',');
    for (std::string& field : fields) field = Trim(field);
    if (names.empty()) {
      names = fields;
      return;
    }
    if (fields.size() != names.size()) throw SourceError("not as many fields as columns");
    TableRow& row = rows.emplace_back();
    for (size_t i = 0; i < names.size(); ++i) row[names[i]] = fields[i];
  });
  return rows;
}

std::vector<std::string> SplitList(std::string_view text, char separator) {
  std::vector<std::string> items;
  for (size_t end = 0; end != std::string_view::npos;) {
    end = text.find(separator);
    items.emplace_back(text.substr(0, end));
    if (end != std::string_view::npos) text.remove_prefix(end + 1);
  }
  return items;
}

std::string FillIn(std::string_view text, const TableRow& row) {
  std::string filled;
  while (!text.empty()) {
    const size_t dollar = std::min(text.find('$'), text.size());
    filled.append(text.substr(0, dollar));
    text.remove_prefix(dollar);
    if (text.empty()) break;

    const size_t length = std::ranges::find_if_not(text.substr(1), base::IsLetter) - text.begin();
    const auto field = row.find(std::string(text.substr(1, length - 1)));
    if (field == row.end())
      throw SourceError("no column for " + std::string(text.substr(0, length)));
    text.remove_prefix(length);
    if (!text.starts_with('[')) {
      filled.append(field->second);
      continue;
    }
    const size_t end = text.find(']');
    if (end == std::string_view::npos) throw SourceError("choices without an end");
    const std::vector<std::string> choices = SplitList(text.substr(1, end - 1), '|');
    const auto chosen = base::ParseInteger<size_t>(field->second);
    if (!chosen || *chosen >= choices.size())
      throw SourceError("no choice for " + field->first + " " + field->second);
    filled.append(choices[*chosen]);
    text.remove_prefix(end + 1);
  }
  return filled;
}

}  // namespace thermdrv::compiler
