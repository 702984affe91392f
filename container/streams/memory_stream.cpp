#include "container/streams/memory_stream.h"

#include <algorithm>
#include <cstring>

namespace orv {

int64_t TMemoryStream::Read(void* buffer, int64_t count) {
  const int64_t moved = std::clamp<int64_t>(Size() - FPosition, 0, std::max<int64_t>(count, 0));
  if (moved > 0) std::memcpy(buffer, FBytes.data() + FPosition, moved);
  FPosition += moved;
  return moved;
}

int64_t TMemoryStream::Write(const void* buffer, int64_t count) {
  if (count <= 0) return 0;
  const int64_t end = FPosition + count;
  if (end > Size()) {
    if (end > static_cast<int64_t>(FBytes.capacity()))
      FBytes.reserve(std::max<size_t>(end, FBytes.capacity() * 2));
    FBytes.resize(end);
  }
  std::memcpy(FBytes.data() + FPosition, buffer, count);
  FPosition = end;
  return count;
}

int64_t TMemoryStream::Seek(int64_t offset, TSeekOrigin origin) {
  if (origin == TSeekOrigin::Current) offset += FPosition;
  if (origin == TSeekOrigin::End) offset += Size();
  return FPosition = std::max<int64_t>(offset, 0);
}

void TMemoryStream::SetSize(int64_t newSize) {
  FBytes.resize(std::max<int64_t>(newSize, 0));
  FPosition = std::min(FPosition, Size());
}

}  // namespace orv
