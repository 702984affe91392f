#include "common/files/ql_bin_stream.h"

#include <algorithm>
#include <cstring>

#include "base/safe_file.h"
#include "common/errors.h"
#include "common/files/host_path.h"
#include "common/files/shared_file.h"

namespace orv {
namespace {

constexpr char kEscape = '\x1B';

// Returns the end of the bytes from `from` on that can be copied unchanged. It is behind the next
// ESC.
const char* RunEnd(const char* from, const char* end) {
  const void* const escape = std::memchr(from, kEscape, end - from);
  return escape ? static_cast<const char*>(escape) + 1 : end;
}

// Copies at most `count` bytes and replaces each pair of ESC by a single one. Returns the ends of
// the bytes that were read and written.
std::pair<const char*, char*> JoinEscapes(const char* from, const char* end, char* to,
                                          qint64 count) {
  char* const last = to + count;
  while (from < end && to < last) {
    const char* const run = RunEnd(from, from + std::min<qint64>(end - from, last - to));
    to = std::copy(from, run, to);
    const bool isPair = run[-1] == kEscape && run < end && *run == kEscape;
    from = run + isPair;
  }
  return {from, to};
}

}  // namespace

void TQLBinStream::SetSize(qint64 size) {
  FMemory.resize(std::max<qint64>(size, 0));
  FPosition = std::min(FPosition, Size());
}

void TQLBinStream::Clear() {
  FMemory = {};
  FPosition = 0;
}

qint64 TQLBinStream::Seek(qint64 offset, TSeekOrigin origin) {
  const qint64 start = origin == TSeekOrigin::Beginning ? 0
                       : origin == TSeekOrigin::Current ? FPosition
                                                        : Size();
  return FPosition = start + offset;
}

// Returns where the next `count` bytes are to be written, after enlarging the stream for them.
char* TQLBinStream::MakeRoom(qint64 count) {
  const qint64 size = Size();
  if (FPosition + count > size) FMemory.resize(FPosition + count);
  if (FPosition > size) std::memset(FMemory.data() + size, 0, FPosition - size);
  return FMemory.data() + FPosition;
}

qint64 TQLBinStream::WriteRaw(const void* buffer, qint64 count) {
  if (FPosition < 0 || count <= 0) return 0;
  std::memcpy(MakeRoom(count), buffer, count);
  FPosition += count;
  return count;
}

qint64 TQLBinStream::Write(const void* buffer, qint64 count) {
  if (FNoEscaping) return WriteRaw(buffer, count);
  if (FPosition < 0 || count <= 0) return 0;
  const QByteArrayView source(static_cast<const char*>(buffer), count);
  if (FCopyFromBehavior == TqlsCopyFromBehavior::qlsSourceHasDoubleESC)
    WriteWithJoinedEscapes(source);
  else
    WriteWithDoubledEscapes(source);
  FMemory.truncate(FPosition);
  return count;
}

void TQLBinStream::WriteWithDoubledEscapes(QByteArrayView source) {
  char* to = MakeRoom(source.size() + std::count(source.begin(), source.end(), kEscape));
  for (const char* from = source.begin(); from < source.end();) {
    const char* const run = RunEnd(from, source.end());
    to = std::copy(from, run, to);
    if (run[-1] == kEscape) *to++ = kEscape;
    from = run;
  }
  FPosition = to - FMemory.constData();
}

void TQLBinStream::WriteWithJoinedEscapes(QByteArrayView source) {
  char* const to = MakeRoom(source.size());
  FPosition =
      JoinEscapes(source.begin(), source.end(), to, source.size()).second - FMemory.constData();
}

qint64 TQLBinStream::Read(void* buffer, qint64 count) {
  if (FPosition < 0 || FPosition >= Size() || count <= 0) return 0;
  const char* const start = FMemory.constData() + FPosition;
  const char* const end = FMemory.constData() + Size();
  char* const to = static_cast<char*>(buffer);
  if (FNoEscaping) {
    const qint64 delivered = std::min<qint64>(count, end - start);
    std::memcpy(to, start, delivered);
    FPosition += delivered;
    return delivered;
  }
  const auto [readEnd, written] = JoinEscapes(start, end, to, count);
  FPosition += readEnd - start;
  return written - to;
}

void TQLBinStream::LoadFromStream(QIODevice& stream) {
  if (!stream.isSequential()) stream.seek(0);
  FMemory = stream.readAll();
  FPosition = std::min(FPosition, Size());
}

void TQLBinStream::SaveToStream(QIODevice& stream) const {
  if (stream.write(FMemory) != Size()) throw Ezel(stream.errorString());
}

void TQLBinStream::LoadFromFile(const QString& fileName) {
  const auto file = TzelUtils::OpenForReading(fileName, TShareMode::DenyWrite);
  if (!file) {
    const int error = QFile::exists(fileName) ? EACCES : ENOENT;
    throw std::system_error(error, std::generic_category(), fileName.toStdString());
  }
  LoadFromStream(*file);
}

void TQLBinStream::SaveToFile(const QString& fileName) const {
  base::WriteFileSafely(HostPath(fileName), {FMemory.constData(), size_t(Size())});
}

}  // namespace orv
