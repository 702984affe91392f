#include "container/engine/file_system/single_file_system.h"

#include <filesystem>

#include "container/engine/error.h"

namespace orv {

TSingleFileSystem::TSingleFileSystem(const std::string& fileName, uint32_t mode,
                                     const TContainerOptions& options)
    : FFileName(fileName), FPassword(options.Password), FOpenMode(mode) {
  // A container in memory starts with the content of the file, if it exists.
  if (mode == fmCreate && options.InMemory && std::filesystem::exists(fileName))
    mode = fmOpenReadWrite;
  Open(mode, options);
}

TSingleFileSystem::~TSingleFileSystem() {
  try {
    if (FPages) FPages->HostFile().FlushBuffers();
  } catch (const std::exception&) {
    // A destructor cannot report the error. Callers that need to know must call FlushFileBuffers
    // first.
  }
}

void TSingleFileSystem::Open(uint32_t mode, const TContainerOptions& options) {
  FPages = std::make_unique<TPageFileManager>(FFileName, mode, FPassword, options.Question,
                                              options.Answer, options.InMemory, options.Geometry);
  TSingleFileHeader& header = FPages->Header;
  if (std::vector<uint8_t> key;
      header.EncMethod != 0 && !CheckPassword(header.PasswordHeader, FPassword, key))
    throw ESFSError("TSingleFileSystem.Create - invalid password specified, file name = " +
                    Quoted(FFileName));
  if (mode == fmCreate) {
    header.CompressionLevel = static_cast<uint8_t>(options.DefaultCompressionLevel);
    FPages->SaveSFHeader();
  }
  OpenManagers();
}

void TSingleFileSystem::OpenManagers() {
  constexpr float kLastWithAbsoluteOffsets = 2.601F;
  FReadOnly = FPages->ReadOnly();
  FIsSFSRelativeOffsets = FPages->Header.Version > kLastWithAbsoluteOffsets;
  if (!Encrypted()) FPassword.clear();
  // Reading needs no free space, so the bitmaps may even be damaged.
  if (!FReadOnly) FFreeSpace = std::make_unique<TFreeSpaceManager>(*FPages);
  FDirectory = std::make_unique<TDIRManager>(*FPages, FFreeSpace.get());
  FMaps = std::make_unique<TUserFilePageMapManager>(*FPages, FFreeSpace.get());
}

void TSingleFileSystem::Reopen(uint32_t mode, const TContainerOptions& options) {
  FHandles.Clear();
  FMaps.reset();
  FDirectory.reset();
  FFreeSpace.reset();
  FPages.reset();
  FPassword = options.Password;
  Open(mode, options);
}

bool TSingleFileSystem::Fail(int32_t error) {
  FLastError = error;
  if (error == kContainerFull && OnDiskFull) OnDiskFull();
  return false;
}

int64_t TSingleFileSystem::Size() const {
  return FPages->HostFile().Size();
}

int64_t TSingleFileSystem::DiskFree() const {
  return FFreeSpace ? FFreeSpace->GetFreePageCount()
                    : TFreeSpaceManager(*FPages).GetFreePageCount();
}

TSFSCompressionLevel TSingleFileSystem::DefaultCompressionLevel() const {
  return static_cast<TSFSCompressionLevel>(FPages->Header.CompressionLevel);
}

void TSingleFileSystem::SetDefaultCompressionLevel(TSFSCompressionLevel value) {
  FPages->Header.CompressionLevel = static_cast<uint8_t>(value);
  if (!FPages->SaveSFHeader())
    throw ESFSError("TSingleFileSystem.SetDefaultCompressionLevel - Stream write error");
}

bool TSingleFileSystem::InMemory() const {
  return FPages->HostFile().InMemory();
}

void TSingleFileSystem::SetInMemory(bool value) {
  FPages->HostFile().SetInMemory(value);
}

void TSingleFileSystem::FlushFileBuffers() {
  FPages->HostFile().FlushBuffers();
}

}  // namespace orv
