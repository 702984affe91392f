#include "driver/modeldb/text/ini_reader.h"

#include <algorithm>
#include <mutex>
#include <unordered_map>
#include <vector>

#include "base/ascii.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/fields.h"

namespace thermdrv {
namespace {

std::string_view WithoutLeadingBlanks(std::string_view text) {
  return text.substr(std::min(text.find_first_not_of(' '), text.size()));
}

std::string ToLower(std::string_view text) {
  std::string lower(text);
  for (char& c : lower) c = base::ToLower(c);
  return lower;
}

// The lines of one file, without comments and empty lines.
class IniFile {
 public:
  explicit IniFile(std::string_view path)
      : FPath(path), FText(ReadDriverFile(path).value_or(std::string())) {
    for (std::string_view rest = FText;;) {
      rest.remove_prefix(std::min(rest.find_first_not_of("\r\n"), rest.size()));
      if (rest.empty()) break;
      const std::string_view line = rest.substr(0, rest.find_first_of("\r\n"));
      if (!WithoutLeadingBlanks(line).starts_with(';')) FLines.push_back(line);
      if (line.size() > 1 && line.front() == '[' && line.back() == ']')
        FSections.emplace(ToLower(line.substr(1, line.size() - 2)), FLines.size());
      rest.remove_prefix(line.size());
    }
  }
  IniFile(const IniFile&) = delete;
  IniFile& operator=(const IniFile&) = delete;

  const std::string& Path() const { return FPath; }

  // The value of a key: the text behind the '=' of its line.
  std::optional<std::string_view> Find(std::string_view section, std::string_view key) {
    const auto found = FSections.find(ToLower(section));
    if (found == FSections.end()) return std::nullopt;
    for (size_t i = found->second; i < FLines.size(); ++i) {
      std::string_view line = WithoutLeadingBlanks(FLines[i]);
      if (line.starts_with('[')) break;
      if (line.size() <= key.size() || CompareNoCase(line.substr(0, key.size()), key) != 0)
        continue;
      line = WithoutLeadingBlanks(line.substr(key.size()));
      if (line.starts_with('=')) return WithoutLeadingBlanks(line.substr(1));
    }
    return std::nullopt;
  }

 private:
  const std::string FPath;
  const std::string FText;
  std::vector<std::string_view> FLines;
  std::unordered_map<std::string, size_t> FSections;  // name -> first line of the section
};

std::mutex IniLock;
std::optional<IniFile> CachedFile;

std::string Unquote(std::string_view value, size_t size) {
  const bool quoted = value.starts_with('"');
  if (quoted) value.remove_prefix(1);
  if (value.size() >= size) return std::string(value.substr(0, size - 1));
  while (value.size() > 1 && value.ends_with(' ')) value.remove_suffix(1);
  if (quoted && value.ends_with('"')) value.remove_suffix(1);
  return std::string(value);
}

}  // namespace

std::optional<std::string> FindIniString(std::string_view section, std::string_view key,
                                         std::string_view path, size_t size) {
  if (size == 0 || path.empty() || key.empty()) return std::nullopt;
  const std::lock_guard guard(IniLock);
  if (!CachedFile || CachedFile->Path() != path) CachedFile.emplace(path);
  const std::optional<std::string_view> value = CachedFile->Find(section, key);
  if (!value) return std::nullopt;
  return Unquote(*value, size);
}

std::string ReadIniString(std::string_view section, std::string_view key, std::string_view path,
                          size_t size) {
  return FindIniString(section, key, path, size).value_or(std::string());
}

void FreeIniCache() {
  const std::lock_guard guard(IniLock);
  CachedFile.reset();
}

}  // namespace thermdrv
