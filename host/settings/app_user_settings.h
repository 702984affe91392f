// The user's choices for the whole program, which "zel.xml" keeps.
#pragma once

#include <map>

#include "host/settings/dyn_integer_array.h"
#include "model/document/settings/user_settings.h"
#include "packages/framework/look/app_style.h"

namespace orv {

class TzelAppUserSettings : public TzelBase {
 public:
  TzelAppUserSettings();

  // The colours of the groups in device lists, which are not saved to the file. 0 for a missing
  // one.
  TColor GetColor(const QString& key, int index) const;
  void SetColor(const QString& key, TColor value, int index);

  void Assign(const TzelAppUserSettings& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

  TzelUserSettings UserSettings;  // new documents get a copy
  TzelAppStyle AppStyle = TzelAppStyle::Silver;
  QString PictureExt = QStringLiteral(".jpg");
  QString PicturePath;
  bool ShowDesignerHints = true;
  bool LayoutNameInPictureChecksum = true;
  bool DontCheckForExistingData = false;

 private:
  std::map<QString, TDynIntegerArray> FColors;
};

// Applies the style to all windows, and notifies the host's listeners.
void SetAppStyle(TzelAppStyle style);

}  // namespace orv
