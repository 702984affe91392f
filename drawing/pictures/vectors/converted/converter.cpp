#include "drawing/pictures/vectors/converted/converter.h"

#include <sys/resource.h>

#include <QCache>
#include <QCryptographicHash>
#include <QFile>
#include <QProcess>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <mutex>

#include "common/text/translate.h"
#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {
namespace {

constexpr rlim_t kMegabyte = 1024 * 1024;
constexpr rlim_t kMostMemory = 512 * kMegabyte;
constexpr rlim_t kLargestFile = 128 * kMegabyte;
// Ends a converter that outlives this program.
constexpr rlim_t kMostCpuSeconds = 30;
constexpr qsizetype kCacheBytes = 64 * kMegabyte;

struct TResult {
  enum class TEnd { Converted, Failed, TimedOut } End;
  QByteArray Packed = {};  // compressed, since converters are wordy
};

void LimitThisProcess() {
  const auto limit = [](auto resource, rlim_t most) {
    const rlimit both{most, most};
    setrlimit(resource, &both);  // fails only where a lower limit holds already
  };
  limit(RLIMIT_DATA, kMostMemory);
  limit(RLIMIT_FSIZE, kLargestFile);
  limit(RLIMIT_CPU, kMostCpuSeconds);
  limit(RLIMIT_CORE, 0);
}

// Throws for failures that are not the fault of the content.
TResult Run(const TConverter& converter, const QByteArray& file) {
  const QString program = QStandardPaths::findExecutable(converter.Program);
  if (program.isEmpty()) {
    throw EUnsupportedGraphic(
        Tr("The program %1 is needed to read this drawing").arg(converter.Program), file);
  }
  const QByteArray content = converter.Prepare ? converter.Prepare(file) : file;
  const QTemporaryDir directory;
  QFile input(directory.filePath(converter.InputName));
  if (!input.open(QIODevice::WriteOnly) || input.write(content) != content.size() || !input.flush())
    throw EUnsupportedGraphic(Tr("A temporary file could not be written"), file);

  QProcess process;
  QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
  environment.insert("LC_ALL", "C.UTF-8");  // no decimal commas
  // ogr2ogr may load OpenBLAS, whose threads try for ever to get more memory than the limit allows.
  environment.insert("OPENBLAS_NUM_THREADS", "1");
  process.setProcessEnvironment(environment);
  process.setWorkingDirectory(directory.path());
  process.setStandardInputFile(QProcess::nullDevice());
  process.setStandardOutputFile(QProcess::nullDevice());
  process.setStandardErrorFile(QProcess::nullDevice());
  process.setChildProcessModifier(LimitThisProcess);
  process.start(program, converter.Arguments);
  if (!process.waitForStarted()) throw EUnsupportedGraphic(process.errorString(), file);
  if (!process.waitForFinished(static_cast<int>(converter.TimeLimit.count()))) {
    process.kill();
    process.waitForFinished();
    return {TResult::TEnd::TimedOut};
  }
  QFile output(directory.filePath(converter.OutputName));
  if (process.exitStatus() != QProcess::NormalExit || process.exitCode() != 0 ||
      !output.open(QIODevice::ReadOnly))
    return {TResult::TEnd::Failed};
  return {TResult::TEnd::Converted, qCompress(output.readAll(), 1)};
}

TResult RunOnce(const TConverter& converter, const QByteArray& file) {
  static std::mutex mutex;
  static QCache<QByteArray, TResult> results(kCacheBytes);
  constexpr qsizetype kEntryBytes = 256;
  const QByteArray key =
      converter.Program.toUtf8() + QCryptographicHash::hash(file, QCryptographicHash::Sha256);
  const std::scoped_lock lock(mutex);
  if (const TResult* const known = results.object(key)) return *known;
  const TResult result = Run(converter, file);
  results.insert(key, new TResult(result), kEntryBytes + result.Packed.size());
  return result;
}

}  // namespace

QByteArray Convert(const TConverter& converter, const QByteArray& file) {
  const TResult result = RunOnce(converter, file);
  if (result.End == TResult::TEnd::TimedOut) ThrowDrawingTooComplex();
  if (result.End == TResult::TEnd::Failed) ThrowDamagedDrawing();
  return qUncompress(result.Packed);
}

}  // namespace orv
