// The bytes of an entry in the form in which its pages contain them.
#pragma once

#include "container/engine/entries/entry_stream.h"
#include "container/engine/file_system/single_file_system.h"

namespace orv {

class ZELCORE02_EXPORT TSFSUserFileStream : public TSFSEntryStream {
 public:
  // fmCreate creates the entry. Throws an exception if it cannot be opened. The container must
  // outlive the stream.
  TSFSUserFileStream(TSingleFileSystem& container, const std::string& fileName, uint32_t mode,
                     const std::string& password = {}, const std::string& question = {},
                     const std::string& answer = {});
  // Takes ownership of an open handle.
  TSFSUserFileStream(TSingleFileSystem& container, const std::string& fileName, int32_t handle);
  ~TSFSUserFileStream() override;

  int64_t Read(void* buffer, int64_t count) override;
  int64_t Write(const void* buffer, int64_t count) override;
  int64_t Seek(int64_t offset, TSeekOrigin origin) override;
  void SetSize(int64_t newSize) override;
  int64_t Size() override;

  int32_t Handle() const { return FHandle; }
  TSingleFileSystem& SFSHandle() const { return FSFSHandle; }
  const std::string& FileName() const { return FFileName; }
  bool Encrypted() const { return FSFSHandle.IsFileEncrypted(FFileName); }

 protected:
  const char* ClassName() const override { return "TSFSUserFileStream"; }

 private:
  TSingleFileSystem& FSFSHandle;
  std::string FFileName;
  int32_t FHandle;
};

}  // namespace orv
