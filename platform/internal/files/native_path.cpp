#include <algorithm>
#include <system_error>

#include "base/ascii.h"
#include "base/root_folder.h"
#include "base/text.h"
#include "platform/files.h"
#include "platform/names.h"

namespace platform {
namespace {

using std::filesystem::path;

// The entry of the folder that has this name, in whatever letter case.
path FindEntry(const path& folder, const path& name) {
  std::error_code error;
  if (name.empty() || std::filesystem::exists(folder / name, error)) return folder / name;
  const std::u16string wanted = base::ToUtf16(name.native());
  std::filesystem::directory_iterator entry(folder, error);
  for (; !error && entry != std::filesystem::directory_iterator(); entry.increment(error))
    if (SameName(base::ToUtf16(entry->path().filename().native()), wanted)) return entry->path();
  return folder / name;
}

path FindBelow(path folder, const path& relative) {
  for (const path& name : relative) folder = FindEntry(folder, name);
  return folder;
}

}  // namespace

path NativePath(std::u16string_view stored) {
  std::string text = base::ToUtf8(stored.substr(0, stored.find(u'\0')));
  std::replace(text.begin(), text.end(), '\\', '/');
  if (text.size() >= 2 && base::IsLetter(text[0]) && text[1] == ':') {
    const char drive = base::ToLower(text[0]);
    // Taken as absolute, so that ".." ends at the drive.
    const path inside = path('/' + text.substr(2)).lexically_normal().relative_path();
    return FindBelow(base::RootFolder() / (std::string("drive_") + drive), inside);
  }
  const path native = text;
  std::error_code error;
  if (std::filesystem::exists(native, error)) return native;
  return FindBelow(native.root_path(), native.relative_path());
}

path GetKnownFolder(KnownFolder folder) {
  if (folder == KnownFolder::Temporary) {
    std::error_code error;
    const path temporary = std::filesystem::temp_directory_path(error);
    return error ? path("/tmp") : temporary;
  }
  const path common = base::RootFolder() / "common";
  std::error_code ignored;  // if the folder cannot be created, using it will fail
  std::filesystem::create_directories(common, ignored);
  return common;
}

}  // namespace platform
