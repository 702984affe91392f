// The host file of a container: one logical file, spread over a chain of part files where a drive
// takes no larger ones. Each part opens with a header that names the next. An executable stub may
// stand in front of the first.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "container/engine/host/part_file.h"
#include "container/streams/stream.h"

namespace orv {

inline constexpr std::string_view kPartSignature = "AAMVHFSS";
inline constexpr std::string_view kContainerSignature = "AASFSSGN";  // what the content begins with

struct TSFSHugeFilePartitionHeader {
  char Signature[8];
  int64_t PartitionSize;   // the largest size of a part file, header and stub included
  char NextFileName[261];  // in Windows-1252, without folder; empty in the last part
  char Filler[3];
};
static_assert(sizeof(TSFSHugeFilePartitionHeader) == 280);

class ZELCORE02_EXPORT TSFSHugeFile : public TStream {
 public:
  static constexpr int64_t kPartHeaderSize = sizeof(TSFSHugeFilePartitionHeader);
  static constexpr int64_t kMinPartitionSize = kPartHeaderSize + 100;

  // A partition size of -1 means what the drive allows. Starts closed.
  TSFSHugeFile(std::string fileName, bool readOnly, bool exclusive, bool inMemory = false,
               int64_t partitionSize = -1);
  ~TSFSHugeFile() override;

  // Answers whether the file is open. `create` replaces a container of that name, all its parts
  // included. `ignoreErrors` is content with the parts up to the first missing or damaged one.
  bool Open(bool create, bool ignoreErrors = false);
  // Closes all parts. Files in memory keep their content.
  void Close();
  bool IsOpen() const { return FIsOpen; }

  int64_t Read(void* buffer, int64_t count) override;
  int64_t Write(const void* buffer, int64_t count) override;
  int64_t Seek(int64_t offset, TSeekOrigin origin) override;
  int64_t Size() override { return FSize; }
  // Appends or deletes parts. Throws, with the size as it was, when there is no room.
  void SetSize(int64_t newSize) override;

  // Read and write at a given position, without moving that of the stream. They return fewer bytes
  // than `count` at the end of the file and on a full disk.
  int64_t ReadAt(int64_t position, void* buffer, int64_t count);
  int64_t WriteAt(int64_t position, const void* buffer, int64_t count);
  void FlushBuffers();
  // Whether a process that is killed leaves either all of these bytes written or none.
  bool IsWrittenAtOnce(int64_t position, int64_t count) const;

  // The whole content as one part. The stream is left where the part begins.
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
