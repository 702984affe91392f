// An entry of the directory, which is a file or a folder, as it is stored.
#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

#include "container/ciphers/password_header.h"

namespace orv {

// Numbers that do not refer to an element.
inline constexpr int32_t kRootFolder = -1;
inline constexpr int32_t kInvalidPath = -2;
inline constexpr int32_t kNotFound = -3;

// Attribute bits.
inline constexpr uint32_t faReadOnly = 1;
inline constexpr uint32_t faHidden = 2;
inline constexpr uint32_t faSysFile = 4;
inline constexpr uint32_t faVolumeID = 8;
inline constexpr uint32_t faDirectory = 16;
inline constexpr uint32_t faArchive = 32;
inline constexpr uint32_t faAnyFile = 511;
// Entries with one of these attributes are only listed on request.
inline constexpr uint32_t kOnlyWhenAsked = faHidden | faSysFile | faVolumeID | faDirectory;

// A 64-bit number that is stored at any multiple of four.
class TStoredInt64 {
 public:
  TStoredInt64(int64_t value = 0) { std::memcpy(FBytes, &value, sizeof value); }
  operator int64_t() const {
    int64_t value;
    std::memcpy(&value, FBytes, sizeof value);
    return value;
  }

 private:
  alignas(4) uint8_t FBytes[8];
};

// Times are counted in 100 ns since 1601 in UTC.
struct TDirectoryElement {
  int32_t FirstMapPageNo = -1;  // -1: no pages
  TStoredInt64 FileSize;
  TStoredInt64 CreationTime;
  TStoredInt64 LastModifiedTime;
  TStoredInt64 LastAccessTime;
  uint32_t Attributes = 0;
  int32_t ParentID = 0;  // the folder's element
  uint32_t FileCRC = 0;  // not used
  TPasswordHeader PasswordHeader;
  uint8_t IsFolder = 0;
  uint8_t IsDeleted = 0;
  uint8_t EncMethod = 0;  // 1 if the entry has its own password and data key
  uint8_t Reserved1 = 0;
  char FileName[260] = {};  // in Windows-1252
  uint8_t Reserved2[28] = {};

  static constexpr size_t kLongestName = sizeof(FileName) - 1;

  std::string_view Name() const {
    const std::string_view all(FileName, kLongestName);
    return all.substr(0, all.find('\0'));
  }
  void SetFileName(std::string_view name) {
    name = name.substr(0, kLongestName);
    std::string(name).append(sizeof FileName - name.size(), '\0').copy(FileName, sizeof FileName);
  }
};
static_assert(sizeof(TDirectoryElement) == 512);

}  // namespace orv
