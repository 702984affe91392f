// The stream through which the system reads and writes an entry.
#pragma once

#include <memory>

#include "container/engine/entries/advanced_file_stream.h"

namespace orv {

class ZELCORE02_EXPORT TSFSFileStream : public TSFSEntryStream {
 public:
  // With fmCreate, creates the entry with this password, question, answer and level, where sfsNone
  // stands for the default of the container. Any other mode opens an existing entry. Throws an
  // exception if that fails.
  TSFSFileStream(TSingleFileSystem& container, const std::string& fileName, uint32_t mode,
                 const std::string& password = {}, const std::string& question = {},
                 const std::string& answer = {},
                 TSFSCompressionLevel level = TSFSCompressionLevel::sfsNone);

  // Stores the whole content in an entry, which is created if it does not exist. An existing entry
  // is only replaced after all of the content was stored. Throws an exception and keeps the old
  // entry if there is not enough space, or if the entry is open.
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

  // Both functions store the entry again, and replace the old one after that is complete. They do
  // nothing in read-only mode, and throw an exception while the entry is open elsewhere.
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
  // Returns the stream that accesses the entry, after giving it the present OnProgress.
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
