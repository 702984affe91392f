#include "common/computer/processes.h"

#include <signal.h>
#include <unistd.h>

#include <QDir>
#include <QFile>

using namespace Qt::StringLiterals;

namespace orv::TzelUtils {
namespace {

// Returns the path of the process's program. It is empty for kernel threads and for processes that
// this user may not inspect.
QString Executable(const QString& process) {
  QString path = QFile::symLinkTarget(u"/proc/"_s + process + u"/exe"_s);
  // The system adds this when the program's file was replaced by an update.
  const QString replaced = u" (deleted)"_s;
  if (path.endsWith(replaced)) path.chop(replaced.size());
  return path;
}

}  // namespace

bool StopProcess(const QString& executableName) {
  if (executableName.isEmpty()) return false;
  bool isStopped = false;
  for (const QString& process : QDir(u"/proc"_s).entryList({u"[0-9]*"_s}, QDir::Dirs)) {
    if (process.toInt() == getpid()) continue;
    const QString path = Executable(process);
    const bool isWanted = path.compare(executableName, Qt::CaseInsensitive) == 0 ||
                          path.section('/', -1).compare(executableName, Qt::CaseInsensitive) == 0;
    if (isWanted) isStopped = kill(process.toInt(), SIGKILL) == 0;
  }
  return isStopped;
}

}  // namespace orv::TzelUtils
