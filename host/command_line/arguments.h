// The options of the command line. An option consists of any first character and the option's name
// in any letter case, such as "-open" and "/OPEN".
#pragma once

#include <QStringList>

namespace orv {

bool IsOption(const QString& argument, const char* name);
bool HasOption(const QStringList& arguments, const char* name);
// The argument that follows the option; empty when the option is missing.
QString OptionValue(const QStringList& arguments, const char* name);

// Makes the file names that options have absolute, starting from `folder`.
QStringList WithAbsolutePaths(QStringList arguments, const QString& folder);

}  // namespace orv
