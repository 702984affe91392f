// What becomes of a settings file that cannot be read.
#pragma once

#include <QString>

class QObject;

namespace orv {

// Gives it a second name, such as "zel.xml.broken", so that it can be replaced. Throws
// std::system_error.
void KeepBrokenFile(const QString& fileName);

// Tells the user what was lost and where the file is, as soon as the main window shows.
void WarnOfBrokenFile(QObject& mainWindow, const QString& lost, const QString& fileName);

}  // namespace orv
