// The pages of the global settings with the defaults for new documents in the designer.
#pragma once

#include "model/document/settings/user_settings.h"
#include "packages/framework/binder/binder.h"

class QTabWidget;

namespace orv {

class TzelIniFile;

class TEditorPages {
 public:
  // Appends its four pages. The settings must outlive it. `storage` is for the dialog of colour
  // management.
  TEditorPages(QTabWidget& pages, TzelUserSettings& settings, TzelIniFile* storage);

  // Throws, and writes nothing, when the background picture cannot be read.
  void Store();

 private:
  void AddGridPage(QBoxLayout& page);
  void AddObjectPage(QBoxLayout& page);
  void AddBackgroundPage(QBoxLayout& page);
  void AddPictureFile(QFormLayout& form);
  void AddFillPage(QBoxLayout& page, TzelIniFile* storage);
  void AddFont(QBoxLayout& column);
  TControlMaker Color() { return controls::Color(&FCustomColors); }

  TzelUserSettings& FSettings;
  TBinder<TzelUserSettings> FBinder;
  TBinder<TZWDePictureProps> FPicture;
  TBinder<TZWDeShapeBrush> FBrush;
  TBinder<TZWDeShapePen> FPen;
  TFormField *FUnit, *FPictureFile, *FTransparent;

  // Working copies for the colour dialogs, which Store writes into the settings.
  QStringList FCustomColors;
  QStringList FPictureSplitCustomColors;
  TzelColorManagementProperties FColorManagementProperties;
};

}  // namespace orv
