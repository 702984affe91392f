// Copies files and folders of the disk into the container.
#include <algorithm>
#include <cmath>

#include "base/scope_guard.h"
#include "container/engine/directory/paths.h"
#include "container/engine/entries/file_stream.h"
#include "container/engine/maintenance/host_files.h"
#include "container/streams/file_stream.h"

namespace orv {
namespace {

namespace fs = std::filesystem;

struct TSearch {
  fs::path Source;
  std::string Mask;
  uint32_t Attr;
  bool Recursive;
  std::vector<TCopiedFile> Found;

  void Collect(const TCopiedFile& folder) {
    std::vector<fs::path> paths;
    constexpr auto kOptions = fs::directory_options::skip_permission_denied;
    for (const auto& entry : fs::directory_iterator(Source / folder.OnHost, kOptions))
      paths.push_back(entry.path());
    std::ranges::sort(paths);
    std::vector<TCopiedFile> folders;
    for (const fs::path& path : paths) {
      const std::string name = EntryNameOf(path.filename());
      const fs::path onHost = folder.OnHost / path.filename();
      const uint32_t refused = HostAttributes(path) & kOnlyWhenAsked & ~Attr;
      // Links to folders are not followed, because they may lead back to a parent folder.
      if (fs::is_directory(path) && !fs::is_symlink(path) && refused == 0)
        folders.push_back({"", WithSeparator(folder.Folder) + name, onHost});
      else if (fs::is_regular_file(path) && refused == 0 && IsStrMatchPattern(name, Mask))
        Found.push_back({name, folder.Folder, onHost});
    }
    for (const TCopiedFile& inner : Recursive ? folders : std::vector<TCopiedFile>{}) {
      Found.push_back(inner);
      Collect(inner);
    }
  }
};

}  // namespace

int32_t TSingleFileSystem::ImportFiles(const std::string& sourcePath, const std::string& destPath,
                                       uint32_t attr, bool recursive,
                                       TSFSOverwriteMode overwriteMode, bool encryptFiles) {
  const std::string oldFolder = CurrentDir();
  const base::ScopeGuard goBack([&] { SetCurrentDir(oldFolder); });
  if (!destPath.empty() && (!ForceDirectories(destPath) || !SetCurrentDir(destPath))) return 0;

  bool cancel = false;
  const auto report = [&](double percent) {
    if (OnProgress) OnProgress(percent, cancel);
  };
  report(0);
  const fs::path source = sourcePath;
  TSearch search{source.has_parent_path() ? source.parent_path() : fs::path("."),
                 source.has_filename() ? EntryNameOf(source.filename()) : "*.*",
                 attr,
                 recursive,
                 {}};
  if (fs::is_directory(search.Source)) search.Collect({});
  int32_t done = 0;
  for (const TCopiedFile& file : search.Found) {
    if (cancel) break;
    ++done;
    try {
      ImportFile(search.Source / file.OnHost, file, overwriteMode, encryptFiles);
    } catch (const std::exception&) {
      cancel = true;
    }
    report(std::round(100.0 * done / search.Found.size()));
  }
  report(100);
  return done;
}

void TSingleFileSystem::ImportFile(const std::string& source, const TCopiedFile& file,
                                   TSFSOverwriteMode overwriteMode, bool encryptFile) {
  if (!file.Folder.empty()) ForceDirectories(file.Folder);
  if (file.Name.empty()) return;
  const std::string entry = WithSeparator(file.Folder) + file.Name;
  if (FileExists(entry) && !MayOverwrite(entry, source, overwriteMode)) return;
  std::string password;
  if (encryptFile && OnPassword) {
    bool skip = true;
    OnPassword(source, password, skip);
    if (skip) password.clear();
  }
  TFileStream content(source, TFileStream::Mode::Read);
  const auto report = [&](double percent) {
    if (OnFileProgress) OnFileProgress(percent, entry);
  };
  TSFSFileStream::StoreWhole(*this, entry, content, password, DefaultCompressionLevel(), report);
  const int32_t itemNo = FDirectory->FindByName(entry);
  TDirectoryElement item = FDirectory->ReadItem(itemNo);
  item.Attributes = HostAttributes(source);
  item.LastModifiedTime = HostFileTime(source);
  FDirectory->WriteItem(itemNo, item);
}

int32_t TSingleFileSystem::ImportFolder(const std::string& sourcePath, const std::string& destPath,
                                        bool recursive, TSFSOverwriteMode overwriteMode,
                                        bool encryptFiles) {
  if (!fs::is_directory(sourcePath)) return 0;
  const fs::path source = fs::canonical(sourcePath);
  const std::string name = EntryNameOf(source.filename());
  return ImportFiles(source / "*.*", WithSeparator(destPath) + name, faAnyFile, recursive,
                     overwriteMode, encryptFiles);
}

}  // namespace orv
