// A folder of a test's own, removed with all that is in it.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace base::testing {

class TemporaryFolder {
 public:
  TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;
  ~TemporaryFolder();

  const std::filesystem::path& Path() const { return FPath; }
  std::filesystem::path operator/(const std::filesystem::path& name) const { return FPath / name; }

 private:
  std::filesystem::path FPath;
};

// The same as the system's root folder, for as long as it lives. Then the one before is back.
class TemporaryRoot : public TemporaryFolder {
 public:
  TemporaryRoot();
  ~TemporaryRoot();

 private:
  std::optional<std::string> FBefore;
};

}  // namespace base::testing
