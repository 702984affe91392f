#include "common/files/shared_file.h"

#include <sys/file.h>

#include <cerrno>
#include <system_error>

#include "base/safe_file.h"
#include "common/files/host_path.h"

namespace orv::TzelUtils {
namespace {

class TemporaryFile : public QFile {
 public:
  using QFile::QFile;
  ~TemporaryFile() override {
    if (DeleteAfterUse) remove();
  }

  bool DeleteAfterUse = false;
};

bool Lock(const QFile& file, int operation) {
  // Some file systems don't support locks, so only a conflicting lock counts as a failure.
  return flock(file.handle(), operation | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

bool Deny(const QFile& file, TShareMode share) {
  if (share == TShareMode::DenyNone) return true;
  const bool isShared = share == TShareMode::DenyWrite && !file.isWritable();
  return Lock(file, isShared ? LOCK_SH : LOCK_EX);
}

bool Open(QFile& file, QIODevice::OpenMode mode, TShareMode share) {
  return file.open(mode | QIODevice::Unbuffered) && Deny(file, share);
}

}  // namespace

std::unique_ptr<QFile> OpenForReading(const QString& fileName, TShareMode share) {
  auto file = std::make_unique<QFile>(fileName);
  return Open(*file, QIODevice::ReadOnly, share) ? std::move(file) : nullptr;
}

std::unique_ptr<QFile> OpenLongFilename(const QString& fileName, TShareMode share,
                                        bool deleteAfterUse) {
  auto file = std::make_unique<TemporaryFile>(fileName);
  if (!Open(*file, QIODevice::ReadWrite | QIODevice::ExistingOnly, share)) return nullptr;
  file->DeleteAfterUse = deleteAfterUse;
  return file;
}

std::unique_ptr<QFile> CreateLongFileName(const QString& fileName, TShareMode share) {
  auto file = std::make_unique<QFile>(fileName);
  // The file must not be emptied before it is locked.
  const bool isMine = Open(*file, QIODevice::ReadWrite, share) && file->resize(0);
  return isMine ? std::move(file) : nullptr;
}

bool CustomFileCopy(const QString& source, const QString& destination, TShareMode share,
                    bool deleteSource) {
  constexpr qint64 kBlock = 1 << 20;
  const auto from = OpenForReading(source, TShareMode::DenyNone);
  if (!from || !Lock(*from, share == TShareMode::DenyAll ? LOCK_EX : LOCK_SH)) return false;
  std::error_code error;
  if (std::filesystem::equivalent(HostPath(source), HostPath(destination), error)) return false;

  std::optional<base::SafeFile> copy;
  try {
    copy.emplace(HostPath(destination));
  } catch (const std::system_error&) {
    return false;
  }
  QByteArray block(kBlock, Qt::Uninitialized);
  qint64 got;
  while ((got = from->read(block.data(), kBlock)) > 0)
    copy->Write({block.data(), static_cast<size_t>(got)});
  if (got < 0) return false;
  copy->Commit();
  return !deleteSource || from->remove();
}

}  // namespace orv::TzelUtils
