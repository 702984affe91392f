#include "container/engine/entries/advanced_file_stream.h"

#include <algorithm>
#include <cstring>
#include <limits>
#include <utility>

#include "base/crc.h"
#include "base/scope_guard.h"
#include "container/engine/error.h"

namespace orv {
namespace {

constexpr int32_t kLargestStoredBlockSize = 1 << 24;

[[noreturn]] void Throw(const std::string& text) {
  throw ESFSError("TSFSAdvancedFileStream." + text);
}

}  // namespace

TSFSAdvancedFileStream::TSFSAdvancedFileStream(TSingleFileSystem& container,
                                               const std::string& fileName, uint32_t mode,
                                               const std::string& password,
                                               const std::string& question,
                                               const std::string& answer,
                                               TSFSCompressionLevel level)
    : FFile(container, fileName, mode, password, question, answer),
      FIsSFSRelativeOffsets(container.IsSFSRelativeOffsets()) {
  if (mode == fmCreate)
    StartBlocks(level == TSFSCompressionLevel::sfsNone ? container.DefaultCompressionLevel()
                                                       : level);
  else
    LoadHeaders(!IsReadOnlyMode(mode) && !container.ReadOnly());
}

TSFSAdvancedFileStream::TSFSAdvancedFileStream(TSingleFileSystem& container,
                                               const std::string& fileName, int32_t handle,
                                               TSFSCompressionLevel level)
    : FFile(container, fileName, handle), FIsSFSRelativeOffsets(container.IsSFSRelativeOffsets()) {
  StartBlocks(level);
}

void TSFSAdvancedFileStream::StartBlocks(TSFSCompressionLevel level) {
  if (level == TSFSCompressionLevel::sfsNone) return;
  std::ranges::copy(kBlockFormatSignature, FHeader.signature);
  FHeader.BlockSize = SFSInternalGetBlockSize(level);
  FHeader.version = 2.0F;
  FHeader.compressionLevel = level;
  FCompressionLevel = level;
  FBlockSize = FHeader.BlockSize;
  FIsRaw = false;
  if (FFile.Write(&FHeader, sizeof FHeader) != sizeof FHeader)
    Throw("Create - error writing to data stream. May be data stream in read only mode.");
}

int64_t TSFSAdvancedFileStream::FirstPosition() const {
  return int64_t{sizeof FHeader} + FHeader.CustomHeaderSize;
}

int64_t TSFSAdvancedFileStream::NextPosition(const TSFSBlock& block) const {
  return block.Header.nextHeaderNo + (FIsSFSRelativeOffsets ? block.Position : 0);
}

void TSFSAdvancedFileStream::LoadHeaders(bool canRepair) {
  const int64_t size = FFile.Size();
  TSFSFileHeader header;
  if (size < int64_t{sizeof header}) return;
  FFile.SetPosition(0);
  FFile.ReadBuffer(&header, sizeof header);
  FFile.SetPosition(0);
  if (std::string_view(header.signature, sizeof header.signature) != kBlockFormatSignature) return;

  FHeader = header;
  FIsRaw = false;
  FCompressionLevel = header.compressionLevel;
  FBlockSize = header.BlockSize;
  if (FBlockSize < 1 || FBlockSize > kLargestStoredBlockSize || header.NumBlocks < 0 ||
      header.CustomHeaderSize < 0)
    Throw("LoadHeaders - the entry's header is damaged.");
  int64_t position = FirstPosition();
  for (int32_t i = 0; i < header.NumBlocks; ++i) {
    TSFSBlock block;
    block.Position = position;
    if (position + int64_t{sizeof block.Header} > size) {
      // The end of the entry is missing. The complete blocks can still be read.
      FHeader.NumBlocks = i;
      if (canRepair) {
        FFile.SetSize(std::min(position, size));
        SaveFileHeader();
      }
      break;
    }
    FFile.SetPosition(position);
    FFile.ReadBuffer(&block.Header, sizeof block.Header);
    const bool isLast = i == header.NumBlocks - 1;
    const int64_t trueSize = block.Header.trueSize;
    position = NextPosition(block);
    // Only the last block may be shorter than the others, or every byte behind it would be at a
    // wrong position. Blocks that refer backwards would never end.
    if (trueSize < 1 || trueSize > FBlockSize || (!isLast && trueSize != FBlockSize) ||
        (!isLast && position < block.End()))
      Throw("LoadHeaders - header of block " + std::to_string(i) + " is damaged.");
    FTrueSize += trueSize;
    FBlocks.push_back(block);
  }
}

void TSFSAdvancedFileStream::StoreAt(int64_t position, const void* bytes, int64_t count) {
  FFile.SetPosition(position);
  if (FFile.Write(bytes, count) != count) Throw("Write - error writing to data stream.");
}

void TSFSAdvancedFileStream::SaveFileHeader() {
  StoreAt(0, &FHeader, sizeof FHeader);
}

// Reads a block and decompresses it into FPlain.
void TSFSAdvancedFileStream::LoadBlock(size_t number) {
  if (FPlainBlock == number) return;
  FPlainBlock = kNoBlock;
  const TSFSBlock& block = FBlocks[number];
  const int64_t packedSize = block.Header.packedSize;
  const int64_t start = block.Position + int64_t{sizeof block.Header};
  const int64_t stored = std::clamp<int64_t>(FFile.Size() - start, 0, packedSize);
  FPacked.resize(stored);
  FFile.SetPosition(start);
  const int64_t got = FFile.Read(FPacked.data(), stored);
  if (got != packedSize)
    Throw("LoadBlock - block read error. rSize = " + std::to_string(got) +
          ", pSize = " + std::to_string(packedSize));
  uint32_t plainSize = block.Header.trueSize;
  if (!SFSInternalDecompressBuffer(FPacked, FPlain, FCompressionLevel, plainSize))
    Throw("LoadBlock - decompression error.");
  if (plainSize != block.Header.trueSize) Throw("LoadBlock - decompression error, invalid size.");
  if (base::Crc16(0, FPlain.data(), FPlain.size()) != block.Header.Crc32)
    Throw("LoadBlock - decompression crc error.");
  FPlainBlock = number;
}

// Compresses and stores the content of FPlain. If the block has grown, the later blocks are moved
// first.
void TSFSAdvancedFileStream::StoreBlock(size_t number) {
  FPlainBlock = kNoBlock;
  TSFSBlock block;
  block.Header.trueSize = static_cast<uint32_t>(FPlain.size());
  block.Header.Crc32 = base::Crc16(0, FPlain.data(), FPlain.size());
  if (!SFSInternalCompressBuffer(FPlain, FPacked, FCompressionLevel, block.Header))
    Throw("PrepareBufferForWriting - compression error in PrepareBuffer.");
  const bool isNew = number == FBlocks.size();
  block.Position = !isNew        ? FBlocks[number].Position
                   : number == 0 ? FirstPosition()
                                 : NextPosition(FBlocks[number - 1]);
  int64_t next = block.End();
  if (number + 1 < FBlocks.size()) {
    if (next > FBlocks[number + 1].Position)
      MoveBlocks(number + 1, next - FBlocks[number + 1].Position);
    next = FBlocks[number + 1].Position;
  }
  const int64_t nextHeaderNo = next - (FIsSFSRelativeOffsets ? block.Position : 0);
  if (nextHeaderNo > std::numeric_limits<uint32_t>::max())
    Throw("Write - the entry is too large for this container.");
  block.Header.nextHeaderNo = static_cast<uint32_t>(nextHeaderNo);
  const auto* const header = reinterpret_cast<const uint8_t*>(&block.Header);
  FPacked.insert(FPacked.begin(), header, header + sizeof block.Header);
  StoreAt(block.Position, FPacked.data(), FPacked.size());
  if (isNew)
    FBlocks.push_back(block);
  else
    FBlocks[number] = block;
  FPlainBlock = number;
}

// Moves blocks towards the end of the entry, starting with the last one, because the old and new
// positions overlap.
void TSFSAdvancedFileStream::MoveBlocks(size_t first, int64_t distance) {
  const int64_t start = FBlocks[first].Position;
  const int64_t end = FBlocks.back().End();
  FFile.SetSize(std::max(FFile.Size(), end + distance));
  std::vector<char> chunk(std::min(end - start, FBlockSize));
  for (int64_t to = end; to > start;) {
    const int64_t part = std::min<int64_t>(chunk.size(), to - start);
    to -= part;
    FFile.SetPosition(to);
    FFile.ReadBuffer(chunk.data(), part);
    StoreAt(to + distance, chunk.data(), part);
  }
  for (size_t i = first; i < FBlocks.size(); ++i) {
    TSFSBlock& block = FBlocks[i];
    block.Position += distance;
    if (FIsSFSRelativeOffsets) continue;
    block.Header.nextHeaderNo += static_cast<uint32_t>(distance);
    StoreAt(block.Position, &block.Header, sizeof block.Header);
  }
}

int64_t TSFSAdvancedFileStream::Read(void* buffer, int64_t count) {
  Report(0);
  if (FIsRaw) {
    const int64_t got = FFile.Read(buffer, count);
    Report(100);
    return got;
  }
  const int64_t wanted = std::min(count, FTrueSize - FCurrentPos);
  int64_t done = 0;
  while (done < wanted) {
    LoadBlock(FCurrentPos / FBlockSize);
    const int64_t offset = FCurrentPos % FBlockSize;
    const int64_t part = std::min<int64_t>(FPlain.size() - offset, wanted - done);
    std::memcpy(static_cast<char*>(buffer) + done, FPlain.data() + offset, part);
    done += part;
    FCurrentPos += part;
    Report(100.0 * done / wanted);
  }
  Report(100);
  return done;
}

int64_t TSFSAdvancedFileStream::Write(const void* buffer, int64_t count) {
  Report(0);
  if (FIsRaw) {
    const int64_t put = FFile.Write(buffer, count);
    Report(100);
    return put;
  }
  if (count <= 0) return 0;
  if (FCurrentPos > FTrueSize) SetSize(FCurrentPos);
  for (int64_t done = 0; done < count;) {
    const size_t number = FCurrentPos / FBlockSize;
    const int64_t offset = FCurrentPos % FBlockSize;
    const int64_t part = std::min(FBlockSize - offset, count - done);
    if (number == FBlocks.size())
      FPlain.clear();
    else if (offset > 0 || part < int64_t{FBlocks[number].Header.trueSize})
      LoadBlock(number);
    FPlain.resize(std::max<int64_t>(offset + part,
                                    number < FBlocks.size() ? FBlocks[number].Header.trueSize : 0));
    std::memcpy(FPlain.data() + offset, static_cast<const char*>(buffer) + done, part);
    StoreBlock(number);
    done += part;
    FCurrentPos += part;
    FTrueSize = std::max(FTrueSize, FCurrentPos);
    Report(100.0 * done / count);
  }
  FHeader.NumBlocks = static_cast<int32_t>(FBlocks.size());
  SaveFileHeader();
  Report(100);
  return count;
}

int64_t TSFSAdvancedFileStream::Seek(int64_t offset, TSeekOrigin origin) {
  if (FIsRaw) return FFile.Seek(offset, origin);
  if (origin == TSeekOrigin::Current) offset += FCurrentPos;
  if (origin == TSeekOrigin::End) offset += FTrueSize;
  return FCurrentPos = std::max<int64_t>(offset, 0);
}

void TSFSAdvancedFileStream::SetSize(int64_t newSize) {
  if (FIsRaw) return FFile.SetSize(newSize);
  if (newSize < 0 || newSize == FTrueSize) return;
  if (newSize > FTrueSize) {
    const int64_t position = FCurrentPos;
    const base::ScopeGuard restore(
        [&, noProgress = std::exchange(FNoProgress, true)] { FNoProgress = noProgress; });
    const std::vector<char> zeros(std::min(newSize - FTrueSize, FBlockSize));
    FCurrentPos = FTrueSize;
    while (FTrueSize < newSize) {
      // Only writes up to the end of a block at a time, so that each block is compressed once.
      const int64_t room = FBlockSize - FTrueSize % FBlockSize;
      Write(zeros.data(), std::min<int64_t>({room, int64_t(zeros.size()), newSize - FTrueSize}));
    }
    FCurrentPos = position;
    return;
  }
  const size_t whole = newSize / FBlockSize;
  const int64_t rest = newSize % FBlockSize;
  if (rest > 0) {
    LoadBlock(whole);
    FPlain.resize(rest);
  }
  FBlocks.resize(whole + (rest > 0));
  if (rest > 0) StoreBlock(whole);
  if (FPlainBlock >= FBlocks.size()) FPlainBlock = kNoBlock;
  FHeader.NumBlocks = static_cast<int32_t>(FBlocks.size());
  SaveFileHeader();
  FFile.SetSize(FBlocks.empty() ? FirstPosition() : FBlocks.back().End());
  FTrueSize = newSize;
  FCurrentPos = std::min(FCurrentPos, newSize);
}

double TSFSAdvancedFileStream::CompressionRate() const {
  if (FIsRaw || FTrueSize == 0) return 0;
  int64_t packed = 0;
  for (const TSFSBlock& block : FBlocks) packed += block.Header.packedSize;
  return (1.0 - static_cast<double>(packed) / FTrueSize) * 100;
}

}  // namespace orv
