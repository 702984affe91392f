// Reads the small text files by which Linux tells about the computer.
#pragma once

#include <QHash>
#include <QString>

namespace orv {

// The file's first line; empty when the file cannot be read.
QString FirstLineOf(const QString& fileName);

// The lines of the form "name: value" or "NAME=value", without blanks and quotes around them. Of
// lines with the same name the first counts.
QHash<QString, QString> FieldsOf(const QString& fileName, QChar separator);

}  // namespace orv
