#include "common/computer/system_text.h"

#include <QFile>

namespace orv {

QString FirstLineOf(const QString& fileName) {
  QFile file(fileName);
  return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readLine()).trimmed() : QString();
}

QHash<QString, QString> FieldsOf(const QString& fileName, QChar separator) {
  QHash<QString, QString> fields;
  QFile file(fileName);
  if (!file.open(QIODevice::ReadOnly)) return fields;
  for (const QString& line : QString::fromUtf8(file.readAll()).split('\n')) {
    const qsizetype end = line.indexOf(separator);
    const QString name = line.left(std::max<qsizetype>(end, 0)).trimmed();
    if (name.isEmpty() || fields.contains(name)) continue;
    QString value = line.mid(end + 1).trimmed();
    if (value.size() > 1 && value.startsWith('"') && value.endsWith('"'))
      value = value.mid(1, value.size() - 2);
    fields.insert(name, value);
  }
  return fields;
}

}  // namespace orv
