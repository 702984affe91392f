// A file system in a single file with named entries and folders. Each entry is compressed, and
// enciphered if it has a password. A container object must only be used by one thread at a time.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "container/codecs/block_compression.h"
#include "container/engine/directory/dir_manager.h"
#include "container/engine/file_system/events.h"
#include "container/engine/pages/page_map.h"

namespace orv {

using TSFSCompressionLevel = TSFSCompressionLevel1;

struct TNewPassword;
struct TCopiedFile;

struct TContainerOptions {
  std::string Password;
  std::string Question;
  std::string Answer;
  // The default compression level for a new container. An existing container has its own.
  TSFSCompressionLevel DefaultCompressionLevel = TSFSCompressionLevel::sfsNone;
  bool InMemory = false;
  TContainerGeometry Geometry;  // of a new container
};

// Names, passwords, questions and answers are in Windows-1252. Names of host files are in UTF-8.
// The name of an entry can contain a path, which begins at the current folder, or at the root if it
// begins with "\".
class ZELCORE02_EXPORT TSingleFileSystem {
 public:
  // fmCreate makes a new container, any other mode opens one. Throws when that fails.
  TSingleFileSystem(const std::string& fileName, uint32_t mode,
                    const TContainerOptions& options = {});
  TSingleFileSystem(const TSingleFileSystem&) = delete;
  ~TSingleFileSystem();

  TSFSProgressEvent OnProgress;
  TSFSFileProgressEvent OnFileProgress;
  TSFSOverwritePromptEvent OnOverwritePrompt;
  TSFSDiskFullEvent OnDiskFull;
  TSFSOnPasswordEvent OnPassword;

  // Accesses entries by their handles. An unknown handle has no effect. FileRead throws an
  // exception if the entry's page map is damaged. Other errors result in fewer bytes than
  // requested, and an error code in LastError.
  int32_t FileCreate(const std::string& fileName, const std::string& password = {},
                     const std::string& question = {}, const std::string& answer = {});
  int32_t FileOpen(const std::string& fileName, uint32_t mode, const std::string& password = {},
                   const std::string& question = {}, const std::string& answer = {});
  void FileClose(int32_t handle);
  int64_t FileRead(int32_t handle, void* buffer, int64_t count);
  int64_t FileWrite(int32_t handle, const void* buffer, int64_t count);
  int64_t FileSeek(int32_t handle, int64_t offset, TSeekOrigin origin);
  int64_t FileSetSize(int32_t handle, int64_t size);
  int64_t FileSize(int32_t handle) const;
  void FlushFileBuffers();

  // Returns whether there is an entry or a folder with this name.
  bool FileExists(const std::string& fileName) const;
  // Deletes an entry or an empty folder. Returns false for an open entry and for a folder that is
  // not empty.
  bool DeleteFile(const std::string& fileName);
  bool RenameFile(const std::string& oldName, const std::string& newName);
  // The copy keeps password, attributes and compression. An entry is never copied onto itself.
  bool CopyFile(const std::string& oldName, const std::string& newName,
                const std::string& password = {});
  bool MoveFile(const std::string& oldName, const std::string& newName,
                const std::string& password = {});
  uint32_t FileGetAttr(const std::string& fileName) const;
  int32_t FileSetAttr(const std::string& fileName, uint32_t attr);
  int32_t FileAge(const std::string& fileName) const;
  int32_t FileGetDate(int32_t handle) const;
  int32_t FileSetDate(int32_t handle, int32_t age);
  TSearchResult FindFirst(const std::string& path, uint32_t attr, TSearchRec& found) const;
  TSearchResult FindNext(TSearchRec& found) const;
  void FindClose(TSearchRec& found) const;
  std::string CurrentDir() const;
  bool SetCurrentDir(const std::string& dir);
  bool CreateDir(const std::string& dir);
  bool RemoveDir(const std::string& dir);
  bool ForceDirectories(const std::string& dir);
  bool DirectoryExists(const std::string& name) const;

  // Returns whether the container has a password.
  bool Encrypted() const;
  const std::string& Password() const { return FPassword; }
  std::string ControlQuestion() const;
  bool IsFileEncrypted(const std::string& fileName) const;
  bool IsPasswordValid(const std::string& fileName, const std::string& password) const;
  std::string GetControlQuestion(const std::string& fileName) const;
  bool RestorePasswordByControlAnswer(const std::string& fileName, const std::string& answer,
                                      std::string& password) const;
  bool GetPasswordHeader(const std::string& fileName, TPasswordHeader& header) const;
  bool SetPasswordHeader(const std::string& fileName, const TPasswordHeader& header);

  int64_t Size() const;
  int64_t DiskFree() const;
  TSFSCompressionLevel DefaultCompressionLevel() const;
  void SetDefaultCompressionLevel(TSFSCompressionLevel value);
  bool InMemory() const;
  void SetInMemory(bool value);
  const std::string& FileName() const { return FFileName; }
  bool ReadOnly() const { return FReadOnly; }
  bool IsSFSRelativeOffsets() const { return FIsSFSRelativeOffsets; }
  int32_t LastError() const { return FLastError; }

  // The container is saved as a single part. Loading keeps the old content until the new one has
  // been opened.
  void SaveToStream(TStream& stream);
  void SaveToFile(const std::string& fileName);
  void LoadFromStream(TStream& stream);
  void LoadFromFile(const std::string& fileName);

  // Writes the contents to a new file, which replaces this one. Damaged entries are either kept as
  // far as they can be read, or removed. All entries must be closed. If that fails, returns false,
  // keeps the old file and sets `log` to the reason.
  bool Repair(std::string& log, bool deleteCorruptedFiles);
  // Changes the container's password. If the password is the same, only the question and answer are
  // changed.
  bool ChangeEncryption(const std::string& newPassword, const std::string& newQuestion,
                        const std::string& newAnswer);
  // Changes the password of all entries that match the mask. Returns whether any entry was stored
  // anew.
  bool ChangeFilesEncryption(const std::string& fileMask, const std::string& oldPassword,
                             const std::string& newPassword, const std::string& newQuestion,
                             const std::string& newAnswer);

  // These copy files between folders of the disk and of the container. They return how many files
  // were copied.
  int32_t ImportFiles(const std::string& sourcePath, const std::string& destPath, uint32_t attr,
                      bool recursive, TSFSOverwriteMode overwriteMode, bool encryptFiles);
  int32_t ImportFolder(const std::string& sourcePath, const std::string& destPath, bool recursive,
                       TSFSOverwriteMode overwriteMode, bool encryptFiles);
  int32_t ExportFiles(const std::string& sourcePath, const std::string& destPath, uint32_t attr,
                      bool recursive, TSFSOverwriteMode overwriteMode);
  int32_t ExportFolder(const std::string& sourcePath, const std::string& destPath, bool recursive,
                       TSFSOverwriteMode overwriteMode);

  bool IsFolderEmpty(const std::string& dir) const;
  // These return how many files were deleted.
  int32_t DeleteFiles(const std::string& path, uint32_t attr, bool recursive);
  int32_t DeleteFolder(const std::string& dir);

  // Runs a program that is stored in the container, or opens another file with the user's program
  // for its type. The default working folder is the temporary folder.
  bool RunApplication(const std::string& fileName, const std::vector<std::string>& parameters = {},
                      const std::string& directory = {});
  // Loads a shared library that is stored in the container. Returns the handle of dlopen, or null.
  void* LoadLibrary(const std::string& fileName);

 private:
  friend class TSFSFileStream;
  friend class TContainerRebuild;

  struct TUserFileHandle {
    int32_t FileID = -1;
    int64_t Position = 0;
    uint32_t Mode = 0;
    std::optional<ContainerCipher> Cipher;  // set if the entry has its own password
    // New content that no directory element refers to yet.
    std::optional<TDirectoryElement> Detached;
  };

  void Open(uint32_t mode, const TContainerOptions& options);
  void OpenManagers();
  // Continues with the file that has replaced the one of this container.
  void Reopen(uint32_t mode, const TContainerOptions& options);
  void ReplaceOnDisk(TStream& stream);
  void ReplaceInMemory(TStream& stream);

  bool RebuildInPlace(std::string& log, bool deleteCorruptedFiles, const TNewPassword* newPassword);

  void ImportFile(const std::string& source, const TCopiedFile& file,
                  TSFSOverwriteMode overwriteMode, bool encryptFile);
  void ExportFile(const std::string& entry, const std::string& target,
                  TSFSOverwriteMode overwriteMode);
  bool MayOverwrite(const std::string& existing, const std::string& replacement,
                    TSFSOverwriteMode mode) const;
  std::string ExportToTemporaryFolder(const std::string& fileName);

  bool Fail(int32_t error);
  const TDirectoryElement* FindItem(const std::string& fileName) const;
  const TDirectoryElement& ItemOf(const TUserFileHandle& handle) const;
  void StoreItem(TUserFileHandle& handle, const TDirectoryElement& item);
  void DeleteItem(int32_t itemNo);
  TIntegerArray TakeAllPages(TDirectoryElement& item);
  bool AcceptPassword(const std::string& fileName, const TDirectoryElement& item,
                      std::string& password);
  bool ReadPart(const TUserFileHandle& handle, int32_t pageNo, size_t offset,
                std::span<uint8_t> part);
  bool WritePart(const TUserFileHandle& handle, int32_t pageNo, size_t offset,
                 std::span<const uint8_t> part, bool isNew);
  void ClearBehindEnd(const TUserFileHandle& handle, const TDirectoryElement& item);

  // Creates new content with its own handle. If it is attached to an entry, it replaces the entry's
  // content in a single step, and the handle refers to the entry. If it is closed before that, the
  // content is deleted.
  int32_t OpenDetached(const TDirectoryElement& like, const std::optional<ContainerCipher>& cipher);
  void AttachContent(int32_t handle, const std::string& fileName);
  // Sets the pages, password and attributes of an entry to those of `content` in a single step.
  // Creates the entry if it does not exist. Returns its element number, or -1 if the directory is
  // full.
  int32_t PutContent(const std::string& fileName, const TDirectoryElement& content);
  // Sets the password of an entry, and returns the cipher for it.
  static std::optional<ContainerCipher> SetPassword(TDirectoryElement& item,
                                                    const std::string& password,
                                                    const std::string& question,
                                                    const std::string& answer);

  std::string FFileName;
  std::string FPassword;
  uint32_t FOpenMode;
  bool FReadOnly = false;
  bool FIsSFSRelativeOffsets = true;
  int32_t FLastError = kNoError;
  std::unique_ptr<TPageFileManager> FPages;
  std::unique_ptr<TFreeSpaceManager> FFreeSpace;  // none in a read-only container
  std::unique_ptr<TDIRManager> FDirectory;
  std::unique_ptr<TUserFilePageMapManager> FMaps;
  TSortedPtrArray<TUserFileHandle> FHandles;
};

}  // namespace orv
