// Reads old binary formats in a separate process, orvreader. The libraries for these formats trust
// the file: a damaged one can make them crash, run endlessly or end the process. orvreader is built
// from the functions with the same names.
#include <QFileInfo>

#include "common/processes/reader.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/table_files/readers.h"
#include "model/document/table_files/table_stream.h"

namespace orv {
namespace {

TFileTables Read(const QString& kind, const QString& fileName) {
  constexpr qint64 kBytesPerSecond = 1 << 20;
  TBoundedProcess reader = Reader({kind, QFileInfo(fileName).absoluteFilePath()});
  reader.TimeLimit = std::chrono::seconds(5 + QFileInfo(fileName).size() / kBytesPerSecond);
  // A full sheet of 65,536 rows and 256 columns needs 3.7 GB.
  reader.MostMemory = quint64{4} << 30;
  reader.LargestFile = quint64{1} << 30;
  const TBoundedProcess::TResult result = reader.Run({});
  if (result.End == TBoundedProcess::TEnd::NotStarted) {
    throw EDataSetError(
        Tr("The program %1 is needed to read this file").arg(QStringLiteral("orvreader")));
  }
  if (result.End != TBoundedProcess::TEnd::Succeeded) ThrowUnreadable(fileName);

  QDataStream stream(result.Output);
  QString error;
  stream >> error;
  constexpr qsizetype kLongestMessage = 1000;
  if (!error.isEmpty()) throw EDataSetError(error.left(kLongestMessage));
  return ReadTables(stream, fileName);
}

}  // namespace

TFileTables ReadBinaryWorkbook(const QString& fileName) {
  return Read(QStringLiteral("xls"), fileName);
}

TFileTables ReadAccessFile(const QString& fileName) {
  return Read(QStringLiteral("mdb"), fileName);
}

}  // namespace orv
