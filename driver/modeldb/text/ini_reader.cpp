#include "driver/modeldb/text/ini_reader.h"

#include <algorithm>
#include <mutex>
#include <vector>

#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/fields.h"

namespace thermdrv {
namespace {

std::string_view WithoutLeadingBlanks(std::string_view text) {
  return text.substr(std::min(text.find_first_not_of(' '), text.size()));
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
      rest.remove_prefix(line.size());
    }
  }
  IniFile(const IniFile&) = delete;
  IniFile& operator=(const IniFile&) = delete;

  const std::string& Path() const { return FPath; }

  // What stands behind the '=' of the key's line.
  std::optional<std::string_view> Find(std::string_view section, std::string_view key) {
    if (!FSectionLine || section != FSection) {
      FSection = section;
      FSectionLine = FindSection(section);
    }
    for (size_t i = *FSectionLine; i < FLines.size(); ++i) {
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
  // The line behind the section's header, or the end.
  size_t FindSection(std::string_view section) const {
    const std::string header = "[" + std::string(section) + "]";
    const auto line = std::ranges::find_if(
        FLines, [&](std::string_view candidate) { return CompareNoCase(candidate, header) == 0; });
    return line == FLines.end() ? FLines.size() : line - FLines.begin() + 1;
  }

  const std::string FPath;
  const std::string FText;
  std::vector<std::string_view> FLines;
  std::string FSection;
  std::optional<size_t> FSectionLine;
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
