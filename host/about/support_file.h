// The XML file that informs the support team about the program, its plug-ins and the computer.
#pragma once

#include <QString>

namespace orv {

class TzelPfPluginManager;

namespace TzelHostAppSupport {

// Writes the file, in place of an existing one. Throws std::system_error when it cannot be written.
void SaveSupportFile(const QString& fileName, const TzelPfPluginManager& pluginsManager);

}  // namespace TzelHostAppSupport
}  // namespace orv
