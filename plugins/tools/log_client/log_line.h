// A record in the form in which the log service receives it.
#pragma once

#include <QDateTime>

namespace orv {

struct TServiceRecord {
  QString SourceName;
  QDateTime TimeStamp;
  int32_t ErrorNumber = 0;
  QString Message;
  QString Ref;
  int32_t FileList = 0;
  int32_t Kind = 0;
};

// The record as nine quoted fields in UTF-8, and CR LF.
QByteArray LogLine(const TServiceRecord& record, const QString& machineName);

}  // namespace orv
