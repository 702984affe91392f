// Reads and writes a whole container as a sequence of bytes.
#include "container/engine/error.h"
#include "container/engine/file_system/single_file_system.h"
#include "container/engine/host/replacement.h"
#include "container/streams/file_stream.h"
#include "container/streams/memory_stream.h"

namespace orv {

void TSingleFileSystem::SaveToStream(TStream& stream) {
  FPages->HostFile().SaveToStream(stream);
}

void TSingleFileSystem::SaveToFile(const std::string& fileName) {
  // Throws when the file is a container that is open for writing, including this one.
  THostFileReplacement file(fileName);
  {
    TFileStream stream(file.Path(), TFileStream::Mode::ReadWrite);
    SaveToStream(stream);
  }
  file.Commit();
}

void TSingleFileSystem::LoadFromFile(const std::string& fileName) {
  TFileStream stream(fileName, TFileStream::Mode::Read);
  LoadFromStream(stream);
}

void TSingleFileSystem::LoadFromStream(TStream& stream) {
  if (FReadOnly) throw ESFSError("TSingleFileSystem.LoadFromStream - file is in read only mode!");
  if (InMemory())
    ReplaceInMemory(stream);
  else
    ReplaceOnDisk(stream);
}

void TSingleFileSystem::ReplaceInMemory(TStream& stream) {
  TMemoryStream old;
  SaveToStream(old);
  const auto load = [&](TStream& content) {
    FHandles.Clear();
    FPages->LoadFromStream(content);
    OpenManagers();
  };
  try {
    load(stream);
  } catch (const std::exception&) {
    load(old);
    throw;
  }
}

void TSingleFileSystem::ReplaceOnDisk(TStream& stream) {
  TContainerOptions options;
  options.Password = FPassword;
  {
    THostFileReplacement next(FFileName, &FPages->HostFile());
    {
      TSFSHugeFile file(next.Path(), false, true);
      if (!file.Open(true))
        throw ESFSError("TSingleFileSystem.LoadFromStream - Stream write error");
      file.LoadFromStream(stream);
    }
    TSingleFileSystem(next.Path(), fmOpenReadWrite, options);
    next.Commit();
  }
  Reopen(FOpenMode == fmCreate ? fmOpenReadWrite | fmShareDenyWrite : FOpenMode, options);
}

}  // namespace orv
