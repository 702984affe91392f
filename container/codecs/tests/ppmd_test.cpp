#include <gtest/gtest.h>

#include <cstdlib>

#include "base/crc.h"
#include "base/testing/temporary_root.h"
#include "container/codecs/ppmd/model_coding.h"
#include "container/codecs/ppmd_codec.h"
#include "container/codecs/tests/sample_data.h"
#include "container/codecs/tests/zip_file.h"

namespace orv {
namespace {

using ppmd::Restoration;

constexpr size_t kNoLimit = size_t{1} << 30;

// Compresses with any method for restoring a full model. Our own writer always uses the same one,
// but other programs may not.
std::vector<uint8_t> Compress(std::span<const uint8_t> plain, unsigned order, unsigned megaBytes,
                              Restoration restoration) {
  std::vector<uint8_t> output(2);
  base::StoreLe<uint16_t>(output.data(),
                          static_cast<uint16_t>((order - 1) | (megaBytes - 1) << 4 |
                                                static_cast<unsigned>(restoration) << 12));
  ppmd::Model model(order, megaBytes << 20, restoration);
  ppmd::Encode(model, plain, output);
  return output;
}

std::vector<uint8_t> Decompress(std::span<const uint8_t> stored) {
  std::vector<uint8_t> plain;
  EXPECT_EQ(PpmdDecompressBuf(stored, plain, kNoLimit), 0);
  return plain;
}

int RunQuietly(const std::string& command) {
  return std::system((command + " > /dev/null").c_str());
}

// Compressing this text fills a megabyte of memory several times. With order 2, the memory never
// fills up.
TEST(Ppmd, SevenZipReadsWhatWeWrite) {
  const auto text = SampleText(500'000);
  const auto noise = SampleNoise(60'000);
  ZipFile zip;
  std::vector<uint8_t> stored;
  for (const auto& [order, megaBytes] : {std::pair{2, 2}, {7, 1}, {16, 100}}) {
    ASSERT_EQ(PpmdCompressBuf(text, stored, order, megaBytes), 0);
    zip.Add("text" + std::to_string(order), stored, text);
    ASSERT_EQ(PpmdCompressBuf(noise, stored, order, megaBytes), 0);
    zip.Add("noise" + std::to_string(order), stored, noise);
  }
  zip.Add("cut", Compress(text, 8, 1, Restoration::CutOff), text);
  const base::testing::TemporaryFolder folder;
  zip.Write(folder / "ours.zip");
  EXPECT_EQ(RunQuietly("7zz t " + (folder / "ours.zip").string()), 0);
}

TEST(Ppmd, WeReadWhatSevenZipWrites) {
  const auto text = SampleText(500'000);
  const base::testing::TemporaryFolder folder;
  base::WriteFileSafely(folder / "text", {reinterpret_cast<const char*>(text.data()), text.size()});
  // At its strongest level, 7-Zip prunes a full model instead of restarting it.
  for (const std::string options :
       {"-mx5 -mo2 -mmem2m", "-mx5 -mo6 -mmem1m", "-mx9 -mo16 -mmem1m"}) {
    const auto zip = folder / "theirs.zip";
    ASSERT_EQ(RunQuietly("7zz a -tzip -mm=PPMd " + options + " " + zip.string() + " " +
                         (folder / "text").string()),
              0);
    EXPECT_EQ(Decompress(ZipFile::ReadFirst(zip)), text) << options;
    std::filesystem::remove(zip);
  }
}

// 7-Zip cannot freeze a model. The stream with this checksum was read back by another program that
// can.
TEST(Ppmd, FrozenModel) {
  const auto text = SampleText(500'000);
  const auto stored = Compress(text, 8, 1, Restoration::Freeze);
  EXPECT_EQ(~base::Crc32(~0u, stored.data(), stored.size()), 0xCF7F9261u);
  EXPECT_EQ(Decompress(stored), text);
}

// Long data can raise the frequency totals of a frozen model above the coder's range, or wrap them
// to 0.
TEST(Ppmd, ImpossibleTotalsAreDamage) {
  const auto noise = SampleNoise(20);
  for (const uint32_t total : {0u, ~0u}) {
    ppmd::RangeDecoder decoder(noise);
    decoder.Split(100);
    decoder.Take(50, 1);
    EXPECT_FALSE(decoder.IsDamaged());
    decoder.Split(total);
    decoder.Take(0, 0);
    EXPECT_TRUE(decoder.IsDamaged());
  }
}

TEST(Ppmd, FramesItsParameters) {
  std::vector<uint8_t> stored, plain;
  ASSERT_EQ(PpmdCompressBuf(std::vector<uint8_t>{1, 2, 3}, stored, 7, 30), 0);
  EXPECT_EQ(base::LoadLe<uint16_t>(stored.data()), 6 + 29 * 16);
  const uint16_t kRefused[] = {0x01D0, 0x31D6, 0xF1D6};  // order 1, and unknown restoration methods
  for (const uint16_t word : kRefused) {
    base::StoreLe<uint16_t>(stored.data(), word);
    EXPECT_EQ(PpmdDecompressBuf(stored, plain, kNoLimit), -1) << word;
  }
}

}  // namespace
}  // namespace orv
