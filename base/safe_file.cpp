#include "base/safe_file.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <random>
#include <system_error>

#include "base/file_rights.h"
#include "base/scope_guard.h"

namespace base {
namespace {

[[noreturn]] void ThrowErrno(const std::filesystem::path& path) {
  throw std::system_error(errno, std::generic_category(), path.string());
}

std::filesystem::path ResolveLink(std::filesystem::path path) {
  constexpr int kMostLinks = 40;
  for (int i = 0; i < kMostLinks && std::filesystem::is_symlink(path); ++i)
    path = path.parent_path() / std::filesystem::read_symlink(path);
  return path;
}

constexpr std::string_view kMark = ".unfinished-";  // a number follows

// The dot hides the file from the user. The mark distinguishes it from the user's own hidden files.
std::string UnfinishedPrefix(const std::filesystem::path& target) {
  constexpr size_t kLongestName = 200;
  return '.' + target.filename().string().substr(0, kLongestName) + std::string(kMark);
}

bool IsUnfinished(std::string_view name) {
  const size_t mark = name.rfind(kMark);
  if (!name.starts_with('.') || mark == name.npos) return false;
  const std::string_view number = name.substr(mark + kMark.size());
  return !number.empty() && number.find_first_not_of("0123456789") == number.npos;
}

// Locks an unfinished file for as long as the program that writes it runs. The locked byte is far
// behind the end of any file. Returns 0 or the system's error.
int Claim(int descriptor) {
  struct flock lock {};
  lock.l_type = F_WRLCK;
  lock.l_start = int64_t{1} << 61;
  lock.l_len = 1;
  return fcntl(descriptor, F_OFD_SETLK, &lock) == 0 ? 0 : errno;
}

// Locks a new file. Returns false if another program took it for a leftover and deleted it before
// it was locked. On a file system without locks, nobody does that.
bool ClaimNew(int descriptor) {
  struct stat info {};
  return Claim(descriptor) != EAGAIN && (fstat(descriptor, &info) != 0 || info.st_nlink > 0);
}

// Creates a file with a unique name in the target's folder. The system removes the user's umask
// from `mode`. Reading the umask would change it for a moment, also for other threads.
int OpenBeside(const std::filesystem::path& target, mode_t mode, std::string& name) {
  constexpr unsigned kNames = 1'000'000;
  std::random_device random;
  for (;;) {
    name = target.parent_path() / (UnfinishedPrefix(target) + std::to_string(random() % kNames));
    const int descriptor = open(name.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, mode);
    if (descriptor < 0 ? errno != EEXIST : ClaimNew(descriptor)) return descriptor;
    if (descriptor >= 0) close(descriptor);
  }
}

void RemoveUnclaimed(const std::filesystem::path& path) {
  const int descriptor = open(path.c_str(), O_RDWR | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC);
  if (descriptor < 0) return;
  if (Claim(descriptor) == 0) unlink(path.c_str());
  close(descriptor);
}

// A rename is permanent only after its folder was written to the disk.
void SyncFolder(const std::filesystem::path& folder) {
  const int descriptor =
      open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (descriptor < 0) return;
  fsync(descriptor);
  close(descriptor);
}

}  // namespace

SafeFile::SafeFile(std::filesystem::path target) : FTarget(ResolveLink(std::move(target))) {
  std::error_code ignored;
  const bool replaces = std::filesystem::exists(FTarget, ignored);
  std::string name;
  FDescriptor = OpenBeside(FTarget, replaces ? 0600 : 0666, name);
  if (FDescriptor < 0) ThrowErrno(FTarget);
  FTemporary = name;
  if (replaces) TakeRights(FTarget);
}

SafeFile::~SafeFile() {
  if (FDescriptor < 0) return;
  close(FDescriptor);
  unlink(FTemporary.c_str());
}

void SafeFile::RemoveLeftovers(const std::filesystem::path& target) {
  const std::filesystem::path resolved = ResolveLink(std::filesystem::absolute(target));
  const std::string prefix = UnfinishedPrefix(resolved);
  std::error_code error;
  std::filesystem::directory_iterator entry(resolved.parent_path(), error);
  for (; !error && entry != std::filesystem::directory_iterator(); entry.increment(error)) {
    const std::string name = entry->path().filename();
    if (name.starts_with(prefix) && IsUnfinished(name)) RemoveUnclaimed(entry->path());
  }
}

void SafeFile::RemoveLeftoversBelow(const std::filesystem::path& folder) {
  std::error_code error;
  std::filesystem::recursive_directory_iterator entry(
      folder, std::filesystem::directory_options::skip_permission_denied, error);
  for (; !error && entry != std::filesystem::recursive_directory_iterator(); entry.increment(error))
    if (IsUnfinished(entry->path().filename().native())) RemoveUnclaimed(entry->path());
}

void SafeFile::TakeRights(const std::filesystem::path& source) {
  CopyRights(source, FDescriptor);
}

void SafeFile::Write(std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t written = write(FDescriptor, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) ThrowErrno(FTarget);
    bytes.remove_prefix(written);
  }
}

void SafeFile::Commit() {
  if (fsync(FDescriptor) != 0) ThrowErrno(FTarget);
  if (rename(FTemporary.c_str(), FTarget.c_str()) != 0) ThrowErrno(FTarget);
  close(FDescriptor);
  FDescriptor = -1;
  SyncFolder(FTarget.parent_path());
}

void WriteFileSafely(const std::filesystem::path& path, std::string_view bytes) {
  SafeFile file(path);
  file.Write(bytes);
  file.Commit();
}

std::string ReadWholeFile(const std::filesystem::path& path) {
  const int descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (descriptor < 0) ThrowErrno(path);
  const ScopeGuard closer([&] { close(descriptor); });
  std::string bytes;
  constexpr size_t kStep = 1 << 16;
  for (size_t size = 0;;) {
    bytes.resize(size + kStep);
    const ssize_t got = read(descriptor, bytes.data() + size, kStep);
    if (got < 0 && errno == EINTR) continue;
    if (got < 0) ThrowErrno(path);
    size += got;
    if (got > 0) continue;
    bytes.resize(size);
    return bytes;
  }
}

}  // namespace base
