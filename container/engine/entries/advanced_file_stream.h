// The content of an entry. It is stored in compressed blocks, or uncompressed, depending on the
// entry's first bytes.
#pragma once

#include <limits>

#include "container/engine/entries/block_format.h"
#include "container/engine/entries/user_file_stream.h"

namespace orv {

class ZELCORE02_EXPORT TSFSAdvancedFileStream : public TSFSEntryStream {
 public:
  // `level` is used for a new entry. sfsNone stands for the default of the container. Throws an
  // exception if the entry cannot be opened or is damaged.
  TSFSAdvancedFileStream(TSingleFileSystem& container, const std::string& fileName, uint32_t mode,
                         const std::string& password = {}, const std::string& question = {},
                         const std::string& answer = {},
                         TSFSCompressionLevel level = TSFSCompressionLevel::sfsNone);
  // Creates a stream for new content, and takes ownership of the open handle.
  TSFSAdvancedFileStream(TSingleFileSystem& container, const std::string& fileName, int32_t handle,
                         TSFSCompressionLevel level);

  // After each Write and SetSize, the stored content is complete. These functions throw an
  // exception if it cannot be stored.
  int64_t Read(void* buffer, int64_t count) override;
  int64_t Write(const void* buffer, int64_t count) override;
  int64_t Seek(int64_t offset, TSeekOrigin origin) override;
  void SetSize(int64_t newSize) override;
  int64_t Size() override { return FIsRaw ? FFile.Size() : FTrueSize; }

  // The percentage that compression saves.
  double CompressionRate() const;
  TSFSCompressionLevel CompressionLevel() const { return FCompressionLevel; }
  // The size of the entry as stored, headers included.
  int64_t PackedSize() { return FFile.Size(); }
  bool HasSFSHeaderSignature() const { return !FIsRaw; }
  int32_t Handle() const { return FFile.Handle(); }
  const std::string& FileName() const { return FFile.FileName(); }

 protected:
  const char* ClassName() const override { return "TSFSAdvancedFileStream"; }
  int64_t ChunkSize() const override { return FBlockSize; }

 private:
  void StartBlocks(TSFSCompressionLevel level);
  void LoadHeaders(bool canRepair);
  int64_t NextPosition(const TSFSBlock& block) const;
  int64_t FirstPosition() const;
  void SaveFileHeader();
  void StoreAt(int64_t position, const void* bytes, int64_t count);
  void LoadBlock(size_t number);
  void StoreBlock(size_t number);
  void MoveBlocks(size_t first, int64_t distance);

  static constexpr size_t kNoBlock = std::numeric_limits<size_t>::max();

  TSFSUserFileStream FFile;
  TSFSFileHeader FHeader{};
  TSFSHeadersArray FBlocks;
  TSFSCompressionLevel FCompressionLevel = TSFSCompressionLevel::sfsNone;
  bool FIsRaw = true;  // not in blocks
  bool FIsSFSRelativeOffsets;
  int64_t FBlockSize = 1 << 20;
  int64_t FTrueSize = 0;
  int64_t FCurrentPos = 0;
  // The block that was read or written last, and its stored form.
  std::vector<uint8_t> FPlain;
  std::vector<uint8_t> FPacked;
  size_t FPlainBlock = kNoBlock;
};

}  // namespace orv
