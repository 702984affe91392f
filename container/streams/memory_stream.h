// A stream over bytes in memory, which grow as they are written.
#pragma once

#include <string>
#include <utility>

#include "container/streams/stream.h"

namespace orv {

class ZELCORE02_EXPORT TMemoryStream : public TStream {
 public:
  TMemoryStream() = default;
  explicit TMemoryStream(std::string bytes) : FBytes(std::move(bytes)) {}

  const std::string& Bytes() const { return FBytes; }

  int64_t Read(void* buffer, int64_t count) override;
  int64_t Write(const void* buffer, int64_t count) override;
  int64_t Seek(int64_t offset, TSeekOrigin origin) override;
  void SetSize(int64_t newSize) override;
  int64_t Size() override { return static_cast<int64_t>(FBytes.size()); }

 private:
  std::string FBytes;
  int64_t FPosition = 0;
};

}  // namespace orv
