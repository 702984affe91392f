#include "container/engine/host/part_file.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <system_error>
#include <utility>

#include "container/engine/error.h"
#include "container/engine/host/volume.h"
#include "container/streams/move_all.h"

namespace orv {
namespace {

// Allows only one writer, because two would not know of each other's changes to the free pages. The
// lock ends when the descriptor is closed. The locked byte is far behind the end of any file.
bool LockForWriting(int descriptor) {
  struct flock lock {};
  lock.l_type = F_WRLCK;
  lock.l_whence = SEEK_SET;
  lock.l_start = int64_t{1} << 62;
  lock.l_len = 1;
  return fcntl(descriptor, F_OFD_SETLK, &lock) == 0 || (errno != EAGAIN && errno != EACCES);
}

// Returns true on file systems without locks. Network drives turn flock into a lock on all bytes,
// which would collide with our own locks on single bytes of the same file.
bool LockForUse(int descriptor, bool exclusive) {
  return IsOnNetworkDrive(descriptor) ||
         flock(descriptor, (exclusive ? LOCK_EX : LOCK_SH) | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::error_code NoteFailure(int error) {
  return LastDiskFailure() = std::error_code(error, std::generic_category());
}

}  // namespace

std::error_code& LastDiskFailure() {
  thread_local std::error_code failure;
  return failure;
}

TSFSAbstractFile::~TSFSAbstractFile() = default;

void TSFSAbstractFile::CopyFrom(TSFSAbstractFile& source) {
  std::vector<char> buffer(1 << 19);
  for (int64_t at = 0, size = source.Size(); at < size;) {
    const int64_t got = source.ReadAt(at, buffer.data(), buffer.size());
    if (got <= 0) throw ESFSError("TSFSAbstractFile.ReadBuffer - Stream read error");
    if (WriteAt(at, buffer.data(), got) != got)
      throw ESFSError("TSFSAbstractFile.WriteBuffer - Stream write error");
    at += got;
  }
}

bool TSFSDiskFile::Open(bool create) {
  Close();
  const int access = FReadOnly ? O_RDONLY : O_RDWR;
  const int descriptor =
      open(FFileName.c_str(), access | (create ? O_CREAT : 0) | O_CLOEXEC | O_NONBLOCK, 0666);
  if (descriptor < 0) return false;
  struct stat info {};
  // The file must not be emptied before it is locked, because another program may be using it.
  const bool opened = fstat(descriptor, &info) == 0 && S_ISREG(info.st_mode) &&
                      LockForUse(descriptor, FExclusive) &&
                      (FReadOnly || LockForWriting(descriptor)) &&
                      (!create || ftruncate(descriptor, 0) == 0);
  if (!opened) {
    close(descriptor);
    return false;
  }
  FHandle = descriptor;
  return true;
}

void TSFSDiskFile::Close() {
  if (FHandle >= 0) close(std::exchange(FHandle, -1));
}

int64_t TSFSDiskFile::ReadAt(int64_t position, void* buffer, int64_t count) {
  return MoveAll(count, [&](int64_t done, int64_t left) {
    return pread(FHandle, static_cast<char*>(buffer) + done, left, position + done);
  });
}

int64_t TSFSDiskFile::WriteAt(int64_t position, const void* buffer, int64_t count) {
  const int64_t written = MoveAll(count, [&](int64_t done, int64_t left) {
    return pwrite(FHandle, static_cast<const char*>(buffer) + done, left, position + done);
  });
  if (written < count) NoteFailure(errno);
  return written;
}

int64_t TSFSDiskFile::Size() const {
  struct stat info {};
  return fstat(FHandle, &info) == 0 ? info.st_size : 0;
}

void TSFSDiskFile::SetSize(int64_t newSize) {
  const int64_t size = Size();
  int error = EOPNOTSUPP;
  // Allocates the space now, so that a full disk is noticed before anything is written.
  if (newSize > size) {
    do {
      error = fallocate(FHandle, 0, size, newSize - size) == 0 ? 0 : errno;
    } while (error == EINTR);
  }
  if (error == EOPNOTSUPP || error == ENOSYS) error = ftruncate(FHandle, newSize) == 0 ? 0 : errno;
  if (error != 0) throw std::system_error(NoteFailure(error), FFileName);
}

void TSFSDiskFile::FlushBuffers() {
  if (FHandle >= 0 && !FReadOnly && fdatasync(FHandle) != 0 && errno != EINVAL)
    throw std::system_error(NoteFailure(errno), FFileName);
}

bool TSFSMemoryFile::Open(bool create) {
  if (!create)
    throw ESFSError("TSFSMemoryFile.Open - File cannot be open, only creation is available.");
  FBytes.clear();
  return true;
}

int64_t TSFSMemoryFile::ReadAt(int64_t position, void* buffer, int64_t count) {
  const int64_t moved = std::clamp<int64_t>(Size() - position, 0, count);
  if (moved > 0) std::memcpy(buffer, FBytes.data() + position, moved);
  return moved;
}

int64_t TSFSMemoryFile::WriteAt(int64_t position, const void* buffer, int64_t count) {
  if (position + count > Size()) FBytes.resize(position + count);
  if (count > 0) std::memcpy(FBytes.data() + position, buffer, count);
  return count;
}

}  // namespace orv
