#include "common/processes/bounded_process.h"

#include <sys/resource.h>

#include <QFile>
#include <QProcess>
#include <QTemporaryDir>

namespace orv {
namespace {

bool Write(const QString& fileName, const QByteArray& bytes) {
  QFile file(fileName);
  return file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() && file.flush();
}

void LimitThisProcess(const TBoundedProcess& process) {
  const auto limit = [](auto resource, rlim_t most) {
    const rlimit both{most, most};
    setrlimit(resource, &both);  // only fails when a lower limit already applies
  };
#if !defined(__SANITIZE_ADDRESS__) && !defined(__SANITIZE_THREAD__)  // sanitizers reserve terabytes
  limit(RLIMIT_DATA, process.MostMemory);
#endif
  limit(RLIMIT_FSIZE, process.LargestFile);
  // The limit also ends the process when our program is no longer there to stop it.
  limit(RLIMIT_CPU, 3 * std::chrono::ceil<std::chrono::seconds>(process.TimeLimit).count());
  limit(RLIMIT_CORE, 0);
}

}  // namespace

TBoundedProcess::TResult TBoundedProcess::Run(const QByteArray& input) const {
  const QTemporaryDir folder;
  if (Program.isEmpty() || !Write(folder.filePath(InputName), input)) return {TEnd::NotStarted, {}};
  QProcess process;
  process.setProcessEnvironment(Environment);
  process.setWorkingDirectory(folder.path());
  process.setStandardInputFile(QProcess::nullDevice());
  process.setStandardOutputFile(QProcess::nullDevice());
  process.setStandardErrorFile(QProcess::nullDevice());
  process.setChildProcessModifier([this] { LimitThisProcess(*this); });
  process.start(Program, Arguments);
  if (!process.waitForStarted()) return {TEnd::NotStarted, {}};
  if (!process.waitForFinished(static_cast<int>(TimeLimit.count()))) {
    process.kill();
    process.waitForFinished();
    return {TEnd::TimedOut, {}};
  }
  QFile output(folder.filePath(OutputName));
  if (process.exitStatus() != QProcess::NormalExit || process.exitCode() != 0 ||
      !output.open(QIODevice::ReadOnly))
    return {TEnd::Failed, {}};
  return {TEnd::Succeeded, output.readAll()};
}

}  // namespace orv
