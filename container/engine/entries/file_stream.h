// The stream through which the system reads and writes an entry.
#pragma once

#include <memory>

#include "container/engine/entries/advanced_file_stream.h"

namespace orv {

class ZELCORE02_EXPORT TSFSFileStream : public TSFSEntryStream {
 public:
  // fmCreate makes the entry, with the password, question, answer and level given; sfsNone stands
  // for the container's default. Any other mode opens it. Throws when that fails.
  TSFSFileStream(TSingleFileSystem& container, const std::string& fileName, uint32_t mode,
                 const std::string& password = {}, const std::string& question = {},
                 const std::string& answer = {},
                 TSFSCompressionLevel level = TSFSCompressionLevel::sfsNone);

  // Makes an entry with that content, or gives it to the one that is there when all of it is
  // stored. Throws, with the old entry as it was, when there is no room or the entry is open.
  static void StoreWhole(TSingleFileSystem& container, const std::string& fileName,
                         TStream& content, const std::string& password, TSFSCompressionLevel level,
                         const TSFSNoCancelProgressEvent& onProgress = {});

  // Writing throws in read-only mode.
  int64_t Read(void* buffer, int64_t count) override;
  int64_t Write(const void* buffer, int64_t count) override;
  int64_t Seek(int64_t offset, TSeekOrigin origin) override;
  void SetSize(int64_t newSize) override;
  int64_t Size() override { return FStream->Size(); }
  void SaveToStream(TStream& stream) override;
  void LoadFromStream(TStream& stream) override;

  // Both store the entry anew and put it in the old one's place when it is whole. They do nothing
  // in read-only mode and throw while the entry is open elsewhere.
  void SetCompressionLevel(TSFSCompressionLevel value);
  void ChangeEncryption(const std::string& newPassword, const std::string& newQuestion,
                        const std::string& newAnswer);

  TSFSCompressionLevel CompressionLevel() const { return FStream->CompressionLevel(); }
  double CompressionRate() const { return FStream->CompressionRate(); }
  int64_t PackedSize() const { return FStream->PackedSize(); }
  bool HasSFSHeaderSignature() const { return FStream->HasSFSHeaderSignature(); }
  bool Encrypted() const { return FContainer.IsFileEncrypted(FFileName); }
  int32_t Handle() const { return FStream->Handle(); }
  TSingleFileSystem& SFSHandle() const { return FContainer; }
  const std::string& FileName() const { return FFileName; }

 protected:
  const char* ClassName() const override { return "TSFSFileStream"; }

 private:
  // The stream below, which reports the progress from now on.
  TSFSAdvancedFileStream& Inner() const;
  TSFSAdvancedFileStream& Writable(const char* operation) const;
  void StoreAnew(TSFSCompressionLevel level, const TDirectoryElement& like,
                 const std::optional<ContainerCipher>& cipher);

  TSingleFileSystem& FContainer;
  std::string FFileName;
  bool FReadOnly;
  std::unique_ptr<TSFSAdvancedFileStream> FStream;
};

}  // namespace orv
