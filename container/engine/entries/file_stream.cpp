#include "container/engine/entries/file_stream.h"

#include "container/engine/error.h"

namespace orv {
namespace {

// Uncompressed content that starts like a block header would be misread as blocks, so it gets
// compressed.
TSFSCompressionLevel LevelFor(TStream& content, TSFSCompressionLevel wanted) {
  if (wanted != TSFSCompressionLevel::sfsNone) return wanted;
  const int64_t position = content.Position();
  std::string start(kBlockFormatSignature.size(), '\0');
  content.SetPosition(0);
  content.Read(start.data(), start.size());
  content.SetPosition(position);
  return start == kBlockFormatSignature ? TSFSCompressionLevel::zlibFastest : wanted;
}

}  // namespace

TSFSFileStream::TSFSFileStream(TSingleFileSystem& container, const std::string& fileName,
                               uint32_t mode, const std::string& password,
                               const std::string& question, const std::string& answer,
                               TSFSCompressionLevel level)
    : FContainer(container),
      FFileName(fileName),
      FReadOnly(IsReadOnlyMode(mode)),
      FStream(std::make_unique<TSFSAdvancedFileStream>(container, fileName, mode, password,
                                                       question, answer, level)) {}

TSFSAdvancedFileStream& TSFSFileStream::Inner() const {
  FStream->OnProgress = OnProgress;
  return *FStream;
}

TSFSAdvancedFileStream& TSFSFileStream::Writable(const char* operation) const {
  if (FReadOnly)
    throw ESFSError("TSFSFileStream." + std::string(operation) + " - file is in read only mode.");
  return Inner();
}

int64_t TSFSFileStream::Read(void* buffer, int64_t count) {
  return Inner().Read(buffer, count);
}

int64_t TSFSFileStream::Write(const void* buffer, int64_t count) {
  return Writable("Write").Write(buffer, count);
}

int64_t TSFSFileStream::Seek(int64_t offset, TSeekOrigin origin) {
  return FStream->Seek(offset, origin);
}

void TSFSFileStream::SetSize(int64_t newSize) {
  Writable("SetSize").SetSize(newSize);
}

void TSFSFileStream::SaveToStream(TStream& stream) {
  Inner().SaveToStream(stream);
}

void TSFSFileStream::LoadFromStream(TStream& stream) {
  Writable("LoadFromStream").LoadFromStream(stream);
}

void TSFSFileStream::SetCompressionLevel(TSFSCompressionLevel value) {
  if (value == TSFSCompressionLevel::sfsNone) value = FContainer.DefaultCompressionLevel();
  if (FReadOnly || value == CompressionLevel()) return;
  const auto& handle = *FContainer.FHandles.Find(Handle());
  StoreAnew(value, FContainer.ItemOf(handle), handle.Cipher);
}

void TSFSFileStream::ChangeEncryption(const std::string& newPassword,
                                      const std::string& newQuestion,
                                      const std::string& newAnswer) {
  if (FReadOnly) return;
  TDirectoryElement like = FContainer.ItemOf(*FContainer.FHandles.Find(Handle()));
  const auto cipher = FContainer.SetPassword(like, newPassword, newQuestion, newAnswer);
  StoreAnew(CompressionLevel(), like, cipher);
}

void TSFSFileStream::StoreWhole(TSingleFileSystem& container, const std::string& fileName,
                                TStream& content, const std::string& password,
                                TSFSCompressionLevel level,
                                const TSFSNoCancelProgressEvent& onProgress) {
  const int32_t itemNo = container.FDirectory->FindByName(fileName);
  const bool isFolder = itemNo >= 0 && container.FDirectory->ReadItem(itemNo).IsFolder;
  if (isFolder || container.FDirectory->GetOpenFiles(itemNo) > 0)
    throw ESFSError("TSFSFileStream.Create - unable to open file " + Quoted(fileName));
  TDirectoryElement like;
  const auto cipher = TSingleFileSystem::SetPassword(like, password, {}, {});
  level = LevelFor(content, level);
  const int32_t handle = container.OpenDetached(like, cipher);
  TSFSAdvancedFileStream stream(container, fileName, handle, level);
  stream.OnProgress = onProgress;
  stream.LoadFromStream(content);
  container.AttachContent(handle, fileName);
}

void TSFSFileStream::StoreAnew(TSFSCompressionLevel level, const TDirectoryElement& like,
                               const std::optional<ContainerCipher>& cipher) {
  const int32_t itemNo = FContainer.FHandles.Find(Handle())->FileID;
  if (FContainer.FDirectory->GetOpenFiles(itemNo) > 1)
    throw ESFSError("TSFSFileStream.SetCompressionLevel - file is in use: " + Quoted(FFileName));
  FStream->OnProgress = nullptr;
  level = LevelFor(*FStream, level);
  const int32_t handle = FContainer.OpenDetached(like, cipher);
  auto next = std::make_unique<TSFSAdvancedFileStream>(FContainer, FFileName, handle, level);
  next->OnProgress = OnProgress;
  next->LoadFromStream(*FStream);
  next->SetPosition(FStream->Position());
  FContainer.AttachContent(handle, FFileName);
  FStream = std::move(next);
}

}  // namespace orv
