#include "plugins/designer/fields/color_settings.h"

#include "common/text/translate.h"
#include "model/document/settings/user_settings.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/services.h"

namespace orv {

void TColorSettings::Load(const TzelColorManagementProperties& management,
                          const TzelUserSettings* settings) {
  FManagement = management;
  if (settings) {
    CustomColors = settings->CustomColors;
    FPictureSplitCustomColors = settings->PictureSplitCustomColors;
  }
  FLoadedColors = CustomColors;
  FWasManaged = false;
}

void TColorSettings::Store(TzelColorManagementProperties& management,
                           TzelUserSettings* settings) const {
  management = FManagement;
  if (!settings) return;
  settings->CustomColors = CustomColors;
  settings->PictureSplitCustomColors = FPictureSplitCustomColors;
}

QPushButton* TColorSettings::MakeButton() {
  return MakePushButton(N_("Color management"), N_("Opens the color management window"), [this] {
    services::ShowColorManagementForm(FManagement, FPictureSplitCustomColors);
    FWasManaged = true;
  });
}

}  // namespace orv
