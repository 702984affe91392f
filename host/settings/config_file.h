// The user's file "zel.xml" with the native devices, the global settings and the recent files. It
// is only read once. When a section is saved, the other sections remain as they were read.
#pragma once

#include <QString>
#include <pugixml.hpp>

namespace orv {

class TzelAppUserSettings;
class TzelDevices;
class TzelMRUFiles;

class TConfigFile {
 public:
  // Reads the file. A missing or damaged file is treated like an empty one.
  explicit TConfigFile(const QString& fileName);

  // The Load functions leave their argument unchanged when the section is missing.
  void LoadDevices(TzelDevices& devices) const;
  void LoadGlobalSettings(TzelAppUserSettings& settings) const;
  void LoadMRUFiles(TzelMRUFiles& files) const;

  // If the file could not be read, the Save functions keep a copy with the extension ".broken"
  // before replacing it. They throw std::system_error.
  void SaveDevices(const TzelDevices& devices);
  void SaveGlobalSettings(const TzelAppUserSettings& settings);
  void SaveMRUFiles(const TzelMRUFiles& files);
  // Marks the file as broken, for a caller that could not use a loaded section.
  void MarkAsBroken() { FWasNotRead = true; }
  bool IsBroken() const;
  const QString& FileName() const { return FFileName; }

 private:
  pugi::xml_node Section(const char* name) const;
  pugi::xml_node NewSection(const char* name);
  void Save();

  QString FFileName;
  pugi::xml_document FDocument;
  bool FWasNotRead = false;
};

}  // namespace orv
