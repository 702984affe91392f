// A transparent control with a border, an image beside its caption, and a picture from a list. The
// band of its border is painted only when it has a colour of its own.
#pragma once

#include "drawing/controls/base/custom_control.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeGraphicControl : public TZWDeCustomControl {
 public:
  explicit TZWDeGraphicControl(QWidget* parent = nullptr);

  // The index of the picture in PictureList, -1 for none.
  int PictureIndex() const { return FPictureIndex; }
  void SetPictureIndex(int value);
  TZWDePictureList* PictureList() const { return FPictureList.List(); }
  void SetPictureList(TZWDePictureList* value) { FPictureList.SetList(value); }

  void Assign(const TZWDeCustomControl& source) override;

 protected:
  virtual void DoPictureListChanged() {}
  TColor GetBorderColor() const override;

 private:
  void PictureListChanged();

  int FPictureIndex = -1;
  TPictureListLink FPictureList{[this] { PictureListChanged(); }};
};

}  // namespace orv
