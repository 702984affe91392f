// A part of a host file. It is either a file on the disk, or a block of memory.
#pragma once

#include <cstdint>
#include <string>
#include <system_error>
#include <vector>

#include "zelcore02_export.h"

namespace orv {

// Returns the reason for the last failed write of the current thread. The functions of the engine
// only return a result code, so the reason is stored separately, like errno. Clear it before the
// operation.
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

  // Returns whether the file is open now. `create` creates the file or truncates it.
  virtual bool Open(bool create) = 0;
  virtual void Close() = 0;

  // These functions return the number of transferred bytes, which is smaller than `count` at the
  // end of the file or if the disk is full.
  virtual int64_t ReadAt(int64_t position, void* buffer, int64_t count) = 0;
  virtual int64_t WriteAt(int64_t position, const void* buffer, int64_t count) = 0;

  virtual int64_t Size() const = 0;
  // Throws std::system_error when there is no room.
  virtual void SetSize(int64_t newSize) = 0;
  virtual void FlushBuffers() = 0;

  // Copies the whole content of another part. Throws if a byte cannot be copied.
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

  // An exclusive file is locked against all other openings, and others are locked against a second
  // writer. The locks also work within this process.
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
