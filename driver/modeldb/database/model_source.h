// The source of a model's description: a block of the built-in database or a text file of the same
// form.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

class ModelSource {
 public:
  // `block` is the 1-based number that FindCDatBlockByName returns.
  ModelSource(int block) : FBlock(block) {}
  // The path must outlive the source.
  ModelSource(std::string_view path) : FPath(path) {}
  ModelSource(const std::string& path) : FPath(path) {}
  ModelSource(const char* path) : FPath(path) {}

  bool IsPath() const { return FBlock == 0; }
  int Block() const { return FBlock; }
  std::string_view Path() const { return FPath; }

 private:
  int FBlock = 0;
  std::string_view FPath;
};

// Returns the block for a printer's data file: the one with the same name as the file, or else the
// one that the file's own section "FileInfo" names as its base, or else the first.
int ResolveModelSource(const ModelSource& source);

}  // namespace thermdrv
