#include "container/streams/file_stream.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "container/streams/move_all.h"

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

}  // namespace

TFileStream::TFileStream(const std::string& fileName, Mode mode)
    : FDescriptor(open(fileName.c_str(), OpenFlags(mode) | O_CLOEXEC, 0666)) {
  if (FDescriptor < 0) throw std::system_error(errno, std::generic_category(), fileName);
}

TFileStream::~TFileStream() {
  close(FDescriptor);
}

int64_t TFileStream::Read(void* buffer, int64_t count) {
  return MoveAll(count, [&](int64_t done, int64_t left) {
    return read(FDescriptor, static_cast<char*>(buffer) + done, left);
  });
}

int64_t TFileStream::Write(const void* buffer, int64_t count) {
  return MoveAll(count, [&](int64_t done, int64_t left) {
    return write(FDescriptor, static_cast<const char*>(buffer) + done, left);
  });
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
