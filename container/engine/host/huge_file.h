// The host file of a container. It is a single logical file, which is divided into a chain of part
// files if the drive does not support large ones. Each part begins with a header that contains the
// name of the next one. The first part may be preceded by an executable stub.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "container/engine/host/part_file.h"
#include "container/streams/stream.h"

namespace orv {

inline constexpr std::string_view kPartSignature = "AAMVHFSS";
// The first bytes of the content.
inline constexpr std::string_view kContainerSignature = "AASFSSGN";

struct TSFSHugeFilePartitionHeader {
  char Signature[8];
  int64_t PartitionSize;   // maximum size of a part file, including the header and stub
  char NextFileName[261];  // in Windows-1252, without folder; empty in the last part
  char Filler[3];
};
static_assert(sizeof(TSFSHugeFilePartitionHeader) == 280);

class ZELCORE02_EXPORT TSFSHugeFile : public TStream {
 public:
  static constexpr int64_t kPartHeaderSize = sizeof(TSFSHugeFilePartitionHeader);
  static constexpr int64_t kMinPartitionSize = kPartHeaderSize + 100;

  // A partition size of -1 means the maximum that the drive supports. The file is initially closed.
  TSFSHugeFile(std::string fileName, bool readOnly, bool exclusive, bool inMemory = false,
               int64_t partitionSize = -1);
  ~TSFSHugeFile() override;

  // Returns whether the file is open. `create` replaces an existing container with this name,
  // including all its parts. With `ignoreErrors`, opens the parts up to the first missing or
  // damaged one.
  bool Open(bool create, bool ignoreErrors = false);
  // Closes all parts. Files in memory keep their content.
  void Close();
  bool IsOpen() const { return FIsOpen; }

  int64_t Read(void* buffer, int64_t count) override;
  int64_t Write(const void* buffer, int64_t count) override;
  int64_t Seek(int64_t offset, TSeekOrigin origin) override;
  int64_t Size() override { return FSize; }
  // Appends or deletes parts. If there is no room, throws an exception and keeps the old size.
  void SetSize(int64_t newSize) override;

  // Read and write at a position without changing that of the stream. They return fewer than
  // `count` bytes at the end of the file and if the disk is full.
  int64_t ReadAt(int64_t position, void* buffer, int64_t count);
  int64_t WriteAt(int64_t position, const void* buffer, int64_t count);
  void FlushBuffers();
  // Returns whether these bytes are written completely or not at all if the process is killed.
  bool IsWrittenAtOnce(int64_t position, int64_t count) const;

  // Writes the whole content as a single part. Afterwards, the stream is at the beginning of that
  // part.
  void SaveToStream(TStream& stream);
  void LoadFromStream(TStream& stream);

  // These work on the whole chain of parts, open or not. RenameFile never replaces an existing
  // file.
  bool CopyFile(const std::string& newName);
  bool RenameFile(const std::string& newName);
  bool DeleteFile();

  const std::string& FileName() const { return FFileName; }
  bool InMemory() const { return FInMemory; }
  void SetInMemory(bool value);
  std::vector<std::string> PartNames() const;

 protected:
  const char* ClassName() const override { return "TSFSHugeFile"; }

 private:
  friend class THostFileReplacement;

  struct TPlace {
    size_t Part;
    int64_t Offset;  // in the part file
    int64_t Room;    // from there to the largest end of the part
  };

  TPlace Locate(int64_t position) const;
  void Resize(int64_t newSize);
  int64_t HeaderOffset(size_t part) const { return part == 0 ? FStubSize : 0; }
  std::unique_ptr<TSFSAbstractFile> NewPart(const std::string& fileName, bool inMemory) const;
  std::unique_ptr<TSFSAbstractFile> OpenPart(const std::string& fileName) const;
  bool OpenParts();
  bool ReadHeader(size_t part, TSFSHugeFilePartitionHeader& header) const;
  bool WriteHeader(size_t part, const std::string& nextFileName);
  bool AppendPart();
  void DeleteLastPart();
  bool RenameLaterParts(const std::string& newName);
  void SetPartitionSize(int64_t value);

  std::string FFileName;
  bool FExclusive;
  bool FReadOnly;
  bool FInMemory;
  bool FIsOpen = false;
  int64_t FPosition = 0;
  int64_t FSize = 0;
  int64_t FPartitionSize = 0;
  int64_t FPartitionDataSize = 0;
  int64_t FStubSize = 0;
  std::vector<std::unique_ptr<TSFSAbstractFile>> FParts;
};

}  // namespace orv
