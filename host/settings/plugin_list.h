// The file that names the plug-in packages to load, in their order.
#pragma once

#include <QStringList>

namespace orv::TzelHostAppUtils {

// The user's own, "zel_Plugins.xml".
QString UserPluginsListFile();

// Appends the names that the list lacks. False when the file is missing or is no such list.
bool LoadPluginsList(const QString& fileName, QStringList& list);
// Throws std::system_error.
void SavePluginsList(const QString& fileName, const QStringList& list);

}  // namespace orv::TzelHostAppUtils
