// The options of the command line. An option is any first character followed by its name in any
// letter case, as in "-open" and "/OPEN".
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
