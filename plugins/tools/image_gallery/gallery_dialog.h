// The dialog in which a picture is chosen by its thumbnail.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/image_gallery/thumbnail_list.h"

class QComboBox;
class QFileSystemModel;
class QLabel;
class QSlider;
class QTreeView;

namespace orv {

class TfrmImageGallery : public TzelOKCancelForm {
 public:
  TfrmImageGallery(const QString& folder, QWidget* parent);

  // The selected picture's file; empty when the folder has no picture.
  QString SelectedFile() const { return FGallery->SelectedFile(); }

 protected:
  void showEvent(QShowEvent* event) override;

 private:
  QLayout* NewChoices();
  void SetUpFolderTree();
  void ListPictureTypes();
  void LoadThumbnails();
  void ShowInformation();

  QFileSystemModel* FFolders;
  QTreeView* FFolderTree;
  QComboBox* FPictureType;
  // One of these two sliders is 0. The other one sets the size of the thumbnails.
  QSlider* FRows;
  QSlider* FColumns;
  TThumbnailList* FGallery;
  QLabel* FInformation;
};

}  // namespace orv
