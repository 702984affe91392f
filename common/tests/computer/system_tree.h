// A folder that stands in for "/", with the files through which Linux describes its devices.
#pragma once

#include <QString>
#include <filesystem>
#include <fstream>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"

namespace orv {

class SystemTree {
 public:
  void Write(const std::string& path, std::string_view text) {
    std::filesystem::create_directories((FFolder / path).parent_path());
    std::ofstream(FFolder / path, std::ios::binary) << text;
  }
  void Link(const std::string& path, const std::string& target) {
    std::filesystem::create_directories((FFolder / path).parent_path());
    std::filesystem::create_symlink(FFolder / target, FFolder / path);
  }
  void Remove(const std::string& path) { std::filesystem::remove_all(FFolder / path); }
  QString Path() const { return FromHostPath(FFolder.Path()); }

 private:
  base::testing::TemporaryFolder FFolder;
};

}  // namespace orv
