// The settings of a window that are preserved between runs, in a section of its owner's settings
// file.
#pragma once

#include <QString>

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

class TzelIniFile;

class ZELCOREPLUGINFRAMEWORK_EXPORT TFormStorage {
 public:
  // The section is named after the window's object name.
  explicit TFormStorage(QWidget& window) : FWindow(window) {}

  // The settings file, which its owner saves and keeps longer than the window. If it is null,
  // nothing is remembered.
  TzelIniFile* AppStorage = nullptr;

  // Restores the window's position and size. Returns false if none are stored. If the screen at
  // this position is missing, the window is moved to another one.
  bool RestorePlacement();
  void SavePlacement();

  // The functions below store the values of controls, under keys such as "seGap.FloatValue".
  QString ReadString(const QString& key, const QString& defaultValue = {}) const;
  double ReadFloat(const QString& key, double defaultValue) const;
  bool ReadBool(const QString& key, bool defaultValue) const;
  void WriteString(const QString& key, const QString& value);
  void WriteFloat(const QString& key, double value);
  void WriteBool(const QString& key, bool value);

 private:
  QWidget& FWindow;
};

}  // namespace orv
