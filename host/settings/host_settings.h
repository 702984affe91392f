// All settings of the host, and the per-user "zel.ini", which holds the switches and window
// positions. The main window has the only object.
#pragma once

#include <chrono>

#include "common/files/ini_file.h"
#include "host/settings/app_user_settings.h"

namespace orv {

class THostSettings {
 public:
  // Reads "zel.ini". AppUserSettings come from "zel.xml", through TConfigFile.
  THostSettings();

  // The file that the TFormStorage of the host's windows uses.
  TzelIniFile& Ini() { return FIni; }

  // Whether "New document" runs the wizard. A change is written at once.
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

// Loads what all users share: the font options of the common "zel.ini", and the facts about the
// computer that labels can show.
void LoadCommonSettings();

}  // namespace orv
