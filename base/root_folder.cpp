#include "base/root_folder.h"

#include <pwd.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>

namespace base {
namespace {

std::filesystem::path Variable(const char* name) {
  const char* const value = std::getenv(name);
  return value ? value : "";
}

std::filesystem::path HomeFolder() {
  if (auto home = Variable("HOME"); !home.empty()) return home;
  const passwd* const account = getpwuid(getuid());
  return account ? account->pw_dir : "/";
}

}  // namespace

std::filesystem::path RootFolder() {
  if (auto root = Variable("ORV_ROOT"); !root.empty()) return root;
  if (auto data = Variable("XDG_DATA_HOME"); data.is_absolute()) return data / "orv";
  return HomeFolder() / ".local" / "share" / "orv";
}

bool IsRootFolderTaken() {
  const auto isClosed = [](const char* folder) {
    return access((RootFolder() / folder).c_str(), R_OK | W_OK | X_OK) != 0 && errno == EACCES;
  };
  return isClosed("instance") || isClosed("spool");
}

}  // namespace base
