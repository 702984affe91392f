#include "container/codecs/block_compression.h"

#include <exception>

#include "container/codecs/bzip2_codec.h"
#include "container/codecs/ppmd_codec.h"
#include "container/codecs/zlib_codec.h"

namespace orv {
namespace {

using Level = TSFSCompressionLevel1;

struct PpmdParameters {
  int Order;
  int MegaBytes;
};

PpmdParameters ParametersOf(Level level) {
  const int strength = level == Level::ppmiFastest ? 1 : level == Level::ppmiNormal ? 5 : 9;
  return {PPM_MO[strength - 1], PPM_SA[strength - 1]};
}

void Compress(std::span<const uint8_t> plain, std::vector<uint8_t>& output, Level level) {
  switch (level) {
    case Level::sfsNone:
      output.assign(plain.begin(), plain.end());
      return;
    case Level::zlibFastest:
      return ZLIBCompressBuf(plain, output, 1);
    case Level::zlibNormal:
      return ZLIBCompressBuf(plain, output, 5);
    case Level::zlibMax:
      return ZLIBCompressBuf(plain, output, 9);
    case Level::bzipFastest:
      return BZCompressBuf(plain, output, 2);
    case Level::bzipNormal:
      return BZCompressBuf(plain, output, 6);
    case Level::bzipMax:
      return BZCompressBuf(plain, output, 9);
    case Level::ppmiFastest:
    case Level::ppmiNormal:
    case Level::ppmiMax: {
      const auto [order, megaBytes] = ParametersOf(level);
      PpmdCompressBuf(plain, output, order, megaBytes);
      return;
    }
    default:
      return output.clear();
  }
}

void Decompress(std::span<const uint8_t> stored, std::vector<uint8_t>& output, Level level,
                size_t expected) {
  switch (level) {
    case Level::sfsNone:
      output.assign(stored.begin(), stored.end());
      return;
    case Level::zlibFastest:
    case Level::zlibNormal:
    case Level::zlibMax:
      return ZLIBDecompressBuf(stored, output, expected, kLargestBlockSize);
    case Level::bzipFastest:
    case Level::bzipNormal:
    case Level::bzipMax:
      return BZDecompressBuf(stored, output, expected, kLargestBlockSize);
    case Level::ppmiFastest:
    case Level::ppmiNormal:
    case Level::ppmiMax:
      PpmdDecompressBuf(stored, output, kLargestBlockSize);
      return;
    default:
      return output.clear();
  }
}

// Runs a codec. For damaged data and exhausted memory it returns false instead of throwing.
// `output` is not cleared first, because resizing it would then fill it with zeros again.
template <typename F>
bool Run(bool hasWork, std::vector<uint8_t>& output, F codec) {
  try {
    hasWork ? codec() : output.clear();
  } catch (const std::exception&) {
    output.clear();
  }
  return !output.empty();
}

}  // namespace

int SFSInternalGetBlockSize(Level level) {
  switch (level) {
    case Level::zlibFastest:
    case Level::ppmFastest:
    case Level::bzipFastest:
      return 524'288;
    case Level::ppmMax:
    case Level::zlibMax:
    case Level::bzipMax:
      return kLargestBlockSize;
    default:
      return 1'048'576;
  }
}

bool SFSInternalCompressBuffer(std::span<const uint8_t> plain, std::vector<uint8_t>& output,
                               Level level, TSFSHeader& header) {
  const bool done = Run(!plain.empty(), output, [&] { Compress(plain, output, level); });
  header.packedSize = static_cast<uint32_t>(output.size());
  return done;
}

bool SFSInternalDecompressBuffer(std::span<const uint8_t> stored, std::vector<uint8_t>& output,
                                 Level level, uint32_t& plainSize) {
  const bool done =
      Run(plainSize > 0, output, [&] { Decompress(stored, output, level, plainSize); });
  plainSize = static_cast<uint32_t>(output.size());
  return done;
}

}  // namespace orv
