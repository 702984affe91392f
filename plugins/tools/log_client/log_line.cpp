#include "plugins/tools/log_client/log_line.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Returns the number of days since 30 December 1899 in the time zone of `time`.
double DaysSince1899(const QDateTime& time) {
  return QDate(1899, 12, 30).daysTo(time.date()) +
         time.time().msecsSinceStartOfDay() / 86'400'000.0;
}

}  // namespace

QByteArray LogLine(const TServiceRecord& record, const QString& machineName) {
  QStringList fields{u"LogInfo01"_s,
                     record.SourceName,
                     machineName,
                     QString::number(DaysSince1899(record.TimeStamp), 'g', 15),
                     QString::number(record.ErrorNumber),
                     record.Message,
                     record.Ref,
                     QString::number(record.FileList),
                     QString::number(record.Kind)};
  fields.replaceInStrings(u"\"", u"\"\"");
  return '"' + fields.join(u"\",\"").toUtf8() + "\"\r\n";
}

}  // namespace orv
