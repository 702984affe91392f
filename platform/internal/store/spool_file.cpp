#include "platform/internal/store/spool_file.h"

#include <sys/file.h>

#include <cerrno>
#include <system_error>

namespace platform {

SpoolFile::SpoolFile(const std::filesystem::path& path)
    : FPath(path), FFile(std::fopen(path.c_str(), "wbe"), &std::fclose) {
  if (!FFile || flock(fileno(FFile.get()), LOCK_EX) != 0) Throw();
  constexpr size_t kBuffer = 1 << 16;
  std::setvbuf(FFile.get(), nullptr, _IOFBF, kBuffer);
}

void SpoolFile::Throw() const {
  throw std::system_error(errno, std::generic_category(), FPath.string());
}

void SpoolFile::Write(const void* data, size_t size) {
  if (size > 0 && std::fwrite(data, 1, size, FFile.get()) != size) Throw();
  FSize += size;
}

void SpoolFile::Finish() {
  if (std::fclose(FFile.release()) != 0) Throw();
}

}  // namespace platform
