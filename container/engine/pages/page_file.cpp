#include "container/engine/pages/page_file.h"

#include <sys/sysinfo.h>

#include <cstring>
#include <filesystem>
#include <limits>

#include "container/ciphers/check_values.h"
#include "container/engine/error.h"
#include "container/engine/host/file_names.h"
#include "container/engine/host/volume.h"

namespace orv {
namespace {

constexpr size_t kCheckedFrom = 12;
constexpr int32_t kLargestPageSize = 1 << 24;
constexpr uint8_t kUncheckedCrcType = 2;

uint32_t HeaderCrc(const TSingleFileHeader& header) {
  const auto* const bytes = reinterpret_cast<const uint8_t*>(&header);
  return CountCRC({bytes + kCheckedFrom, sizeof header - kCheckedFrom}, 0);
}

// Returns whether the numbers in the header are plausible. The checksum only detects accidental
// damage, not a malicious file.
bool HasSoundNumbers(const TSingleFileHeader& header) {
  if (header.PageSize < MIN_PAGE_SIZE || header.PageSize > kLargestPageSize) return false;
  const int64_t dataSize = header.PageSize - int64_t{sizeof(TPageHeader)};
  const int64_t elements = header.DIRPageCount * (dataSize / 512);
  const auto isCount = [&](int32_t count) { return count >= 0 && count < header.TOTALPageCount; };
  return header.ExtentPageCount >= 1 && header.ExtentPageCount <= 8 * dataSize &&
         header.HDRPageCount == 1 && header.TOTALPageCount >= 1 && isCount(header.GAMPageCount) &&
         isCount(header.PFSPageCount) && isCount(header.DIRPageCount) &&
         isCount(header.DIRFirstPageNo) && header.DIRElementsCount >= 0 &&
         header.DIRElementsCount <= elements && header.EncMethod <= 1;
}

}  // namespace

bool LoadContainerHeader(TSFSHugeFile& file, TSingleFileHeader& header) {
  return file.ReadAt(0, &header, sizeof header) == sizeof header &&
         std::string_view(header.Signature, sizeof header.Signature) == kContainerSignature &&
         header.CRC == HeaderCrc(header) && HasSoundNumbers(header);
}

TPageFileManager::TPageFileManager(const std::string& fileName, uint32_t mode,
                                   const std::string& password, const std::string& question,
                                   const std::string& answer, bool inMemory,
                                   const TContainerGeometry& geometry)
    : FFileName(fileName),
      FPassword(password),
      FReadOnly(IsReadOnlyMode(mode)),
      FExclusive(mode == fmCreate || (mode & fmShareExclusive) != 0) {
  if (geometry.PageSize < MIN_PAGE_SIZE || geometry.PageSize > kLargestPageSize)
    throw ESFSError("TPageFileManager.Create - page size should be >= " +
                    std::to_string(MIN_PAGE_SIZE) + "bytes .");
  if (geometry.ExtentPageCount <= 0)
    throw ESFSError("TPageFileManager.Create - extent page count should be >= 1 Page.");
  if (mode == fmCreate)
    CreateHostFile(question, answer, inMemory, geometry);
  else
    OpenHostFile(inMemory);
  InitCipher();
}

void TPageFileManager::CreateHostFile(const std::string& question, const std::string& answer,
                                      bool inMemory, const TContainerGeometry& geometry) {
  std::memcpy(Header.Signature, kContainerSignature.data(), sizeof Header.Signature);
  Header.Version = 6.0F;
  Header.PageSize = geometry.PageSize;
  Header.ExtentPageCount = geometry.ExtentPageCount;
  Header.HDRPageCount = 1;
  Header.TOTALPageCount = 1;
  if (!FPassword.empty()) {
    CreatePasswordHeader(Header.PasswordHeader, FPassword, question, answer);
    Header.EncMethod = 1;
  }
  FHostFile =
      std::make_unique<TSFSHugeFile>(FFileName, false, true, inMemory, geometry.PartFileSize);
  if (!FHostFile->Open(true) || !SaveSFHeader())
    throw ESFSError("TPageFileManager.Create - cannot create file \"" + FFileName + "\"");
}

void TPageFileManager::OpenHostFile(bool inMemory) {
  if (!std::filesystem::exists(FFileName)) throw ESFSError("File '" + FFileName + "' not found");
  FHostFile = std::make_unique<TSFSHugeFile>(FFileName, FReadOnly, FExclusive, inMemory);
  // A reader can use the existing parts. A writer would lose the missing ones.
  if (!FHostFile->Open(false, FReadOnly)) {
    if (!TSFSDiskFile(FFileName, FReadOnly, FExclusive).Open(false))
      throw ESFSError("File '" + FFileName + "' cannot be opened");
    throw ESFSError("File " + NameOfPath(FFileName) + " has corrupted header.");
  }
  LoadSFHeader();
}

void TPageFileManager::LoadSFHeader() {
  if (!LoadContainerHeader(*FHostFile, Header))
    throw ESFSError("TSingleFileSystem.LoadHeader - Invalid SFS file, header is corrupted.");
}

void TPageFileManager::LoadFromStream(TStream& stream) {
  FHostFile->LoadFromStream(stream);
  LoadSFHeader();
  InitCipher();
}

void TPageFileManager::InitCipher() {
  FCipher.reset();
  std::vector<uint8_t> key;
  if (Header.EncMethod == 0) return;
  CheckPassword(Header.PasswordHeader, FPassword, key);
  if (!key.empty()) FCipher.emplace(key);
}

bool TPageFileManager::SaveSFHeader() {
  if (FReadOnly) return true;
  Header.CRC = HeaderCrc(Header);
  return FHostFile->WriteAt(0, &Header, sizeof Header) == sizeof Header;
}

int64_t TPageFileManager::StoredPageCount() const {
  return (FHostFile->Size() + Header.PageSize - 1) / Header.PageSize;
}

bool TPageFileManager::Fail(TSFSError code) {
  FLastError = code;
  return false;
}

bool TPageFileManager::ReadPageHeader(int32_t pageNo, TPageHeader& header) {
  FLastError = kNoError;
  return FHostFile->ReadAt(PageNoToOffset(pageNo), &header, sizeof header) == sizeof header ||
         Fail(kHeaderNotRead);
}

bool TPageFileManager::ReadPage(int32_t pageNo, TPageHeader& header, std::span<uint8_t> data,
                                const ContainerCipher* cipher, bool raw) {
  FLastError = kNoError;
  FBuffer.resize(Header.PageSize);
  const int64_t wanted = sizeof header + data.size();
  const int64_t got = FHostFile->ReadAt(PageNoToOffset(pageNo), FBuffer.data(), wanted);
  if (got < int64_t{sizeof header}) return Fail(kHeaderNotRead);
  std::memcpy(&header, FBuffer.data(), sizeof header);
  if (got < wanted) return Fail(kDataNotRead);
  std::memcpy(data.data(), FBuffer.data() + sizeof header, data.size());
  if (!CheckCRC(data, header.CrcType, header.CRC)) return Fail(kWrongCheckValue);
  if (raw || header.EncType == 0) return true;
  if (!cipher) cipher = Cipher();
  if (header.EncType != 1 || !cipher) return Fail(kNotDeciphered);
  cipher->Decode(data);
  return true;
}

bool TPageFileManager::WritePageHeader(int32_t pageNo, const TPageHeader& header) {
  FLastError = kNoError;
  return FHostFile->WriteAt(PageNoToOffset(pageNo), &header, sizeof header) == sizeof header ||
         Fail(kHeaderNotWritten);
}

bool TPageFileManager::WritePage(int32_t pageNo, TPageHeader& header, std::span<const uint8_t> data,
                                 const ContainerCipher* cipher, bool raw) {
  FLastError = kNoError;
  FBuffer.resize(Header.PageSize);
  const std::span<uint8_t> stored(FBuffer.data() + sizeof header, data.size());
  std::memcpy(stored.data(), data.data(), data.size());
  if (!raw && header.EncType != 0) {
    if (header.EncType != 1)
      throw ESFSError("TPageFileManager.EncodeBuffer - Unknown encryption type");
    if (!cipher) cipher = Cipher();
    if (!cipher) return Fail(kNotEnciphered);
    cipher->Encode(stored);
  }
  header.CRC = CountCRC(stored, header.CrcType);
  std::memcpy(FBuffer.data(), &header, sizeof header);
  const int64_t size = sizeof header + data.size();
  const int64_t put = FHostFile->WriteAt(PageNoToOffset(pageNo), FBuffer.data(), size);
  if (put < int64_t{sizeof header}) return Fail(kHeaderNotWritten);
  return put == size || Fail(kDataNotWritten);
}

bool TPageFileManager::RewritePage(int32_t pageNo, TPageHeader& header,
                                   std::span<const uint8_t> data, const ContainerCipher* cipher) {
  const int64_t size = sizeof header + data.size();
  // Encrypted pages are always written directly, because a mixture of old and new bytes could not
  // be decrypted.
  if (header.EncType != 0 || FHostFile->IsWrittenAtOnce(PageNoToOffset(pageNo), size))
    return WritePage(pageNo, header, data, cipher);
  // While its bytes change, the page has no checksum, so that a half-written page can still be
  // read.
  TPageHeader unchecked = header;
  unchecked.CrcType = kUncheckedCrcType;
  if (!WritePageHeader(pageNo, unchecked) || !WritePage(pageNo, unchecked, data)) return false;
  header.CRC = CountCRC({FBuffer.data() + sizeof header, data.size()}, header.CrcType);
  return WritePageHeader(pageNo, header);
}

bool TPageFileManager::ReservePages(int64_t total) {
  const int64_t size = PageNoToOffset(total);
  if (total > std::numeric_limits<int32_t>::max()) return false;
  if (FHostFile->Size() >= size) return true;
  try {
    FHostFile->SetSize(size);
  } catch (const std::exception&) {
    return false;
  }
  return true;
}

void TPageFileManager::CutHostFile(int64_t count) {
  if (FHostFile->Size() > PageNoToOffset(count)) FHostFile->SetSize(PageNoToOffset(count));
}

int64_t TPageFileManager::DiskFree() const {
  if (!FHostFile->InMemory()) return FreeBytesOnDrive(FFileName);
  struct sysinfo info {};
  return sysinfo(&info) == 0 ? static_cast<int64_t>(info.freeram) * info.mem_unit : 0;
}

}  // namespace orv
