// A dialog's working copy of an object's colour management and of its document's custom colours.
#pragma once

#include <QStringList>

#include "drawing/pictures/color_management.h"

class QPushButton;

namespace orv {

class TzelUserSettings;

class TColorSettings {
 public:
  // `settings` has the lists of custom colours. When it is null, they are neither loaded nor
  // stored.
  void Load(const TzelColorManagementProperties& management, const TzelUserSettings* settings);
  void Store(TzelColorManagementProperties& management, TzelUserSettings* settings) const;
  bool IsTouched() const { return FWasManaged || CustomColors != FLoadedColors; }

  // Makes the button "Color management", whose dialog edits this copy.
  QPushButton* MakeButton();

  QStringList CustomColors;

 private:
  TzelColorManagementProperties FManagement;
  QStringList FPictureSplitCustomColors;
  QStringList FLoadedColors;
  bool FWasManaged = false;
};

}  // namespace orv
