// The options of the command line. An option is any first character followed by its name in any
// letter case, as in "-open" and "/OPEN".
#pragma once

#include <QStringList>

namespace orv {

bool IsOption(const QString& argument, const char* name);
bool HasOption(const QStringList& arguments, const char* name);
// The argument behind the option; empty without one.
QString OptionValue(const QStringList& arguments, const char* name);

// Makes the files that options name absolute, as seen from that folder.
QStringList WithAbsolutePaths(QStringList arguments, const QString& folder);

}  // namespace orv
