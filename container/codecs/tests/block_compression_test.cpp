#include "container/codecs/block_compression.h"

#include <gtest/gtest.h>

#include "container/codecs/tests/sample_data.h"

namespace orv {
namespace {

using Level = TSFSCompressionLevel1;
using Bytes = std::vector<uint8_t>;

constexpr Level kLevels[] = {Level::sfsNone, Level::zlibFastest, Level::zlibNormal,
                             Level::zlibMax, Level::bzipFastest, Level::bzipNormal,
                             Level::bzipMax, Level::ppmiFastest, Level::ppmiNormal,
                             Level::ppmiMax};

Bytes Compress(const Bytes& plain, Level level) {
  Bytes stored;
  TSFSHeader header;
  EXPECT_TRUE(SFSInternalCompressBuffer(plain, stored, level, header));
  EXPECT_EQ(header.packedSize, stored.size());
  return stored;
}

TEST(BlockCompression, EveryLevelGivesBackWhatItGot) {
  const Bytes kBlocks[] = {{7}, Bytes(10'000), SampleText(100'000), SampleNoise(50'000)};
  for (const Level level : kLevels)
    for (const Bytes& block : kBlocks) {
      const Bytes stored = Compress(block, level);
      // The expected size is only a hint. If it is too small, decompression takes longer.
      for (uint32_t size : {static_cast<uint32_t>(block.size()), 1u}) {
        Bytes plain;
        EXPECT_TRUE(SFSInternalDecompressBuffer(stored, plain, level, size));
        EXPECT_EQ(size, block.size());
        EXPECT_TRUE(plain == block) << static_cast<int>(level);
      }
    }
}

// "label " twelve times, as Python's zlib and bz2 modules write it.
TEST(BlockCompression, ReadsTheStandardFormats) {
  const Bytes zlib = {0x78, 0x9C, 0xCB, 0x49, 0x4C, 0x4A, 0xCD, 0x51, 0xC8,
                      0xA1, 0x98, 0x04, 0x00, 0xAB, 0x45, 0x19, 0x81};
  const Bytes bzip2 = {0x42, 0x5A, 0x68, 0x39, 0x31, 0x41, 0x59, 0x26, 0x53, 0x59, 0x8E, 0xF9,
                       0x63, 0x87, 0x00, 0x00, 0x23, 0x91, 0x00, 0x40, 0x00, 0x32, 0x04, 0x20,
                       0x00, 0x20, 0xA5, 0x43, 0xD4, 0x19, 0xA0, 0xC2, 0xE9, 0x78, 0xB1, 0x62,
                       0xF8, 0xBB, 0x92, 0x29, 0xC2, 0x84, 0x84, 0x77, 0xCB, 0x1C, 0x38};
  for (const auto& [stored, level] :
       {std::pair{zlib, Level::zlibMax}, {bzip2, Level::bzipFastest}}) {
    Bytes plain;
    uint32_t size = 72;
    ASSERT_TRUE(SFSInternalDecompressBuffer(stored, plain, level, size));
    EXPECT_EQ(std::string(plain.begin(), plain.end()).substr(54), "label label label ");
    EXPECT_EQ(size, 72u);
  }
}

TEST(BlockCompression, LevelsWithoutACodecAndEmptyBlocksFail) {
  Bytes output = {1};
  TSFSHeader header;
  uint32_t size = 10;
  for (const int value : {3, 4, 6, 13, 200}) {
    const auto level = static_cast<Level>(value);
    EXPECT_FALSE(SFSInternalCompressBuffer(Bytes(10), output, level, header));
    EXPECT_TRUE(output.empty());
    EXPECT_FALSE(SFSInternalDecompressBuffer(Bytes(10), output, level, size = 10));
  }
  for (const Level level : kLevels) {
    EXPECT_FALSE(SFSInternalCompressBuffer({}, output, level, header));
    EXPECT_FALSE(SFSInternalDecompressBuffer(Bytes(10), output, level, size = 0));
  }
}

TEST(BlockCompression, BlockSizes) {
  const int kExpected[] = {1'048'576, 524'288,   1'048'576, 1'048'576, 1'572'864,
                           1'572'864, 524'288,   524'288,   1'048'576, 1'572'864,
                           1'048'576, 1'048'576, 1'048'576, 1'048'576};
  for (int value = 0; value < 14; ++value)
    EXPECT_EQ(SFSInternalGetBlockSize(static_cast<Level>(value)), kExpected[value]) << value;
}

// Damaged blocks must not cause a crash, a hang or more memory than a block needs. Run with
// --gtest_shuffle --gtest_repeat=N for other damage.
TEST(BlockCompression, DamagedBlocksEnd) {
  std::mt19937 random(testing::UnitTest::GetInstance()->random_seed());
  const Bytes block = SampleText(3000);
  for (const Level level : kLevels) {
    if (level == Level::sfsNone) continue;
    const Bytes stored = Compress(block, level);
    for (const size_t kept : {size_t{0}, size_t{1}, stored.size() / 2, stored.size() - 1}) {
      Bytes plain;
      uint32_t size = 3000;
      EXPECT_FALSE(SFSInternalDecompressBuffer(std::span(stored).first(kept), plain, level, size));
      EXPECT_TRUE(plain.empty());
    }
    for (int i = 0; i < 30; ++i) {
      Bytes damaged = stored;
      for (int flips = random() % 4; flips >= 0; --flips)
        damaged[random() % damaged.size()] ^= 1 << random() % 8;
      if (i % 3 == 0) damaged.resize(random() % damaged.size());
      Bytes plain;
      uint32_t size = i % 5 ? 3000 : ~0u;
      SFSInternalDecompressBuffer(damaged, plain, level, size);
      EXPECT_LE(plain.capacity(), 4u << 20);
    }
  }
}

// A few compressed bytes can stand for any amount of data.
TEST(BlockCompression, RefusesMoreThanABlock) {
  const Bytes huge(2 << 20);
  for (const Level level : kLevels) {
    if (level == Level::sfsNone) continue;
    const Bytes stored = Compress(huge, level);
    Bytes plain;
    uint32_t size = 1000;
    EXPECT_FALSE(SFSInternalDecompressBuffer(stored, plain, level, size))
        << static_cast<int>(level);
  }
}

}  // namespace
}  // namespace orv
