#include "container/engine/host/volume.h"

#include <linux/magic.h>
#include <sys/stat.h>
#include <sys/statfs.h>
#include <unistd.h>

#include <limits>

#include "container/engine/host/file_names.h"

namespace orv {
namespace {

constexpr int64_t kLargestInt32 = std::numeric_limits<int32_t>::max();
constexpr int64_t kUdfMagic = 0x15013346;

bool QueryDrive(const std::string& fileName, struct statfs& drive) {
  const std::string folder = FolderOfPath(fileName);
  return statfs(folder.empty() ? "." : folder.c_str(), &drive) == 0;
}

int64_t FreeBytes(const struct statfs& drive) {
  int64_t bytes = 0;
  if (__builtin_mul_overflow(drive.f_bavail, drive.f_bsize, &bytes))
    return std::numeric_limits<int64_t>::max();
  return bytes;
}

// Returns the largest file on a FAT drive. All variants of FAT have the same number in the kernel,
// so the size of the drive decides.
int64_t LargestFatFile(int64_t driveSize) {
  constexpr int64_t kFloppy = 1'457'664;
  constexpr int64_t kLargestFat16 = int64_t{1} << 32;
  if (driveSize <= kFloppy) return kFloppy;
  return driveSize <= kLargestFat16 ? kLargestInt32 : std::numeric_limits<uint32_t>::max();
}

}  // namespace

int64_t GetMaxFileSize(const std::string& fileName) {
  struct statfs drive {};
  if (!QueryDrive(fileName, drive)) return 0;
  switch (static_cast<int64_t>(drive.f_type)) {
    case MSDOS_SUPER_MAGIC:
      return LargestFatFile(static_cast<int64_t>(drive.f_blocks) * drive.f_bsize);
    case ISOFS_SUPER_MAGIC:
      return 0;
    case kUdfMagic:
      return FreeBytes(drive);
    default:
      return std::numeric_limits<int64_t>::max() - 1;
  }
}

int64_t FreeBytesOnDrive(const std::string& fileName) {
  struct statfs drive {};
  return QueryDrive(fileName, drive) ? FreeBytes(drive) : 0;
}

bool IsOnNetworkDrive(int descriptor) {
  struct statfs drive {};
  if (fstatfs(descriptor, &drive) != 0) return false;
  const auto type = static_cast<uint32_t>(drive.f_type);
  return type == NFS_SUPER_MAGIC || type == SMB_SUPER_MAGIC || type == CIFS_SUPER_MAGIC ||
         type == SMB2_SUPER_MAGIC;
}

bool IsReadOnlyFile(const std::string& fileName) {
  // The permission bits are checked, too: root may write to every file, even if its owner has made
  // it read-only.
  struct stat info {};
  constexpr mode_t kWritable = S_IWUSR | S_IWGRP | S_IWOTH;
  return stat(fileName.c_str(), &info) == 0 &&
         ((info.st_mode & kWritable) == 0 || access(fileName.c_str(), W_OK) != 0);
}

}  // namespace orv
