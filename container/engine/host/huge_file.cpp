#include "container/engine/host/huge_file.h"

#include <algorithm>
#include <limits>

#include "base/scope_guard.h"
#include "container/engine/error.h"
#include "container/engine/host/volume.h"

namespace orv {

TSFSHugeFile::TSFSHugeFile(std::string fileName, bool readOnly, bool exclusive, bool inMemory,
                           int64_t partitionSize)
    : FFileName(std::move(fileName)),
      FExclusive(exclusive),
      FReadOnly(readOnly),
      FInMemory(inMemory) {
  if (partitionSize == -1) partitionSize = GetMaxFileSize(FFileName);
  SetPartitionSize(partitionSize > 0 ? partitionSize : std::numeric_limits<int32_t>::max());
  if (FPartitionSize < kMinPartitionSize)
    throw ESFSError("File part size is too small. Minimal part size is " +
                    std::to_string(kMinPartitionSize));
}

TSFSHugeFile::~TSFSHugeFile() = default;

void TSFSHugeFile::SetPartitionSize(int64_t value) {
  FPartitionSize = value;
  FPartitionDataSize = value - kPartHeaderSize;
}

TSFSHugeFile::TPlace TSFSHugeFile::Locate(int64_t position) const {
  const int64_t inChain = position + FStubSize;
  const int64_t part = inChain / FPartitionDataSize;
  const int64_t inPart = inChain % FPartitionDataSize;
  return {static_cast<size_t>(part), kPartHeaderSize + inPart, FPartitionDataSize - inPart};
}

int64_t TSFSHugeFile::ReadAt(int64_t position, void* buffer, int64_t count) {
  if (position < 0) return 0;
  int64_t done = 0;
  while (done < count) {
    const TPlace place = Locate(position + done);
    if (place.Part >= FParts.size()) break;
    const int64_t wanted = std::min(place.Room, count - done);
    const int64_t got =
        FParts[place.Part]->ReadAt(place.Offset, static_cast<char*>(buffer) + done, wanted);
    done += got;
    if (got < wanted) break;
  }
  return done;
}

int64_t TSFSHugeFile::WriteAt(int64_t position, const void* buffer, int64_t count) {
  if (position < 0 || count <= 0) return 0;
  if (position > FSize) {
    try {
      Resize(position);
    } catch (const std::exception&) {
      return 0;
    }
  }
  int64_t done = 0;
  while (done < count) {
    const TPlace place = Locate(position + done);
    if (place.Part >= FParts.size() && !AppendPart()) break;
    const int64_t wanted = std::min(place.Room, count - done);
    const int64_t put =
        FParts[place.Part]->WriteAt(place.Offset, static_cast<const char*>(buffer) + done, wanted);
    done += put;
    if (put < wanted) break;
  }
  FSize = std::max(FSize, position + done);
  return done;
}

int64_t TSFSHugeFile::Read(void* buffer, int64_t count) {
  if (FPosition > FSize) throw EStreamError("TSFSHugeFile.Read - Stream read error.");
  const int64_t got = ReadAt(FPosition, buffer, count);
  FPosition += got;
  return got;
}

int64_t TSFSHugeFile::Write(const void* buffer, int64_t count) {
  const int64_t put = WriteAt(FPosition, buffer, count);
  FPosition += put;
  return put;
}

int64_t TSFSHugeFile::Seek(int64_t offset, TSeekOrigin origin) {
  if (origin == TSeekOrigin::Current) offset += FPosition;
  if (origin == TSeekOrigin::End) offset += FSize;
  if (offset < 0) throw EStreamError("TSFSHugeFile.Seek - Offset < 0 from file beginning.");
  return FPosition = offset;
}

void TSFSHugeFile::SetSize(int64_t newSize) {
  Resize(newSize);
  FPosition = newSize;
}

void TSFSHugeFile::Resize(int64_t newSize) {
  // Returns the part that contains the last byte. At a boundary, no empty part is needed behind it.
  const auto lastPart = [&](int64_t size) { return size == 0 ? 0 : Locate(size - 1).Part; };
  const auto endInPart = [&](int64_t size) {
    return size == 0 ? FStubSize + kPartHeaderSize : Locate(size - 1).Offset + 1;
  };
  const int64_t oldSize = FSize;
  const auto shrink = [&](int64_t size) {
    while (FParts.size() > lastPart(size) + 1) DeleteLastPart();
    FParts.back()->SetSize(endInPart(size));
  };
  if (newSize <= oldSize) {
    shrink(newSize);
  } else {
    base::ScopeGuard restore([&] {
      try {
        shrink(oldSize);
      } catch (const std::exception&) {
        // If this fails, the file stays longer than necessary, which readers ignore.
      }
    });
    while (FParts.size() <= lastPart(newSize)) {
      FParts.back()->SetSize(FPartitionSize);
      if (!AppendPart()) throw ESFSError("TSFSHugeFile.SetSize - cannot append a part file.");
    }
    FParts.back()->SetSize(endInPart(newSize));
    restore.Dismiss();
  }
  FSize = newSize;
}

bool TSFSHugeFile::IsWrittenAtOnce(int64_t position, int64_t count) const {
  // The kernel writes a memory page at a time, and can be interrupted by a signal between two
  // pages.
  constexpr int64_t kMemoryPage = 4096;
  const TPlace place = Locate(position);
  return FInMemory || (count <= place.Room && place.Offset % kMemoryPage + count <= kMemoryPage);
}

void TSFSHugeFile::FlushBuffers() {
  for (const auto& part : FParts) part->FlushBuffers();
}

}  // namespace orv
