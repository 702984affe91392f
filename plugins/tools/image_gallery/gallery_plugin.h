// The picture gallery, which the designer's picture page calls on.
#pragma once

#include "packages/framework/interfaces/wizard_interfaces.h"
#include "packages/framework/plugins/visual_plugin.h"
#include "plugins/tools/image_gallery/gallery_dialog.h"

namespace orv {

class TzelImageGallery : public TzelVisualPluginBaseClass, public IZelImageGalleryPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IZelImageGalleryPlugin : orv::IZelWizardPlugin)

 public:
  TzelImageGallery();
  ~TzelImageGallery() override { delete FDialog; }

  void RegisterServices() override;
  void UnRegisterServices() override;
  bool ShowInPluginSelector() const override { return false; }

  TModalResult StartWizard(TWizardParam param = {}) override;
  QString GetPictureFilename() const override { return FPictureFilename; }
  void SetPictureFilename(const QString& value) override { FPictureFilename = value; }

 private:
  QString FPictureFilename;            // the picture that was last chosen with OK
  QPointer<TfrmImageGallery> FDialog;  // kept after closing, so that it keeps its folder
};

}  // namespace orv
