#include "container/streams/stream.h"

#include <algorithm>
#include <vector>

namespace orv {

TStream::~TStream() = default;

int64_t TStream::Size() {
  const int64_t position = Position();
  const int64_t size = Seek(0, TSeekOrigin::End);
  SetPosition(position);
  return size;
}

void TStream::ReadBuffer(void* buffer, int64_t count) {
  if (count != 0 && Read(buffer, count) != count)
    throw EStreamError(std::string(ClassName()) + ".ReadBuffer - Stream read error");
}

void TStream::WriteBuffer(const void* buffer, int64_t count) {
  if (count != 0 && Write(buffer, count) != count)
    throw EStreamError(std::string(ClassName()) + ".WriteBuffer - Stream write error");
}

int64_t TStream::CopyFrom(TStream& source, int64_t count) {
  constexpr int64_t kChunk = 1 << 19;
  if (count == 0) {
    source.SetPosition(0);
    count = source.Size();
  }
  std::vector<char> buffer(std::min(count, kChunk));
  for (int64_t left = count; left > 0;) {
    const int64_t part = std::min(left, kChunk);
    source.ReadBuffer(buffer.data(), part);
    WriteBuffer(buffer.data(), part);
    left -= part;
  }
  return count;
}

std::string TStream::ReadAll() {
  // A damaged stream may state any size. Reserving memory costs nothing until it is used.
  constexpr int64_t kMostReserved = 1 << 29;
  constexpr int64_t kChunk = 1 << 19;
  std::string bytes;
  SetPosition(0);
  const int64_t size = Size();
  bytes.reserve(std::clamp<int64_t>(size, 0, kMostReserved));
  while (static_cast<int64_t>(bytes.size()) < size) {
    const size_t got = bytes.size();
    const int64_t part = std::min(size - static_cast<int64_t>(got), kChunk);
    bytes.resize(got + part);
    ReadBuffer(bytes.data() + got, part);
  }
  return bytes;
}

}  // namespace orv
