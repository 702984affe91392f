// Byte sequences that can be read, written and positioned: memory, host files, container entries.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>

#include "zelcore02_export.h"

namespace orv {

enum class TSeekOrigin { Beginning = 0, Current = 1, End = 2 };

class ZELCORE02_EXPORT EStreamError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class ZELCORE02_EXPORT TStream {
 public:
  TStream() = default;
  TStream(const TStream&) = delete;
  TStream& operator=(const TStream&) = delete;
  virtual ~TStream();

  // Both functions return the number of transferred bytes. It is only smaller than `count` at the
  // end of the available space.
  virtual int64_t Read(void* buffer, int64_t count) = 0;
  virtual int64_t Write(const void* buffer, int64_t count) = 0;
  // Returns the new position, which may be beyond the end.
  virtual int64_t Seek(int64_t offset, TSeekOrigin origin) = 0;
  virtual void SetSize(int64_t newSize) = 0;
  virtual int64_t Size();

  int64_t Position() { return Seek(0, TSeekOrigin::Current); }
  void SetPosition(int64_t position) { Seek(position, TSeekOrigin::Beginning); }

  // Transfer exactly `count` bytes, or throw EStreamError.
  void ReadBuffer(void* buffer, int64_t count);
  void WriteBuffer(const void* buffer, int64_t count);

  // Copies `count` bytes from the current position of the source to that of this stream. 0 copies
  // the whole source. Throws EStreamError if the source is too short, or if a byte cannot be
  // stored.
  int64_t CopyFrom(TStream& source, int64_t count = 0);

  // Everything from the start to the end.
  std::string ReadAll();

 protected:
  // The class name that the messages of this stream's errors begin with.
  virtual const char* ClassName() const { return "TStream"; }
};

}  // namespace orv
