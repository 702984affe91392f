// Measures the compression of a document's blocks: 20 MB, half XML text and half compressed
// pictures. The yardstick is plain zlib at level 1.
#include <benchmark/benchmark.h>
#include <zlib.h>

#include <random>

#include "base/crc.h"
#include "container/codecs/block_compression.h"

namespace {

using orv::TSFSCompressionLevel1;
using Bytes = std::vector<uint8_t>;

constexpr size_t kHalf = 10'000'000;

const Bytes& Document() {
  static const Bytes document = [] {
    std::mt19937 random(1);
    Bytes bytes;
    while (bytes.size() < kHalf) {
      const std::string line = "    <Point X=\"" + std::to_string(random() % 100000 / 100.0) +
                               "\" Y=\"" + std::to_string(random() % 100000 / 100.0) +
                               "\" Layer=\"" + std::to_string(random() % 8) +
                               "\" Visible=\"True\"/>\r\n";
      bytes.insert(bytes.end(), line.begin(), line.end());
    }
    bytes.resize(2 * kHalf);
    for (size_t i = kHalf; i < bytes.size(); ++i) bytes[i] = static_cast<uint8_t>(random());
    return bytes;
  }();
  return document;
}

std::vector<std::span<const uint8_t>> Blocks(size_t size) {
  std::vector<std::span<const uint8_t>> blocks;
  for (std::span<const uint8_t> left = Document(); !left.empty();) {
    blocks.push_back(left.first(std::min(size, left.size())));
    left = left.subspan(blocks.back().size());
  }
  return blocks;
}

void Count(benchmark::State& state) {
  state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * Document().size()));
}

void Compress(benchmark::State& state) {
  const auto level = static_cast<TSFSCompressionLevel1>(state.range(0));
  const auto blocks = Blocks(static_cast<size_t>(orv::SFSInternalGetBlockSize(level)));
  Bytes stored;
  for (auto _ : state)
    for (const auto block : blocks) {
      orv::TSFSHeader header;
      header.Crc32 = base::Crc16(0, block.data(), block.size());
      if (!orv::SFSInternalCompressBuffer(block, stored, level, header))
        state.SkipWithError("fails");
    }
  Count(state);
}

void Decompress(benchmark::State& state) {
  const auto level = static_cast<TSFSCompressionLevel1>(state.range(0));
  std::vector<Bytes> all;
  orv::TSFSHeader header;
  for (const auto block : Blocks(static_cast<size_t>(orv::SFSInternalGetBlockSize(level))))
    orv::SFSInternalCompressBuffer(block, all.emplace_back(), level, header);
  Bytes plain;
  for (auto _ : state)
    for (const Bytes& stored : all) {
      auto size = static_cast<uint32_t>(orv::SFSInternalGetBlockSize(level));
      if (!orv::SFSInternalDecompressBuffer(stored, plain, level, size))
        state.SkipWithError("fails");
      benchmark::DoNotOptimize(base::Crc16(0, plain.data(), plain.size()));
    }
  Count(state);
}

void BareZlibCompress(benchmark::State& state) {
  Bytes stored(compressBound(2 * kHalf));
  for (auto _ : state) {
    uLongf size = stored.size();
    compress2(stored.data(), &size, Document().data(), Document().size(), 1);
  }
  Count(state);
}

void BareZlibUncompress(benchmark::State& state) {
  Bytes stored(compressBound(2 * kHalf)), plain(2 * kHalf);
  uLongf storedSize = stored.size();
  compress2(stored.data(), &storedSize, Document().data(), Document().size(), 1);
  for (auto _ : state) {
    uLongf size = plain.size();
    uncompress(plain.data(), &size, stored.data(), storedSize);
  }
  Count(state);
}

void Levels(benchmark::internal::Benchmark* bench) {
  for (const int level : {1, 2, 5, 7, 8, 9, 10, 11, 12}) bench->Arg(level);
  bench->Unit(benchmark::kMillisecond);
}

BENCHMARK(BareZlibCompress)->Unit(benchmark::kMillisecond);
BENCHMARK(Compress)->Apply(Levels);
BENCHMARK(BareZlibUncompress)->Unit(benchmark::kMillisecond);
BENCHMARK(Decompress)->Apply(Levels);

}  // namespace

BENCHMARK_MAIN();
