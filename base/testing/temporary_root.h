// A temporary folder for a test, removed with its content at the end.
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

// A temporary folder that ORV_ROOT names as the root folder for as long as this object lives.
class TemporaryRoot : public TemporaryFolder {
 public:
  TemporaryRoot();
  ~TemporaryRoot();

 private:
  std::optional<std::string> FBefore;
};

}  // namespace base::testing
