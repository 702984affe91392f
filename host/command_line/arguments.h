// The options of the command line. An option is any first character followed by its name in any
// letter case, as in "-open" and "/OPEN".
#pragma once

#include <QStringList>

namespace orv {

bool IsOption(const QString& argument, const char* name);
bool HasOption(const QStringList& arguments, const char* name);
// The argument behind the option; empty without one.
QString OptionValue(const QStringList& arguments, const char* name);

// With the files that options name as seen from this program's working folder, for one that has
// another.
QStringList WithAbsolutePaths(QStringList arguments);

}  // namespace orv
