#include "base/root_folder.h"

#include <pwd.h>
#include <unistd.h>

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

}  // namespace base
