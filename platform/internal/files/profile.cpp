#include "platform/profile.h"
#include "base/ascii.h"

#include <algorithm>
#include <mutex>
#include <system_error>

#include "base/safe_file.h"
#include "platform/internal/files/file_watch.h"
#include "platform/types.h"

namespace platform {
namespace {

std::string_view Trim(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r";
  const size_t first = text.find_first_not_of(kBlanks);
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

// The name of the section that the line begins, if it begins one.
std::optional<std::string_view> SectionName(std::string_view line) {
  line = Trim(line);
  if (!line.starts_with('[')) return std::nullopt;
  return Trim(line.substr(1, line.find(']') - 1));
}

std::optional<std::string_view> KeyName(std::string_view line) {
  const size_t equals = line.find('=');
  line = Trim(line.substr(0, equals));
  if (equals == line.npos || line.starts_with(';')) return std::nullopt;
  return line;
}

// The file that was read last. Callers usually read several values in a row.
struct Cache {
  std::mutex Lock;
  FileWatch Watch;
  ProfileFile File;
};

Cache& TheCache() {
  static Cache& cache = *new Cache;
  return cache;
}

}  // namespace

ProfileFile::ProfileFile(const std::filesystem::path& path) {
  const std::string text = ReadIfThere(path);
  for (size_t start = 0; start < text.size();) {
    const size_t end = std::min(text.find('\n', start), text.size());
    FLines.push_back(text.substr(start, end - start));
    if (FLines.back().ends_with('\r')) FLines.back().pop_back();
    start = end + 1;
  }
}

void ProfileFile::Save(const std::filesystem::path& path) const {
  std::string text;
  for (const std::string& line : FLines) text += line + "\r\n";
  base::WriteFileSafely(path, text);
}

std::optional<size_t> ProfileFile::FindSection(std::string_view name) const {
  for (size_t i = 0; i < FLines.size(); ++i)
    if (const auto section = SectionName(FLines[i]);
        section && base::EqualIgnoringCase(*section, name))
      return i;
  return std::nullopt;
}

size_t ProfileFile::SectionEnd(size_t line) const {
  do {
    ++line;
  } while (line < FLines.size() && !SectionName(FLines[line]));
  return line;
}

std::optional<size_t> ProfileFile::FindKey(std::string_view section, std::string_view key) const {
  const auto start = FindSection(section);
  if (!start) return std::nullopt;
  const size_t end = SectionEnd(*start);
  for (size_t i = *start + 1; i < end; ++i)
    if (const auto name = KeyName(FLines[i]); name && base::EqualIgnoringCase(*name, key)) return i;
  return std::nullopt;
}

std::optional<std::string> ProfileFile::Get(std::string_view section, std::string_view key) const {
  const auto line = FindKey(section, key);
  if (!line) return std::nullopt;
  std::string_view value = FLines[*line];
  value = Trim(value.substr(value.find('=') + 1));
  const bool quoted = value.size() >= 2 && value.front() == value.back() &&
                      (value.front() == '"' || value.front() == '\'');
  return std::string(quoted ? value.substr(1, value.size() - 2) : value);
}

std::vector<std::string> ProfileFile::Sections() const {
  std::vector<std::string> names;
  for (const std::string& line : FLines)
    if (const auto name = SectionName(line)) names.emplace_back(*name);
  return names;
}

std::vector<std::string> ProfileFile::Keys(std::string_view section) const {
  std::vector<std::string> names;
  const auto start = FindSection(section);
  if (!start) return names;
  const size_t end = SectionEnd(*start);
  for (size_t i = *start + 1; i < end; ++i)
    if (const auto name = KeyName(FLines[i])) names.emplace_back(*name);
  return names;
}

void ProfileFile::Set(std::string_view section, std::string_view key, std::string_view value) {
  std::string line = std::string(key) + '=' + std::string(value);
  // Line breaks are replaced, because a value could otherwise add its own keys and sections.
  std::replace_if(
      line.begin(), line.end(), [](char c) { return c == '\n' || c == '\r' || c == '\0'; }, ' ');
  if (const auto old = FindKey(section, key)) {
    FLines[*old] = std::move(line);
    return;
  }
  auto start = FindSection(section);
  if (!start) {
    start = FLines.size();
    FLines.push_back('[' + std::string(section) + ']');
  }
  size_t end = SectionEnd(*start);
  while (end > *start + 1 && Trim(FLines[end - 1]).empty()) --end;
  FLines.insert(FLines.begin() + end, std::move(line));
}

void ProfileFile::DeleteKey(std::string_view section, std::string_view key) {
  if (const auto line = FindKey(section, key)) FLines.erase(FLines.begin() + *line);
}

std::string GetPrivateProfileStringA(std::string_view section, std::string_view key,
                                     std::string_view fallback, const std::filesystem::path& file) {
  Cache& cache = TheCache();
  const std::lock_guard guard(cache.Lock);
  try {
    if (!cache.Watch.IsCurrent(file)) {
      cache.Watch.Remember(file);
      cache.File = ProfileFile(file);
    }
    return cache.File.Get(section, key).value_or(std::string(fallback));
  } catch (const std::system_error& error) {
    cache.Watch.Forget();
    SetLastError(ErrorOf(error));
    return std::string(fallback);
  }
}

int32_t GetPrivateProfileIntA(std::string_view section, std::string_view key, int32_t fallback,
                              const std::filesystem::path& file) {
  const std::string text = GetPrivateProfileStringA(section, key, "", file);
  if (text.empty()) return fallback;
  return static_cast<int32_t>(std::strtoll(text.c_str(), nullptr, 10));
}

bool WritePrivateProfileStringA(std::string_view section, std::string_view key,
                                std::string_view value, const std::filesystem::path& file) {
  const std::lock_guard guard(TheCache().Lock);
  try {
    ProfileFile profile(file);
    profile.Set(section, key, value);
    profile.Save(file);
    return true;
  } catch (const std::system_error& error) {
    return Fail(ErrorOf(error));
  }
}

}  // namespace platform
