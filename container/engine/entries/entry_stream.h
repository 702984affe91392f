// The base class of the streams for container entries. It copies whole entries and reports the
// progress.
#pragma once

#include <functional>
#include <string>

#include "container/streams/stream.h"

namespace orv {

using TSFSNoCancelProgressEvent = std::function<void(double percentDone)>;

class ZELCORE02_EXPORT TSFSEntryStream : public TStream {
 public:
  TSFSNoCancelProgressEvent OnProgress;

  // Both functions copy the whole content without changing the positions. File names are in UTF-8.
  // A file is only replaced after the entry was written completely to a temporary one.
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
