#include "container/ciphers/protection/chunks.h"

#include <fstream>
#include <memory>
#include <mutex>
#include <system_error>
#include <vector>

#include "base/safe_file.h"

namespace orv {
namespace {

constexpr int64_t kChunkSize = 4096;

struct ProgressHolder {
  std::mutex Mutex;
  std::shared_ptr<const TProgressEvent> Progress;
};

ProgressHolder& Holder() {
  static ProgressHolder holder;
  return holder;
}

using ChunkWriter = std::function<void(std::span<uint8_t>, int64_t offset)>;

void Pump(const TProtection* sender, std::istream& source, int64_t start, int64_t size,
          const ChunkCoder& code, const ChunkWriter& write) {
  std::vector<uint8_t> buffer(kChunkSize);
  DoProgress(sender, 0, size);
  for (int64_t done = 0; done < size;) {
    source.seekg(start + done);
    source.read(reinterpret_cast<char*>(buffer.data()), std::min(kChunkSize, size - done));
    if (source.bad()) throw std::ios_base::failure("The source cannot be read.");
    const auto count = static_cast<size_t>(source.gcount());
    source.clear();  // reaching the end of the stream is no error
    if (count == 0) break;
    const auto chunk = std::span(buffer).first(count);
    code(chunk);
    if (write) write(chunk, done);
    done += static_cast<int64_t>(count);
    DoProgress(sender, done, size);
  }
  DoProgress(sender, 0, 0);
}

int64_t PositionIn(std::istream& stream) {
  const int64_t position = stream.tellg();
  if (position < 0) throw std::ios_base::failure("The source has no positions.");
  return position;
}

int64_t SizeOf(std::istream& stream) {
  stream.seekg(0, std::ios::end);
  return PositionIn(stream);
}

}  // namespace

void SetProgress(TProgressEvent progress) {
  auto held = progress ? std::make_shared<const TProgressEvent>(std::move(progress)) : nullptr;
  const std::lock_guard lock(Holder().Mutex);
  Holder().Progress = std::move(held);
}

void DoProgress(const TProtection* sender, int64_t current, int64_t maximal) {
  std::shared_ptr<const TProgressEvent> progress;
  {
    const std::lock_guard lock(Holder().Mutex);
    progress = Holder().Progress;
  }
  if (progress) (*progress)(sender, current, maximal);
}

void StreamChunks(const TProtection* sender, std::istream& source, std::ostream* dest, int64_t size,
                  const ChunkCoder& code) {
  source.clear();  // an earlier reader may have reached the end
  const int64_t start = size < 0 ? 0 : PositionIn(source);
  // Some streams have a single position for reading and writing, so both positions are stored here.
  const bool inPlace = dest && dest->rdbuf() == source.rdbuf();
  const int64_t target = inPlace ? start : dest ? static_cast<int64_t>(dest->tellp()) : 0;
  if (size < 0) size = SizeOf(source);
  Pump(
      sender, source, start, size, code,
      !dest ? ChunkWriter() : [&](std::span<uint8_t> chunk, int64_t offset) {
        dest->seekp(target + offset);
        dest->write(reinterpret_cast<const char*>(chunk.data()),
                    static_cast<std::streamsize>(chunk.size()));
        if (!*dest) throw std::ios_base::failure("The destination cannot be written.");
      });
}

void FileChunks(const TProtection* sender, const std::string& source, const std::string& dest,
                bool write, const ChunkCoder& code) {
  std::ifstream input(source, std::ios::binary);
  if (!input) throw std::system_error(errno, std::generic_category(), source);
  const int64_t size = SizeOf(input);
  if (!write) return Pump(sender, input, 0, size, code, {});
  base::SafeFile output(dest.empty() ? source : dest);
  Pump(sender, input, 0, size, code, [&](std::span<uint8_t> chunk, int64_t) {
    output.Write({reinterpret_cast<const char*>(chunk.data()), chunk.size()});
  });
  output.Commit();
}

}  // namespace orv
