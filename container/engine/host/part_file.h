// One part of a host file: a file on disk, or a block of memory that stands in for one.
#pragma once

#include <cstdint>
#include <string>
#include <system_error>
#include <vector>

#include "zelcore02_export.h"

namespace orv {

// Why the host last refused a write of this thread. The engine's layers pass on only a result code,
// so the cause is kept beside them, as errno is. Whoever wants to know clears it before the work.
std::error_code& LastDiskFailure();

class ZELCORE02_EXPORT TSFSAbstractFile {
 public:
  TSFSAbstractFile(std::string fileName, bool readOnly, bool exclusive)
      : FFileName(std::move(fileName)), FExclusive(exclusive), FReadOnly(readOnly) {}
  TSFSAbstractFile(const TSFSAbstractFile&) = delete;
  TSFSAbstractFile& operator=(const TSFSAbstractFile&) = delete;
  virtual ~TSFSAbstractFile();

  const std::string& FileName() const { return FFileName; }
  void SetFileName(std::string value) { FFileName = std::move(value); }

  // Answers whether the file is open now. `create` makes it or empties it.
  virtual bool Open(bool create) = 0;
  virtual void Close() = 0;

  // Answer the number of bytes moved, short at the end of the file or of the disk.
  virtual int64_t ReadAt(int64_t position, void* buffer, int64_t count) = 0;
  virtual int64_t WriteAt(int64_t position, const void* buffer, int64_t count) = 0;

  virtual int64_t Size() const = 0;
  // Throws std::system_error when there is no room.
  virtual void SetSize(int64_t newSize) = 0;
  virtual void FlushBuffers() = 0;

  // Copies the whole content of another part. Throws when a byte cannot be moved.
  void CopyFrom(TSFSAbstractFile& source);

 protected:
  std::string FFileName;
  bool FExclusive;
  bool FReadOnly;
};

class ZELCORE02_EXPORT TSFSDiskFile final : public TSFSAbstractFile {
 public:
  using TSFSAbstractFile::TSFSAbstractFile;
  ~TSFSDiskFile() override { Close(); }

  // Exclusive files are locked against every other opener, others against a second writer; the
  // locks hold within this process too.
  bool Open(bool create) override;
  void Close() override;
  int64_t ReadAt(int64_t position, void* buffer, int64_t count) override;
  int64_t WriteAt(int64_t position, const void* buffer, int64_t count) override;
  int64_t Size() const override;
  void SetSize(int64_t newSize) override;
  void FlushBuffers() override;

 private:
  int FHandle = -1;
};

class ZELCORE02_EXPORT TSFSMemoryFile final : public TSFSAbstractFile {
 public:
  using TSFSAbstractFile::TSFSAbstractFile;

  // Throws unless `create` is set, because there is no older content in memory to open.
  bool Open(bool create) override;
  void Close() override { FBytes = {}; }
  int64_t ReadAt(int64_t position, void* buffer, int64_t count) override;
  int64_t WriteAt(int64_t position, const void* buffer, int64_t count) override;
  int64_t Size() const override { return static_cast<int64_t>(FBytes.size()); }
  void SetSize(int64_t newSize) override { FBytes.resize(newSize); }
  void FlushBuffers() override {}

 private:
  std::vector<char> FBytes;
};

}  // namespace orv
