// Reads the small text files in which Linux describes the computer.
#pragma once

#include <QHash>
#include <QString>

namespace orv {

// The file's first line; empty when the file cannot be read.
QString FirstLineOf(const QString& fileName);

// Returns the values from lines such as "name: value" or "NAME=value", without blanks and quotes
// around them. If a name occurs several times, its first value is used.
QHash<QString, QString> FieldsOf(const QString& fileName, QChar separator);

}  // namespace orv
