#include "container/engine/entries/entry_stream.h"

#include <algorithm>
#include <vector>

#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "container/streams/file_stream.h"

namespace orv {

void TSFSEntryStream::Report(double percentDone) const {
  if (OnProgress && !FNoProgress) OnProgress(percentDone);
}

void TSFSEntryStream::Copy(TStream& from, TStream& to) {
  const int64_t fromPosition = from.Position();
  const int64_t toPosition = to.Position();
  const base::ScopeGuard restore([&] {
    FNoProgress = false;
    from.SetPosition(fromPosition);
    to.SetPosition(toPosition);
  });
  const int64_t size = from.Size();
  std::vector<char> chunk(std::min(size, ChunkSize()));
  from.SetPosition(0);
  Report(0);
  for (int64_t done = 0; done < size;) {
    const int64_t part = std::min(size - done, ChunkSize());
    FNoProgress = true;
    from.ReadBuffer(chunk.data(), part);
    to.WriteBuffer(chunk.data(), part);
    FNoProgress = false;
    done += part;
    Report(100.0 * done / size);
  }
  Report(100);
}

void TSFSEntryStream::SaveToStream(TStream& stream) {
  Copy(*this, stream);
}

void TSFSEntryStream::LoadFromStream(TStream& stream) {
  SetSize(0);
  SetPosition(0);
  Copy(stream, *this);
}

void TSFSEntryStream::SaveToFile(const std::string& fileName) {
  base::SafeFile file(fileName);
  {
    TFileStream stream(file.Path().string(), TFileStream::Mode::ReadWrite);
    SaveToStream(stream);
  }
  file.Commit();
}

void TSFSEntryStream::LoadFromFile(const std::string& fileName) {
  TFileStream stream(fileName, TFileStream::Mode::Read);
  LoadFromStream(stream);
}

}  // namespace orv
