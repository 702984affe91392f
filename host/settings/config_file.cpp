#include "host/settings/config_file.h"

#include "common/files/host_path.h"
#include "drawing/xml/xml_file.h"
#include "drawing/xml/xml_values.h"
#include "host/settings/app_user_settings.h"
#include "host/settings/broken_file.h"
#include "model/devices/list/devices.h"
#include "packages/framework/documents/mru_files.h"

namespace orv {

TConfigFile::TConfigFile(const QString& fileName) : FFileName(fileName) {
  if (LoadXmlFile(FDocument, fileName)) return;
  FWasNotRead = true;
  FDocument.reset();
  FDocument.append_child("Config");
}

bool TConfigFile::IsBroken() const {
  return FWasNotRead && exists(HostPath(FFileName));
}

pugi::xml_node TConfigFile::Section(const char* name) const {
  return FDocument.child("Config").child(name);
}

void TConfigFile::LoadDevices(TzelDevices& devices) const {
  const pugi::xml_node section = Section("zelDevices");
  if (!section) return;
  devices.LoadFromXML(section);
  devices.Sort();
  devices.ResetInternalStatus();
}

void TConfigFile::LoadGlobalSettings(TzelAppUserSettings& settings) const {
  if (const pugi::xml_node section = Section("zelGlobalSettings")) settings.LoadFromXML(section);
}

void TConfigFile::LoadMRUFiles(TzelMRUFiles& files) const {
  TzelMRUFiles::TItems items = files.Items();
  for (const pugi::xml_node item : Section("zelMRUFiles").child("MRUFileList"))
    items.push_back({xml::ReadText(item, "Filename"), xml::ReadText(item, "FileDesc"),
                     xml::ReadBool(item, "Keep", false)});
  files.SetItems(std::move(items));
}

pugi::xml_node TConfigFile::NewSection(const char* name) {
  pugi::xml_node root = FDocument.document_element();
  root.remove_child(name);
  pugi::xml_node section = root.append_child(name);
  section.append_attribute("version") = "1.0";
  return section;
}

void TConfigFile::SaveDevices(const TzelDevices& devices) {
  devices.SaveToXML(NewSection("zelDevices"));
  Save();
}

void TConfigFile::SaveGlobalSettings(const TzelAppUserSettings& settings) {
  settings.SaveToXML(NewSection("zelGlobalSettings"));
  Save();
}

void TConfigFile::SaveMRUFiles(const TzelMRUFiles& files) {
  pugi::xml_node list = NewSection("zelMRUFiles").append_child("MRUFileList");
  for (const TzelMRUFile& file : files.Items()) {
    const pugi::xml_node item = list.append_child("Item");
    xml::Write(item, "Filename", file.Filename);
    xml::Write(item, "FileDesc", file.FileDesc);
    xml::Write(item, "Keep", file.Keep);
  }
  Save();
}

void TConfigFile::Save() {
  if (IsBroken()) KeepBrokenFile(FFileName);
  FWasNotRead = false;
  // The file contains printer passwords, so only the user may read it.
  SaveXmlFile(FDocument, FFileName, TFileAccess::Private);
}

}  // namespace orv
