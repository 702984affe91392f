// Measures saving and loading a 20 MB entry, and the memory used while it is streamed. The
// yardstick is zlib at level 1 and a table-driven AES over the compressed bytes.
#include <benchmark/benchmark.h>
#include <gcrypt.h>
#include <malloc.h>
#include <zlib.h>

#include <fstream>
#include <random>

#include "base/testing/temporary_root.h"
#include "container/engine/label/label_file.h"

namespace orv {
namespace {

constexpr const char* kPassword = "83172mRT9-WXB4780pqzsNN";
constexpr size_t kBlock = 524'288;
constexpr size_t kHalf = 10'000'000;

std::string LabelXml(size_t size) {
  std::mt19937 random(1);
  std::string xml = "<?xml version=\"1.0\" encoding=\"UTF-8\"?><zelLayout><ActiveL>1</ActiveL>";
  while (xml.size() < size) {
    const auto number = [&] { return std::to_string(random() % 100'000 / 100.0); };
    xml += "<o Class=\"TzelText\"><ID>" + std::to_string(random()) + "</ID><Left>" + number() +
           "</Left><Top>" + number() + "</Top><Right>" + number() + "</Right><Bottom>" + number() +
           "</Bottom><Font><Name>Swiss 721</Name><Size>" + std::to_string(random() % 40) +
           "</Size></Font><Text>Item " + std::to_string(random() % 10'000) + "</Text></o>";
  }
  return xml;
}

// Simulates the content of PNG pictures: rows of a noisy gradient, deflated.
std::string Pictures(size_t size) {
  std::mt19937 random(2);
  std::string pictures;
  std::string rows(3 << 20, '\0');
  std::vector<Bytef> packed(compressBound(rows.size()));
  while (pictures.size() < size) {
    for (size_t i = 0; i < rows.size(); ++i)
      rows[i] = static_cast<char>(i / 3 % 1024 / 8 + random() % 13);
    uLongf length = packed.size();
    compress2(packed.data(), &length, reinterpret_cast<const Bytef*>(rows.data()), rows.size(), 6);
    pictures.append(reinterpret_cast<const char*>(packed.data()), length);
  }
  return pictures.substr(0, size);
}

const std::string& Content() {
  static const std::string content = LabelXml(kHalf).substr(0, kHalf) + Pictures(kHalf);
  return content;
}

class TableAes {
 public:
  TableAes() {
    gcry_cipher_open(&FCipher, GCRY_CIPHER_AES256, GCRY_CIPHER_MODE_CBC, 0);
    gcry_cipher_setkey(FCipher, std::string(32, 'k').data(), 32);
  }
  ~TableAes() { gcry_cipher_close(FCipher); }

  void Encode(std::vector<Bytef>& bytes) {
    gcry_cipher_encrypt(FCipher, bytes.data(), bytes.size() & ~15UL, nullptr, 0);
  }
  void Decode(std::vector<Bytef>& bytes) {
    gcry_cipher_decrypt(FCipher, bytes.data(), bytes.size() & ~15UL, nullptr, 0);
  }

 private:
  gcry_cipher_hd_t FCipher;
};

void PackBlock(size_t at, std::vector<Bytef>& packed) {
  const size_t size = std::min(kBlock, Content().size() - at);
  packed.resize(compressBound(size));
  uLongf length = packed.size();
  compress2(packed.data(), &length, reinterpret_cast<const Bytef*>(Content().data()) + at, size, 1);
  packed.resize(length);
}

TSFSFileStream CreateEntry(TSingleFileSystem& container) {
  return {container, "entry", fmCreate, kPassword, "", "", TSFSCompressionLevel::zlibFastest};
}

void YardstickSave(benchmark::State& state) {
  TableAes aes;
  std::vector<Bytef> packed;
  for (auto _ : state) {
    for (size_t at = 0; at < Content().size(); at += kBlock) {
      PackBlock(at, packed);
      aes.Encode(packed);
    }
  }
}

void YardstickLoad(benchmark::State& state) {
  std::vector<std::vector<Bytef>> blocks;
  for (size_t at = 0; at < Content().size(); at += kBlock) PackBlock(at, blocks.emplace_back());
  TableAes aes;
  std::vector<Bytef> plain(Content().size());
  for (auto _ : state) {
    size_t at = 0;
    for (const auto& block : blocks) {
      std::vector<Bytef> deciphered = block;
      aes.Decode(deciphered);
      uLongf length = plain.size() - at;
      uncompress(plain.data() + at, &length, block.data(), block.size());
      at += length;
    }
  }
}

void Save(benchmark::State& state) {
  const base::testing::TemporaryFolder folder;
  TSingleFileSystem container(folder / "doc.zel", fmCreate);
  for (auto _ : state) CreateEntry(container).WriteBuffer(Content().data(), Content().size());
}

void Load(benchmark::State& state) {
  const base::testing::TemporaryFolder folder;
  TSingleFileSystem container(folder / "doc.zel", fmCreate);
  CreateEntry(container).WriteBuffer(Content().data(), Content().size());
  for (auto _ : state) {
    const std::string content = TSFSFileStream(container, "entry", fmOpenRead, kPassword).ReadAll();
    if (content != Content()) state.SkipWithError("wrong content");
  }
}

// Saves a whole document to disk.
void SaveDocument(benchmark::State& state) {
  const base::testing::TemporaryFolder folder;
  TzelSFS file;
  file.SetFilename(folder / "doc.zel");
  file.DBObjects = Content();
  for (auto _ : state) file.SaveLayout(false);
}

int64_t PeakMemory() {
  std::ifstream status("/proc/self/status");
  std::string word;
  while (status >> word && word != "VmHWM:") {
  }
  int64_t kilobytes = 0;
  status >> kilobytes;
  return kilobytes;
}

// Writes and reads an entry of this many MB in chunks of 64 KB, and measures the peak memory.
void MemoryWhileStreaming(benchmark::State& state) {
  const base::testing::TemporaryFolder folder;
  TSingleFileSystem container(folder / "doc.zel", fmCreate);
  std::vector<char> chunk(kBlock);
  for (auto _ : state) {
    malloc_trim(0);  // memory freed earlier would be reused and hide part of the peak
    std::ofstream("/proc/self/clear_refs") << 5;
    const int64_t before = PeakMemory();
    TSFSFileStream stream = CreateEntry(container);
    for (int64_t i = 0; i < state.range(0) * 2; ++i) {
      std::copy_n(Content().begin() + i % 30 * kBlock, kBlock, chunk.begin());
      stream.WriteBuffer(chunk.data(), chunk.size());
    }
    stream.SetPosition(0);
    while (stream.Read(chunk.data(), chunk.size()) > 0) {
    }
    state.counters["peak_MB"] = static_cast<double>(PeakMemory() - before) / 1024;
  }
}

BENCHMARK(YardstickSave)->Unit(benchmark::kMillisecond);
BENCHMARK(Save)->Unit(benchmark::kMillisecond);
BENCHMARK(YardstickLoad)->Unit(benchmark::kMillisecond);
BENCHMARK(Load)->Unit(benchmark::kMillisecond);
BENCHMARK(SaveDocument)->Unit(benchmark::kMillisecond);
BENCHMARK(MemoryWhileStreaming)->Arg(20)->Arg(400)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  // Makes libgcrypt use its table-driven AES instead of the processor's AES instructions.
  gcry_control(GCRYCTL_DISABLE_HWF, "all", nullptr);
  gcry_check_version(nullptr);
  gcry_control(GCRYCTL_INITIALIZATION_FINISHED, 0);
  orv::Content();
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
