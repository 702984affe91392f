// What the streams over container entries share: whole copies, with their progress.
#pragma once

#include <functional>
#include <string>

#include "container/streams/stream.h"

namespace orv {

using TSFSNoCancelProgressEvent = std::function<void(double percentDone)>;

class ZELCORE02_EXPORT TSFSEntryStream : public TStream {
 public:
  TSFSNoCancelProgressEvent OnProgress;

  // Both copy everything and leave the positions as they were. Names of files are UTF-8. A file is
  // replaced only when the whole entry has been written beside it.
  virtual void SaveToStream(TStream& stream);
  virtual void LoadFromStream(TStream& stream);
  void SaveToFile(const std::string& fileName);
  void LoadFromFile(const std::string& fileName);

 protected:
  virtual int64_t ChunkSize() const { return 1 << 20; }
  void Report(double percentDone) const;

  bool FNoProgress = false;

 private:
  void Copy(TStream& from, TStream& to);
};

}  // namespace orv
