// The page "General" of the global settings: look, language and the host's switches.
#pragma once

#include <QWidget>

#include "host/settings/host_settings.h"
#include "packages/framework/binder/binder.h"

namespace orv {

class TGeneralSettingsPage : public QWidget {
 public:
  // A language that is picked is used at once. The settings must outlive the page.
  TGeneralSettingsPage(THostSettings& settings, bool designerExists);

  // Stores the settings. True when the language has changed. Throws when "zel.ini" cannot be
  // written.
  bool Store();

 private:
  void AddLook(QBoxLayout& column);
  void AddPictures(QBoxLayout& column);
  void AddSwitches(QBoxLayout& column, bool designerExists);

  THostSettings& FSettings;
  TBinder<THostSettings> FBinder;
  TFormField* FLanguage;
};

}  // namespace orv
