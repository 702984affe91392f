#include "drawing/pictures/vectors/converted/converter.h"

#include <QCache>
#include <QCryptographicHash>
#include <QStandardPaths>
#include <mutex>

#include "common/processes/bounded_process.h"
#include "common/text/translate.h"
#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {
namespace {

using enum TBoundedProcess::TEnd;

constexpr qsizetype kCacheBytes = 64 << 20;

// Runs the converter. Throws when the failure is not caused by the file.
TBoundedProcess::TResult Run(const TConverter& converter, const QByteArray& file) {
  TBoundedProcess process{.Program = QStandardPaths::findExecutable(converter.Program),
                          .Arguments = converter.Arguments,
                          .InputName = converter.InputName,
                          .OutputName = converter.OutputName,
                          .TimeLimit = converter.TimeLimit};
  process.Environment.insert("LC_ALL", "C.UTF-8");  // prevents decimal commas
  // ogr2ogr may load OpenBLAS, whose threads never stop trying to get more memory than the limit
  // allows.
  process.Environment.insert("OPENBLAS_NUM_THREADS", "1");
  TBoundedProcess::TResult result = process.Run(converter.Prepare ? converter.Prepare(file) : file);
  if (result.End == NotStarted) {
    throw EUnsupportedGraphic(
        Tr("The program %1 is needed to read this drawing").arg(converter.Program), file);
  }
  result.Output = qCompress(result.Output, 1);  // the output of converters has much redundancy
  return result;
}

TBoundedProcess::TResult RunOnce(const TConverter& converter, const QByteArray& file) {
  static std::mutex mutex;
  static QCache<QByteArray, TBoundedProcess::TResult> results(kCacheBytes);
  constexpr qsizetype kEntryBytes = 256;
  const QByteArray key =
      converter.Program.toUtf8() + QCryptographicHash::hash(file, QCryptographicHash::Sha256);
  const std::scoped_lock lock(mutex);
  if (const TBoundedProcess::TResult* const known = results.object(key)) return *known;
  const TBoundedProcess::TResult result = Run(converter, file);
  results.insert(key, new TBoundedProcess::TResult(result), kEntryBytes + result.Output.size());
  return result;
}

}  // namespace

QByteArray Convert(const TConverter& converter, const QByteArray& file) {
  const TBoundedProcess::TResult result = RunOnce(converter, file);
  if (result.End == TimedOut) ThrowDrawingTooComplex();
  if (result.End == Failed) ThrowDamagedDrawing();
  return qUncompress(result.Output);
}

}  // namespace orv
