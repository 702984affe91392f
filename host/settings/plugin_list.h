// The file that names the plug-in packages to load, in their order.
#pragma once

#include <QStringList>

namespace orv::TzelHostAppUtils {

// Returns the path of the user's own list, "zel_Plugins.xml".
QString UserPluginsListFile();

// Appends the file's package names that `list` lacks. False when the file is missing or is no such
// list.
bool LoadPluginsList(const QString& fileName, QStringList& list);
// Writes the list. Throws std::system_error.
void SavePluginsList(const QString& fileName, const QStringList& list);

}  // namespace orv::TzelHostAppUtils
