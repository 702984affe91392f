// The directory of a container with its pages, the current folder, and the open entries.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "container/engine/directory/dir_array.h"
#include "container/engine/directory/search.h"
#include "container/engine/pages/free_space.h"

namespace orv {

class ZELCORE02_EXPORT TDIRManager {
 public:
  // Throws when a directory page is missing or damaged. If `freeSpace` is null, no elements can be
  // added.
  TDIRManager(TPageFileManager& pageFile, TFreeSpaceManager* freeSpace);

  const TDIRArray& Items() const { return FDIR; }
  const TDirectoryElement& ReadItem(int32_t itemNo) const { return FDIR.ReadItem(itemNo); }
  // WriteItem and AddItem throw when the element cannot be stored, and leave the directory
  // unchanged.
  void WriteItem(int32_t itemNo, const TDirectoryElement& item);
  // Returns the new element's number. If the container is full, returns -1 and sets LastError.
  int32_t AddItem(const TDirectoryElement& item);

  // Returns an element number, kRootFolder, kInvalidPath or kNotFound.
  int32_t FindByName(const std::string& fileName) const {
    return FDIR.FindFileByName(fileName, FCurrentDir);
  }
  std::string GetFullFilePath(int32_t itemNo) const { return FDIR.GetFullFilePath(itemNo); }

  // Adds a file or folder with the properties of `item`, except its name, folder and times. Returns
  // -1 if that is impossible. There must be no entry with this name yet.
  int32_t FileCreate(const std::string& fileName, TDirectoryElement item);
  // Counts the file as open, and returns its element number. Returns -1 if there is no such file.
  int32_t FileOpen(const std::string& fileName);
  void AddOpenFile(int32_t itemNo) { ++FOpenedFiles[itemNo]; }
  void FileClose(int32_t itemNo);
  int32_t GetOpenFiles(int32_t itemNo) const;

  // These return whether they succeeded. A renamed folder keeps its content.
  bool RenameFile(const std::string& oldName, const std::string& newName);
  bool CreateDir(const std::string& dir);
  bool ForceDirectories(const std::string& dir);
  bool RemoveDir(const std::string& dir);
  bool DirectoryExists(const std::string& name) const;

  std::string GetCurrentDir() const { return FDIR.GetFullFilePath(FCurrentDir); }
  bool SetCurrentDir(const std::string& dir);

  TSearchResult FindFirst(const std::string& path, uint32_t attr, TSearchRec& found) const;
  TSearchResult FindNext(TSearchRec& found) const;
  void FindClose(TSearchRec& found) const { found = {}; }

  int32_t LastError() const { return FLastError; }

 private:
  // The existing folder and the valid name for a new entry.
  struct TTarget {
    int32_t Folder;
    std::string Name;
  };

  void Load();
  void WriteDirPage(size_t page);
  bool AppendDirPage();
  bool IsFolder(int32_t itemNo) const;
  std::optional<TTarget> FindTarget(std::string path) const;
  TSearchResult Fill(TSearchRec& found) const;

  TPageFileManager& FPageFile;
  TFreeSpaceManager* FFreeSpace;
  const int32_t FDIRElementsPerPage;
  TIntegerArray FDIRPageMap;
  TDIRArray FDIR;
  TIntegerArray FOpenedFiles;
  int32_t FCurrentDir = kRootFolder;
  int32_t FLastError = kNoError;
};

}  // namespace orv
