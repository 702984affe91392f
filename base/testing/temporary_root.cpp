#include "base/testing/temporary_root.h"

#include <cerrno>
#include <cstdlib>
#include <system_error>

namespace base::testing {

TemporaryFolder::TemporaryFolder() {
  std::string name = (std::filesystem::temp_directory_path() / "orv-test-XXXXXX").string();
  if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
  FPath = name;
}

TemporaryFolder::~TemporaryFolder() {
  std::error_code ignored;
  std::filesystem::remove_all(FPath, ignored);
}

TemporaryRoot::TemporaryRoot() {
  if (const char* const before = std::getenv("ORV_ROOT")) FBefore = before;
  setenv("ORV_ROOT", Path().c_str(), 1);
}

TemporaryRoot::~TemporaryRoot() {
  if (FBefore)
    setenv("ORV_ROOT", FBefore->c_str(), 1);
  else
    unsetenv("ORV_ROOT");
}

}  // namespace base::testing
