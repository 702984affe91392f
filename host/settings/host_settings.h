// All settings of the host, and the per-user "zel.ini", which holds the switches and window
// positions. The main window has the only object.
#pragma once

#include <chrono>

#include "common/files/ini_file.h"
#include "host/settings/app_user_settings.h"

namespace orv {

class THostSettings {
 public:
  // Reads "zel.ini". AppUserSettings are read from "zel.xml" by TConfigFile.
  THostSettings();

  // The file that the TFormStorage of the host's windows uses.
  TzelIniFile& Ini() { return FIni; }

  // Whether "New document" starts the wizard. A change is saved immediately.
  bool LabelCreatorWizard() const;
  void SetLabelCreatorWizard(bool value);

  // Writes "zel.ini", unless SaveConfiguration is off. Throws when that fails.
  void Save();

  bool SaveConfiguration = true;
  TzelAppUserSettings AppUserSettings;

  QString Language;  // empty for the system's
  QString LastSaveDir;
  bool MenuState;  // the ribbon is expanded
  bool ShowShapeHint;
  bool ExpertMode;
  bool BakFile;
  bool ShowNoPrinterWarning;
  // These times are read from "zel.ini" but never written.
  std::chrono::milliseconds HintPause;
  std::chrono::milliseconds HintHidePause;
  std::chrono::milliseconds JobAbortTimeout;

 private:
  TzelIniFile FIni;
};

// Loads the settings of all users: the font options in the common "zel.ini", and the information
// about the computer that labels can show.
void LoadCommonSettings();

}  // namespace orv
