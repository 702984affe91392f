#include "host/settings/plugin_list.h"

#include "common/computer/system_folders.h"
#include "drawing/xml/xml_file.h"
#include "drawing/xml/xml_values.h"

namespace orv::TzelHostAppUtils {

QString UserPluginsListFile() {
  return TzelSystemFolders().GetZelUserIniFilePath() + QStringLiteral("zel_Plugins.xml");
}

bool LoadPluginsList(const QString& fileName, QStringList& list) {
  pugi::xml_document document;
  if (!LoadXmlFile(document, fileName)) return false;
  const pugi::xml_node allowed = document.child("zelPlugins").child("AllowedPlugins");
  for (const pugi::xml_node plugin : allowed.children("Plugin")) {
    const QString name = QString::fromUtf8(plugin.child_value());
    if (!list.contains(name)) list.append(name);
  }
  return !allowed.empty();
}

void SavePluginsList(const QString& fileName, const QStringList& list) {
  pugi::xml_document document;
  pugi::xml_node root = document.append_child("zelPlugins");
  root.append_attribute("version") = "1.0";
  const pugi::xml_node allowed = root.append_child("AllowedPlugins");
  for (const QString& name : list) xml::Write(allowed, "Plugin", name);
  SaveXmlFile(document, fileName);
}

}  // namespace orv::TzelHostAppUtils
