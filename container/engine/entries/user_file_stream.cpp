#include "container/engine/entries/user_file_stream.h"

#include "container/engine/error.h"

namespace orv {

TSFSUserFileStream::TSFSUserFileStream(TSingleFileSystem& container, const std::string& fileName,
                                       uint32_t mode, const std::string& password,
                                       const std::string& question, const std::string& answer)
    : TSFSUserFileStream(container, fileName,
                         container.FileOpen(fileName, mode, password, question, answer)) {
  if (FHandle < 0)
    throw ESFSError("TSFSUserFileStream.Create - unable to open file " + Quoted(fileName));
}

TSFSUserFileStream::TSFSUserFileStream(TSingleFileSystem& container, const std::string& fileName,
                                       int32_t handle)
    : FSFSHandle(container), FFileName(fileName), FHandle(handle) {}

TSFSUserFileStream::~TSFSUserFileStream() {
  FSFSHandle.FileClose(FHandle);
}

int64_t TSFSUserFileStream::Read(void* buffer, int64_t count) {
  return FSFSHandle.FileRead(FHandle, buffer, count);
}

int64_t TSFSUserFileStream::Write(const void* buffer, int64_t count) {
  return FSFSHandle.FileWrite(FHandle, buffer, count);
}

int64_t TSFSUserFileStream::Seek(int64_t offset, TSeekOrigin origin) {
  return FSFSHandle.FileSeek(FHandle, offset, origin);
}

void TSFSUserFileStream::SetSize(int64_t newSize) {
  if (FSFSHandle.FileSetSize(FHandle, newSize) != newSize)
    throw ESFSError("TSFSUserFileStream.SetSize - no room for " + std::to_string(newSize) +
                    " bytes");
}

int64_t TSFSUserFileStream::Size() {
  return FSFSHandle.FileSize(FHandle);
}

}  // namespace orv
