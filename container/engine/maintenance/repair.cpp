// Rebuilds a container in place, and changes its passwords.
#include "container/engine/directory/paths.h"
#include "container/engine/entries/file_stream.h"
#include "container/engine/error.h"
#include "container/engine/host/replacement.h"
#include "container/engine/maintenance/rebuild.h"

namespace orv {

bool TSingleFileSystem::Repair(std::string& log, bool deleteCorruptedFiles) {
  return RebuildInPlace(log, deleteCorruptedFiles, nullptr);
}

bool TSingleFileSystem::RebuildInPlace(std::string& log, bool deleteCorruptedFiles,
                                       const TNewPassword* newPassword) {
  log.clear();
  if (FReadOnly || InMemory()) return false;
  if (FHandles.ItemCount() > 0) {
    log = "Files are open.";
    return false;
  }
  if (const int64_t free = FPages->DiskFree(); free > 0 && free < Size()) {
    log = "Not enough space.";
    return Fail(kContainerFull);
  }
  bool replaced = false;
  try {
    THostFileReplacement file(FFileName, &FPages->HostFile());
    TContainerRebuild rebuild(*this);
    rebuild.DeleteCorruptedFiles = deleteCorruptedFiles;
    rebuild.NewPassword = newPassword;
    bool cancel = false;
    rebuild.OnProgress = [&](double percent) {
      if (OnProgress) OnProgress(percent, cancel);
      return !cancel;
    };
    if (rebuild.Run(file.Path(), log)) {
      FLastError = kNotRenamed;
      file.Commit();
      FLastError = kNoError;
      replaced = true;
    } else {
      log += "RepairFile cancelled. Original file restored.\r\n";
    }
  } catch (const std::exception& error) {
    log += std::string("Critical error occured. Original file restored.\r\n") + error.what();
  }
  if (!replaced) return false;
  const std::string folder = CurrentDir();
  TContainerOptions options;
  options.Password = newPassword ? newPassword->Password : FPassword;
  Reopen(fmOpenReadWrite, options);
  SetCurrentDir(folder);
  if (bool ignored = false; OnProgress) OnProgress(100, ignored);
  return true;
}

bool TSingleFileSystem::ChangeEncryption(const std::string& newPassword,
                                         const std::string& newQuestion,
                                         const std::string& newAnswer) {
  if (FReadOnly) return false;
  if (newPassword != FPassword) {
    const TNewPassword change{newPassword, newQuestion, newAnswer};
    std::string log;
    return RebuildInPlace(log, false, &change);
  }
  if (!Encrypted()) return true;
  // The data key stays the same, so the pages need not be encrypted again.
  TPasswordHeader& header = FPages->Header.PasswordHeader;
  std::vector<uint8_t> key;
  CheckPassword(header, FPassword, key);
  CreatePasswordHeader(header, FPassword, newQuestion, newAnswer, key);
  return FPages->SaveSFHeader();
}

bool TSingleFileSystem::ChangeFilesEncryption(const std::string& fileMask,
                                              const std::string& oldPassword,
                                              const std::string& newPassword,
                                              const std::string& newQuestion,
                                              const std::string& newAnswer) {
  const std::string folder = SplitSearchPath(fileMask).Folder;
  bool changed = false;
  TSearchRec found;
  for (auto result = FindFirst(fileMask, faAnyFile & ~faDirectory, found); result == kFound;
       result = FindNext(found)) {
    const std::string name = folder + found.Name;
    std::string password = oldPassword;
    if (!AcceptPassword(name, *FindItem(name), password)) continue;
    TSFSFileStream(*this, name, fmOpenReadWrite, password)
        .ChangeEncryption(newPassword, newQuestion, newAnswer);
    changed = true;
  }
  return changed;
}

}  // namespace orv
