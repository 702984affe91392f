// The pages of a container in its host file. Each has its own check value and is enciphered
// separately.
#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "container/ciphers/container_cipher.h"
#include "container/engine/error.h"
#include "container/engine/host/huge_file.h"
#include "container/engine/open_modes.h"
#include "container/engine/pages/container_header.h"

namespace orv {

struct TContainerGeometry {
  int32_t PageSize = 4096;
  int32_t ExtentPageCount = 8;
  int64_t PartFileSize = -1;  // -1 means the maximum that the drive supports
};

class ZELCORE02_EXPORT TPageFileManager {
 public:
  // With fmCreate, creates a container, which has a password unless `password` is empty. All
  // arguments are checked before an existing file is changed. Throws if there is no container to
  // open. The password of an existing container is not checked. With a wrong password, the data is
  // deciphered incorrectly.
  TPageFileManager(const std::string& fileName, uint32_t mode, const std::string& password,
                   const std::string& question, const std::string& answer, bool inMemory,
                   const TContainerGeometry& geometry);
  TPageFileManager(const TPageFileManager&) = delete;

  // The container's header. The layers above change it, and SaveSFHeader stores it.
  TSingleFileHeader Header{};
  // Returns whether the header was written to the disk. A read-only container never stores it.
  bool SaveSFHeader();

  int32_t PageDataSize() const { return Header.PageSize - int32_t{sizeof(TPageHeader)}; }
  // Returns the number of pages in the host file. Chains and maps cannot be longer than that.
  int64_t StoredPageCount() const;
  bool IsPageNo(int32_t pageNo) const { return pageNo > 0 && pageNo < Header.TOTALPageCount; }

  // If these functions fail, they return false and set LastError. Without another cipher, the one
  // of the container is used. `raw` leaves the data enciphered.
  bool ReadPageHeader(int32_t pageNo, TPageHeader& header);
  bool ReadPage(int32_t pageNo, TPageHeader& header, std::span<uint8_t> data,
                const ContainerCipher* cipher = nullptr, bool raw = false);
  // Writes a page header unchanged, including its check value.
  bool WritePageHeader(int32_t pageNo, const TPageHeader& header);
  // Writes a page and sets the check value in its header. `raw` data is enciphered already.
  bool WritePage(int32_t pageNo, TPageHeader& header, std::span<const uint8_t> data,
                 const ContainerCipher* cipher = nullptr, bool raw = false);
  // Overwrites a page in use. Any mixture of old and new bytes must be valid, because the page must
  // remain readable if the process ends during the operation.
  bool RewritePage(int32_t pageNo, TPageHeader& header, std::span<const uint8_t> data,
                   const ContainerCipher* cipher = nullptr);

  // Enlarges the host file to `total` pages. If there is no room, returns false and does not change
  // the header.
  bool ReservePages(int64_t total);
  // Truncates the host file to `count` pages. The pages behind that must be free.
  void CutHostFile(int64_t count);

  // Replaces the content by that of a container that was saved as a single part.
  void LoadFromStream(TStream& stream);
  void CopyCipher(const TPageFileManager& other) { FCipher = other.FCipher; }
  const ContainerCipher* Cipher() const { return FCipher ? &*FCipher : nullptr; }

  TSFSHugeFile& HostFile() { return *FHostFile; }
  const std::string& FileName() const { return FFileName; }
  const std::string& Password() const { return FPassword; }
  bool ReadOnly() const { return FReadOnly; }
  bool Exclusive() const { return FExclusive; }
  int64_t DiskFree() const;
  int32_t LastError() const { return FLastError; }

 private:
  void CreateHostFile(const std::string& question, const std::string& answer, bool inMemory,
                      const TContainerGeometry& geometry);
  void OpenHostFile(bool inMemory);
  void LoadSFHeader();
  // Derives the container's cipher from the header and the password.
  void InitCipher();
  bool Fail(TSFSError code);
  int64_t PageNoToOffset(int64_t pageNo) const { return pageNo * Header.PageSize; }

  std::string FFileName;
  std::string FPassword;
  bool FReadOnly;
  bool FExclusive;
  std::unique_ptr<TSFSHugeFile> FHostFile;
  std::optional<ContainerCipher> FCipher;
  std::vector<uint8_t> FBuffer;  // a page in its stored form
  int32_t FLastError = kNoError;
};

// Reads the header from the open host file of a container. Returns false if it is not valid.
bool LoadContainerHeader(TSFSHugeFile& file, TSingleFileHeader& header);

}  // namespace orv
