#include "plugins/tools/image_gallery/gallery_plugin.h"

#include "common/computer/system_folders.h"
#include "common/text/translate.h"
#include "packages/framework/interfaces/role_services.h"

namespace orv {

TzelImageGallery::TzelImageGallery()
    : TzelVisualPluginBaseClass({.ID = "orv.zelwerk.ImageGallery",
                                 .Name = "ImageGallery",
                                 .GUID = "{36450EF4-1DD4-4E2E-B47A-08F6DFBBE072}",
                                 .Description = N_("Picture gallery"),
                                 .Hint = N_("Shows the picture gallery"),
                                 .IconName = "view-preview"}) {}

void TzelImageGallery::RegisterServices() {
  TzelVisualPluginBaseClass::RegisterServices();
  Service<IZelImageGalleryServices>()->RegisterImageGallery(*this, GetDescription());
}

void TzelImageGallery::UnRegisterServices() {
  TzelVisualPluginBaseClass::UnRegisterServices();
  Service<IZelImageGalleryServices>()->UnRegisterImageGallery(*this);
}

TModalResult TzelImageGallery::StartWizard(TWizardParam) {
  if (!FDialog) {
    FDialog =
        new TfrmImageGallery(TzelSystemFolders().GetZelGalleryPath(), HostApp()->GetMainHandle());
    FDialog->GetjvFormStorage().AppStorage = &IniFileStorage();
  }
  const TModalResult result = FDialog->ShowModal();
  if (result == TModalResult::mrOk && !FDialog->SelectedFile().isEmpty())
    SetPictureFilename(FDialog->SelectedFile());
  return result;
}

}  // namespace orv
