// Copies entries and folders of the container to the disk.
#include <cmath>

#include "container/engine/directory/paths.h"
#include "container/engine/entries/file_stream.h"
#include "container/engine/error.h"
#include "container/engine/maintenance/host_files.h"

namespace orv {
namespace {

namespace fs = std::filesystem;

struct TSearch {
  const TSingleFileSystem& Container;
  std::string Source;  // with a separator at its end, or empty
  std::string Mask;
  uint32_t Attr;
  bool Recursive;
  std::vector<TCopiedFile> Found;

  void Collect(const TCopiedFile& folder) {
    const std::string path = Source + WithSeparator(folder.Folder);
    std::vector<TCopiedFile> folders;
    TSearchRec found;
    for (auto result = Container.FindFirst(path + "*.*", Attr, found); result == kFound;
         result = Container.FindNext(found)) {
      const bool isFolder = (found.Attr & faDirectory) != 0;
      if (!isFolder && !IsStrMatchPattern(found.Name, Mask)) continue;
      const fs::path onHost = folder.OnHost / HostNameOf(found.Name);
      if (isFolder)
        folders.push_back({"", WithSeparator(folder.Folder) + found.Name, onHost});
      else
        Found.push_back({found.Name, folder.Folder, onHost});
    }
    for (const TCopiedFile& inner : Recursive ? folders : std::vector<TCopiedFile>{}) {
      Found.push_back(inner);
      Collect(inner);
    }
  }
};

}  // namespace

int32_t TSingleFileSystem::ExportFiles(const std::string& sourcePath, const std::string& destPath,
                                       uint32_t attr, bool recursive,
                                       TSFSOverwriteMode overwriteMode) {
  const fs::path target = destPath.empty() ? fs::path(".") : fs::path(destPath);
  std::error_code error;
  fs::create_directories(target, error);
  if (!fs::is_directory(target)) return 0;

  bool cancel = false;
  const auto report = [&](double percent) {
    if (OnProgress) OnProgress(percent, cancel);
  };
  report(0);
  const auto [source, mask] = SplitSearchPath(sourcePath);
  TSearch search{*this, source, mask, attr, recursive, {}};
  if (search.Source.empty() || DirectoryExists(search.Source)) search.Collect({});
  size_t done = 0;
  int32_t files = 0;
  for (const TCopiedFile& file : search.Found) {
    if (cancel) break;
    if (file.Name.empty()) {
      fs::create_directories(target / file.OnHost);
    } else {
      ExportFile(search.Source + WithSeparator(file.Folder) + file.Name, target / file.OnHost,
                 overwriteMode);
      ++files;
    }
    report(std::round(100.0 * ++done / search.Found.size()));
  }
  report(100);
  return files;
}

bool TSingleFileSystem::MayOverwrite(const std::string& existing, const std::string& replacement,
                                     TSFSOverwriteMode mode) const {
  bool overwrite = mode == TSFSOverwriteMode::omAlways;
  if (mode == TSFSOverwriteMode::omPrompt && OnOverwritePrompt)
    OnOverwritePrompt(existing, replacement, overwrite);
  return overwrite;
}

void TSingleFileSystem::ExportFile(const std::string& entry, const std::string& target,
                                   TSFSOverwriteMode overwriteMode) {
  if (fs::exists(target)) {
    if (!MayOverwrite(target, entry, overwriteMode)) return;
    std::error_code error;
    if (!fs::is_regular_file(target) || fs::equivalent(target, FFileName, error))
      throw ESFSError("Error in TSingleFileSystem.ExportFiles - file '" + target +
                      "' cannot be overwritten.");
  }
  TSFSFileStream stream(*this, entry, fmOpenRead, FPassword);
  stream.OnProgress = [&](double percent) {
    if (OnFileProgress) OnFileProgress(percent, target);
  };
  stream.SaveToFile(target);
  SetHostFileTime(target, FindItem(entry)->LastModifiedTime);
  SetHostAttributes(target, FileGetAttr(entry));
}

int32_t TSingleFileSystem::ExportFolder(const std::string& sourcePath, const std::string& destPath,
                                        bool recursive, TSFSOverwriteMode overwriteMode) {
  if (!DirectoryExists(sourcePath)) return 0;
  const int32_t itemNo = FDirectory->FindByName(sourcePath);
  fs::path target = destPath;
  if (itemNo >= 0) target /= HostNameOf(std::string(FDirectory->ReadItem(itemNo).Name()));
  return ExportFiles(WithSeparator(FDirectory->GetFullFilePath(itemNo)) + "*.*", target, faAnyFile,
                     recursive, overwriteMode);
}

}  // namespace orv
