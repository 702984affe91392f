// Preserves settings files that cannot be read.
#pragma once

#include <QString>

class QObject;

namespace orv {

// Gives the file a second name that is not in use, such as "zel.xml.broken". It keeps this name
// when the original is replaced. Throws std::system_error.
void KeepBrokenFile(const QString& fileName);

// Informs the user which settings were lost and where the file is, as soon as the main window is
// visible.
void WarnOfBrokenFile(QObject& mainWindow, const QString& lost, const QString& fileName);

}  // namespace orv
