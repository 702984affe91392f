// What becomes of a settings file that cannot be read.
#pragma once

#include <QString>

class QObject;

namespace orv {

// Gives the file a second, free name such as "zel.xml.broken", under which it remains when it is
// replaced. Throws std::system_error.
void KeepBrokenFile(const QString& fileName);

// Tells the user what was lost and where the file is, as soon as the main window is shown.
void WarnOfBrokenFile(QObject& mainWindow, const QString& lost, const QString& fileName);

}  // namespace orv
