// The format of compressed content. It consists of blocks that are compressed separately. Each
// begins with a header that contains the position of the next block.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "container/codecs/block_compression.h"

namespace orv {

inline constexpr std::string_view kBlockFormatSignature = "AACS";

#pragma pack(push, 1)
struct TSFSFileHeader {
  char signature[4];
  int32_t BlockSize;  // plain bytes of every block but the last
  int32_t Crc32;      // not used
  int32_t NumBlocks;
  float version;
  TSFSCompressionLevel1 compressionLevel;
  uint8_t CrcMode;
  uint8_t EncMethod;
  int32_t CustomHeaderSize;  // size of the data between this header and that of the first block
  uint8_t reserved;
  uint8_t controlBlock[100];
};
#pragma pack(pop)
static_assert(sizeof(TSFSFileHeader) == 128);

// The blocks of an open entry, with the offsets of their headers.
struct TSFSBlock {
  TSFSHeader Header;
  int64_t Position = 0;

  int64_t End() const { return Position + int64_t{sizeof Header} + Header.packedSize; }
};
using TSFSHeadersArray = std::vector<TSFSBlock>;

}  // namespace orv
