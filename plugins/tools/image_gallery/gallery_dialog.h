// The dialog in which a picture is chosen by its thumbnail.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/image_gallery/picture_files.h"

class QComboBox;
class QFileSystemModel;
class QLabel;
class QListView;
class QSlider;
class QTreeView;

namespace orv {

class TfrmImageGallery : public TzelOKCancelForm {
 public:
  TfrmImageGallery(const QString& folder, QWidget* parent);

  // The one that was last chosen with OK.
  QString PictureFilename;

 protected:
  bool OnOKButtonClick() override;
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  QLayout* NewChoices();
  void SetUpGallery();
  void LoadThumbnails();
  void ShowInformation();
  void ArrangeThumbnails();
  void ZoomIn();

  TPictureFiles FFiles;
  QFileSystemModel* FFolders;
  QTreeView* FFolderTree;
  QComboBox* FPictureType;
  // One of these is 0, and the other sizes the thumbnails.
  QSlider* FRows;
  QSlider* FColumns;
  QListView* FGallery;
  QLabel* FZoomed;  // covers the gallery while it shows
  QLabel* FInformation;
};

}  // namespace orv
