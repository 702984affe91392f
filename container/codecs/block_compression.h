// Compresses and expands the blocks that an entry is stored in, with the codec of the entry's
// level.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace orv {

// As stored in the header of an entry's stream. A value without a codec may be stored there too.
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

// Stands before the bytes of every stored block.
struct TSFSHeader {
  uint32_t packedSize = 0;  // stored bytes that follow
  uint32_t trueSize = 0;    // plain bytes of the block
  uint32_t Crc32 = 0;       // CRC-16/ARC of the plain bytes, in spite of its name
  uint32_t nextHeaderNo = 0;
};
static_assert(sizeof(TSFSHeader) == 16);

inline constexpr int kLargestBlockSize = 1'572'864;

// The plain size of every block of an entry but its last.
int SFSInternalGetBlockSize(TSFSCompressionLevel1 level);

// Both operations are safe to call from any thread, throw nothing and leave `output` empty when
// they answer false. A caller that goes through many blocks keeps one `output` for all of them.

// Compresses a block. Of `header` it sets packedSize only. Returns false for an empty block and for
// a level without a codec.
bool SFSInternalCompressBuffer(std::span<const uint8_t> plain, std::vector<uint8_t>& output,
                               TSFSCompressionLevel1 level, TSFSHeader& header);

// Expands a block. `plainSize` comes in as the size that the block should have and goes out as the
// size that it has: comparing them, and the block's check sum, is left to the caller. The output
// may grow beyond what is expected, but not beyond the largest block.
bool SFSInternalDecompressBuffer(std::span<const uint8_t> stored, std::vector<uint8_t>& output,
                                 TSFSCompressionLevel1 level, uint32_t& plainSize);

}  // namespace orv
