#include "container/streams/file_stream.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

namespace orv {
namespace {

int OpenFlags(TFileStream::Mode mode) {
  switch (mode) {
    case TFileStream::Mode::Read:
      return O_RDONLY;
    case TFileStream::Mode::ReadWrite:
      return O_RDWR;
    case TFileStream::Mode::Create:
      return O_RDWR | O_CREAT | O_TRUNC;
  }
  return O_RDONLY;
}

// Goes on after interruptions and short transfers, until nothing moves any more.
template <typename Byte, typename Call>
int64_t MoveAll(int descriptor, Byte* bytes, int64_t count, Call call) {
  int64_t moved = 0;
  while (moved < count) {
    const ssize_t part = call(descriptor, bytes + moved, count - moved);
    if (part < 0 && errno == EINTR) continue;
    if (part <= 0) break;
    moved += part;
  }
  return moved;
}

}  // namespace

TFileStream::TFileStream(const std::string& fileName, Mode mode)
    : FDescriptor(open(fileName.c_str(), OpenFlags(mode) | O_CLOEXEC, 0666)) {
  if (FDescriptor < 0) throw std::system_error(errno, std::generic_category(), fileName);
}

TFileStream::~TFileStream() {
  close(FDescriptor);
}

int64_t TFileStream::Read(void* buffer, int64_t count) {
  return MoveAll(FDescriptor, static_cast<char*>(buffer), count, ::read);
}

int64_t TFileStream::Write(const void* buffer, int64_t count) {
  return MoveAll(FDescriptor, static_cast<const char*>(buffer), count, ::write);
}

int64_t TFileStream::Seek(int64_t offset, TSeekOrigin origin) {
  constexpr int kWhence[] = {SEEK_SET, SEEK_CUR, SEEK_END};
  const off_t position = lseek(FDescriptor, offset, kWhence[static_cast<int>(origin)]);
  if (position < 0) throw std::system_error(errno, std::generic_category(), "Stream seek error");
  return position;
}

void TFileStream::SetSize(int64_t newSize) {
  if (ftruncate(FDescriptor, newSize) != 0)
    throw std::system_error(errno, std::generic_category(), "Stream size error");
}

}  // namespace orv
