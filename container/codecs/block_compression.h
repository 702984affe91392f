// Compresses and expands the blocks that an entry is stored in, with the codec of the entry's
// level.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace orv {

// The compression levels as they are stored in the header of an entry's stream. Other values may be
// stored there, too.
enum class TSFSCompressionLevel1 : uint8_t {
  sfsNone,
  zlibFastest,
  zlibNormal,
  ppmNormal,
  ppmMax,
  zlibMax,
  ppmFastest,
  bzipFastest,
  bzipNormal,
  bzipMax,
  ppmiFastest,
  ppmiNormal,
  ppmiMax,
};

// The header of each stored block.
struct TSFSHeader {
  uint32_t packedSize = 0;  // size of the stored bytes behind the header
  uint32_t trueSize = 0;    // plain bytes of the block
  uint32_t Crc32 = 0;       // contains the CRC-16/ARC of the plain bytes, in spite of its name
  uint32_t nextHeaderNo = 0;
};
static_assert(sizeof(TSFSHeader) == 16);

inline constexpr int kLargestBlockSize = 1'572'864;

// The plain size of every block of an entry but its last.
int SFSInternalGetBlockSize(TSFSCompressionLevel1 level);

// The two functions below are thread-safe and do not throw exceptions. If they return false,
// `output` is empty. A caller that processes many blocks should reuse the same `output`.

// Compresses a block. Of `header` it sets packedSize only. Returns false for an empty block and for
// a level without a codec.
bool SFSInternalCompressBuffer(std::span<const uint8_t> plain, std::vector<uint8_t>& output,
                               TSFSCompressionLevel1 level, TSFSHeader& header);

// Decompresses a block. `plainSize` is the expected size, and is set to the actual one. The caller
// has to compare these, and to check the block's check sum. The output may become larger than
// expected, but not larger than the maximum size of a block.
bool SFSInternalDecompressBuffer(std::span<const uint8_t> stored, std::vector<uint8_t>& output,
                                 TSFSCompressionLevel1 level, uint32_t& plainSize);

}  // namespace orv
