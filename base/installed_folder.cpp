#include "base/installed_folder.h"

namespace base {

std::filesystem::path InstalledFolder() {
  const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
  return program.parent_path().parent_path() / "share" / "orv";
}

}  // namespace base
