#include "base/installed_folder.h"

namespace base {

std::filesystem::path ProgramFolder() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

std::filesystem::path InstalledFolder() {
  return ProgramFolder().parent_path() / "share" / "orv";
}

}  // namespace base
