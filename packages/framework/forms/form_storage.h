// What a window remembers from one run to the next, in a section of its owner's settings file.
#pragma once

#include <QString>

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

class TzelIniFile;

class ZELCOREPLUGINFRAMEWORK_EXPORT TFormStorage {
 public:
  // The section has the window's object name.
  explicit TFormStorage(QWidget& window) : FWindow(window) {}

  // Its owner writes the file, and keeps it longer than the window. Without one nothing is
  // remembered.
  TzelIniFile* AppStorage = nullptr;

  // False when none is stored. A place on a screen that is gone moves to one that is there.
  bool RestorePlacement();
  void SavePlacement();

  // For the values of controls, under keys such as "seGap.FloatValue".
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
