#include "host/settings/app_user_settings.h"

#include "common/computer/system_folders.h"
#include "drawing/xml/xml_values.h"
#include "packages/framework/messages/listeners.h"

namespace orv {

using namespace Qt::StringLiterals;

TzelAppUserSettings::TzelAppUserSettings() : PicturePath(TzelSystemFolders().GetZelGalleryPath()) {
  for (const QString& key : {u"Thermal Transfer Printer"_s, u"Native devices"_s}) {
    SetColor(key, TColor{0x9FF6F9}, 0);
    SetColor(key, TColor{0xC5E0EE}, 1);
  }
  for (const QString& key : {u"Laser"_s, u"Windows printers"_s}) {
    SetColor(key, TColor{0xCCBEAA}, 0);
    SetColor(key, TColor{0xEBDFCD}, 1);
  }
}

TColor TzelAppUserSettings::GetColor(const QString& key, int index) const {
  const auto found = FColors.find(key);
  const bool isThere = found != FColors.end() && index >= 0 && index < found->second.Size();
  return TColor{isThere ? found->second.Value(index) : 0};
}

void TzelAppUserSettings::SetColor(const QString& key, TColor value, int index) {
  FColors[key].SetValue(index, static_cast<int32_t>(value));
}

void TzelAppUserSettings::Assign(const TzelAppUserSettings& source) {
  UserSettings.Assign(source.UserSettings);
  AppStyle = source.AppStyle;
  PictureExt = source.PictureExt;
  PicturePath = source.PicturePath;
  ShowDesignerHints = source.ShowDesignerHints;
  LayoutNameInPictureChecksum = source.LayoutNameInPictureChecksum;
  DontCheckForExistingData = source.DontCheckForExistingData;
  FColors = source.FColors;
}

void TzelAppUserSettings::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  UserSettings.LoadFromXML(node);
  PicturePath = xml::ReadText(node, "Path", PicturePath);
  PictureExt = xml::ReadText(node, "DefExt", PictureExt);
  ShowDesignerHints = xml::ReadBool(node, "ShowDesHints", ShowDesignerHints);
  LayoutNameInPictureChecksum =
      xml::ReadBool(node, "LayoutNameInPictureChecksum", LayoutNameInPictureChecksum);
  DontCheckForExistingData = xml::ReadBool(node, "DontCheckExistingData", DontCheckForExistingData);
  AppStyle = std::max(TzelAppStyle::Silver, xml::ReadOrdinal(node, "AppStyle", TzelAppStyle::Silver,
                                                             TzelAppStyle::Black));
}

void TzelAppUserSettings::SaveToXML(pugi::xml_node node) const {
  // UserSettings writes the identifier, and the node must have only one.
  UserSettings.SaveToXML(node);
  xml::Write(node, "AppStyle", AppStyle);
  xml::Write(node, "ShowDesHints", ShowDesignerHints);
  xml::Write(node, "LayoutNameInPictureChecksum", LayoutNameInPictureChecksum);
  xml::Write(node, "DontCheckExistingData", DontCheckForExistingData);
  if (!PicturePath.isEmpty()) xml::Write(node, "Path", PicturePath);
  if (!PictureExt.isEmpty()) xml::Write(node, "DefExt", PictureExt);
}

void SetAppStyle(TzelAppStyle style) {
  ApplyAppStyle(style);
  TzelMessagesListeners::OfHost().PostMessageToListeners(
      {WM_APPSTYLECHANGED, static_cast<int>(style)});
}

}  // namespace orv
