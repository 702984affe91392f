#include "model/document/table_files/isolated_reader.h"

#include <fcntl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <QDataStream>
#include <QFileInfo>
#include <clocale>
#include <csignal>

#include "container/datasets/error.h"

namespace orv {
namespace {

constexpr unsigned kBaseSeconds = 5;
constexpr qint64 kBytesPerSecond = 1 << 20;

void PrepareChild(const QString& fileName) {
  for (const int number : {SIGALRM, SIGSEGV, SIGBUS, SIGFPE, SIGABRT}) std::signal(number, SIG_DFL);
  const rlimit noCore{};
  setrlimit(RLIMIT_CORE, &noCore);
  alarm(kBaseSeconds + QFileInfo(fileName).size() / kBytesPerSecond);
  // The libraries print complaints, and reals in the locale's way.
  dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);
  std::setlocale(LC_NUMERIC, "C");
  // A library that calls exit() must not run the parent's destructors.
  std::atexit([] { _exit(EXIT_FAILURE); });
}

[[noreturn]] void RunChild(int pipe, const QString& fileName, TFileTables (*read)(const QString&)) {
  PrepareChild(fileName);
  QString error;
  TFileTables tables;
  try {
    tables = read(fileName);
  } catch (const EDataSetError& failure) {
    error = failure.Message();
  } catch (...) {
    _exit(EXIT_FAILURE);
  }
  QFile file;
  file.open(pipe, QIODevice::WriteOnly);
  QDataStream stream(&file);
  stream << error << qint64{tables.size()};
  for (const TFileTable& table : tables) stream << table.Name << table.Columns << table.Rows;
  _exit(file.flush() ? EXIT_SUCCESS : EXIT_FAILURE);
}

// Nothing when the child did not end well.
std::optional<QByteArray> AnswerOf(pid_t child, int pipe) {
  QFile file;
  file.open(pipe, QIODevice::ReadOnly, QFile::AutoCloseHandle);
  const QByteArray answer = file.readAll();
  int status = -1;
  while (child > 0 && waitpid(child, &status, 0) < 0 && errno == EINTR) {
  }
  return status == 0 ? std::optional(answer) : std::nullopt;
}

}  // namespace

TFileTables ReadIsolated(const QString& fileName, TFileTables (*read)(const QString&)) {
  int ends[2];
  if (pipe2(ends, O_CLOEXEC) != 0) throw EDataSetError(qt_error_string());
  const pid_t child = fork();
  if (child == 0) RunChild(ends[1], fileName, read);
  close(ends[1]);
  const std::optional<QByteArray> answer = AnswerOf(child, ends[0]);
  if (!answer) ThrowUnreadable(fileName);

  QDataStream stream(*answer);
  QString error;
  qint64 count = 0;
  stream >> error >> count;
  if (!error.isEmpty()) throw EDataSetError(error);
  TFileTables tables(count);
  for (TFileTable& table : tables) stream >> table.Name >> table.Columns >> table.Rows;
  return tables;
}

}  // namespace orv
