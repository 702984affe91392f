// A stream over a file of the host, named in UTF-8.
#pragma once

#include <string>

#include "container/streams/stream.h"

namespace orv {

class ZELCORE02_EXPORT TFileStream : public TStream {
 public:
  enum class Mode { Read, ReadWrite, Create };

  // Create makes the file or empties it. Throws std::system_error when the file cannot be opened.
  TFileStream(const std::string& fileName, Mode mode);
  ~TFileStream() override;

  // Both functions return less than `count` only at the end of the file or if the disk is full.
  int64_t Read(void* buffer, int64_t count) override;
  int64_t Write(const void* buffer, int64_t count) override;
  int64_t Seek(int64_t offset, TSeekOrigin origin) override;
  // Throws std::system_error when the disk has no room.
  void SetSize(int64_t newSize) override;

 private:
  int FDescriptor = -1;
};

}  // namespace orv
