#include "model/document/widgets/counter_file.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <QFileInfo>
#include <QRegularExpression>

#include "common/text/translate.h"
#include "model/base/errors.h"

namespace orv {
namespace {

constexpr qsizetype kLargestFile = 256;
constexpr int kToWrite = O_RDWR | O_CREAT | O_DSYNC;

[[noreturn]] void Fail(const QString& fileName, const QString& reason = qt_error_string()) {
  throw EzelException(QString::asprintf(gettext("The counter file '%s' cannot be used: %s"),
                                        qUtf8Printable(fileName), qUtf8Printable(reason)));
}

[[noreturn]] void Refuse(const QString& fileName) {
  Fail(fileName, Tr("It holds something other than a counter value"));
}

bool IsOneValue(const QByteArray& content) {
  static const QRegularExpression value(
      QStringLiteral(R"(\A\s*([0-9A-Z]{0,20}|(\$|0[xX])?[0-9A-Fa-f]{1,16})\s*\z)"));
  return QString::fromLatin1(content).contains(value);
}

qulonglong ValueOf(const QByteArray& content, const QString& fileName, TzelNumberBase kind) {
  static const QRegularExpression forms[] = {
      QRegularExpression(QStringLiteral(R"(\A(\d*|\$[0-9A-Fa-f]+)\z)")),
      QRegularExpression(QStringLiteral(R"(\A[A-Z]*\z)")),
      QRegularExpression(QStringLiteral(R"(\A[0-9A-Z]*\z)")),
      QRegularExpression(QStringLiteral(R"(\A(\$|0[xX])?[0-9A-Fa-f]*\z)"))};
  const QString value = QString::fromLatin1(content.trimmed());
  if (!value.contains(forms[static_cast<int>(kind)]))
    Fail(fileName, Tr("Its value %1 does not fit the counter's number system").arg(value));
  return TzelUtils::ConvertValueToInt(value, kind);
}

bool IsMissing(const QString& fileName) {
  return access(QFile::encodeName(fileName).constData(), F_OK) != 0 && errno == ENOENT;
}

// Opens the file and returns its content.
QByteArray Open(QFile& file, const QString& fileName, int flags) {
  const QByteArray path = QFile::encodeName(fileName);
  struct stat status {};
  // Only regular files are opened, because opening a device can already have an effect.
  if (stat(path.constData(), &status) == 0 && !S_ISREG(status.st_mode)) Refuse(fileName);
  const int descriptor = open(path.constData(), flags | O_CLOEXEC | O_NONBLOCK, DEFFILEMODE);
  if (descriptor < 0) Fail(fileName);
  file.open(descriptor, QIODevice::ReadOnly, QFile::AutoCloseHandle);
  // Locks the file until it is closed. An error is ignored, because some network drives do not
  // support locks.
  if (flags == kToWrite) flock(descriptor, LOCK_EX);

  QByteArray content(kLargestFile, '\0');
  const ssize_t size = pread(descriptor, content.data(), content.size(), 0);
  if (size < 0 || fstat(descriptor, &status) != 0) Fail(fileName);
  content.resize(size);
  // Kernel settings in /proc and /sys look like files with a number, but state a wrong size.
  if (status.st_size != size || !IsOneValue(content)) Refuse(fileName);
  return content;
}

void Replace(const QFile& file, const QString& fileName, const QByteArray& before,
             const QString& value) {
  // The value is padded with blanks. They cover the rest of a longer old value until the file is
  // shortened.
  const QByteArray bytes = value.toLatin1().leftJustified(before.size(), ' ');
  if (pwrite(file.handle(), bytes.constData(), bytes.size(), 0) != bytes.size() ||
      (value.size() < before.size() && ftruncate(file.handle(), value.size()) != 0))
    Fail(fileName);
}

}  // namespace

qulonglong ReadCounterFile(const QString& fileName, TzelNumberBase kind) {
  QFile file;
  return IsMissing(fileName) ? 0 : ValueOf(Open(file, fileName, O_RDONLY), fileName, kind);
}

void WriteCounterFile(const QString& fileName, const QString& value) {
  QFile file;
  Replace(file, fileName, Open(file, fileName, kToWrite), value);
}

void MoveCounterFile(const QString& fileName, TzelNumberBase kind, qulonglong value,
                     const std::function<bool(qulonglong)>& isExpected) {
  QFile file;
  const QByteArray before = Open(file, fileName, kToWrite);
  if (!isExpected(ValueOf(before, fileName, kind)))
    Fail(fileName, Tr("Another job or counter has counted on in it"));
  Replace(file, fileName, before, TzelUtils::ConvertValueToStr(value, kind));
}

void CheckCounterFileWritable(const QString& fileName) {
  QFile file;
  if (fileName.isEmpty() || !IsMissing(fileName))
    Open(file, fileName, O_RDWR);
  else if (access(QFile::encodeName(QFileInfo(fileName).path()).constData(), W_OK | X_OK) != 0)
    Fail(fileName);
}

}  // namespace orv
