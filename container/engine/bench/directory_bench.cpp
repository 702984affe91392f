// Measures opening a container with many entries and finding one of them. The yardstick reads and
// sorts the same directory pages without our code.
#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <strings.h>
#include <unistd.h>

#include <algorithm>
#include <map>
#include <random>

#include "base/testing/temporary_root.h"
#include "container/engine/file_system/single_file_system.h"

namespace orv {
namespace {

constexpr int64_t kPageSize = 4096;
constexpr int64_t kElementsPerPage = 7;

std::string NameOf(int number) {
  return "Picture of item " + std::to_string(number) + ".png";
}

// Returns the path of a container with this many entries, which is created on the first call.
const std::string& ContainerWith(int entries) {
  static const base::testing::TemporaryFolder folder;
  static std::map<int, std::string> names;
  std::string& name = names[entries];
  if (name.empty()) {
    name = folder / std::to_string(entries);
    std::vector<int> numbers(entries);
    std::iota(numbers.begin(), numbers.end(), 0);
    std::ranges::shuffle(numbers, std::mt19937(1));
    TSingleFileSystem container(name, fmCreate);
    for (const int number : numbers) container.FileCreate(NameOf(number));
  }
  return name;
}

// Returns the file offsets of the directory pages, so that the yardstick need not follow the chain.
std::vector<int64_t> DirectoryOffsets(const std::string& name) {
  TPageFileManager file(name, fmOpenRead, "", "", "", false, {});
  std::vector<int64_t> offsets;
  TPageHeader header;
  for (int32_t page = file.Header.DIRFirstPageNo, i = 0; i < file.Header.DIRPageCount; ++i) {
    offsets.push_back(int64_t{sizeof(TSFSHugeFilePartitionHeader)} + page * kPageSize);
    file.ReadPageHeader(page, header);
    page = header.NextPageNo;
  }
  return offsets;
}

void YardstickOpen(benchmark::State& state) {
  const std::string& name = ContainerWith(10'000);
  const std::vector<int64_t> offsets = DirectoryOffsets(name);
  for (auto _ : state) {
    const int file = open(name.c_str(), O_RDONLY);
    std::vector<TDirectoryElement> elements(offsets.size() * kElementsPerPage);
    std::vector<const char*> names;
    for (size_t i = 0; i < offsets.size(); ++i) {
      TDirectoryElement* const first = &elements[i * kElementsPerPage];
      const ssize_t got = pread(file, first, kElementsPerPage * sizeof *first,
                                offsets[i] + int64_t{sizeof(TPageHeader)});
      for (size_t k = 0; k < got / sizeof *first; ++k) names.push_back(first[k].FileName);
    }
    close(file);
    std::ranges::sort(names, [](const char* a, const char* b) { return strcasecmp(a, b) < 0; });
    benchmark::DoNotOptimize(names.data());
  }
}

void Open(benchmark::State& state) {
  const std::string& name = ContainerWith(10'000);
  for (auto _ : state)
    benchmark::DoNotOptimize(TSingleFileSystem(name, fmOpenRead).FileExists("x"));
}

void Find(benchmark::State& state) {
  const auto entries = static_cast<int>(state.range(0));
  const TSingleFileSystem container(ContainerWith(entries), fmOpenRead);
  std::mt19937 random(1);
  std::vector<std::string> names;
  for (int i = 0; i < 1000; ++i) names.push_back(NameOf(random() % entries));
  size_t next = 0;
  for (auto _ : state) {
    if (!container.FileExists(names[next++ % names.size()])) state.SkipWithError("not found");
  }
  state.SetComplexityN(entries);
}

BENCHMARK(YardstickOpen)->Unit(benchmark::kMicrosecond);
BENCHMARK(Open)->Unit(benchmark::kMicrosecond);
BENCHMARK(Find)->RangeMultiplier(10)->Range(100, 100'000)->Complexity(benchmark::oLogN);

}  // namespace
}  // namespace orv

BENCHMARK_MAIN();
