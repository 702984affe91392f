#include "drawing/controls/base/graphic_control.h"

namespace orv {

TZWDeGraphicControl::TZWDeGraphicControl(QWidget* parent) : TZWDeCustomControl(parent) {
  SetTransparent(true);
  SetClickFocus(false);
  FPictureNotifier.OnChange = [this](TZWDePictureList&, TZWDePictureChangeAction action) {
    if (action == TZWDePictureChangeAction::zwpcaDestroyed) return SetPictureList(nullptr);
    PictureListChanged();
  };
}

TZWDeGraphicControl::~TZWDeGraphicControl() {
  if (FPictureList) FPictureList->UnregisterNotifier(FPictureNotifier);
}

void TZWDeGraphicControl::SetPictureIndex(int value) {
  value = std::max(value, -1);
  if (value == FPictureIndex) return;
  FPictureIndex = value;
  if (FPictureList) PictureListChanged();
}

void TZWDeGraphicControl::SetPictureList(TZWDePictureList* value) {
  if (value == FPictureList) return;
  if (FPictureList) FPictureList->UnregisterNotifier(FPictureNotifier);
  FPictureList = value;
  if (FPictureList) FPictureList->RegisterNotifier(FPictureNotifier);
  PictureListChanged();
}

void TZWDeGraphicControl::PictureListChanged() {
  DoPictureListChanged();
  update();
}

TColor TZWDeGraphicControl::GetBorderColor() const {
  return BorderProps().Color() == clNone ? clNone : TZWDeCustomControl::GetBorderColor();
}

void TZWDeGraphicControl::Assign(const TZWDeCustomControl& source) {
  TZWDeCustomControl::Assign(source);
  const auto* const graphic = dynamic_cast<const TZWDeGraphicControl*>(&source);
  if (!graphic) return;
  SetImages(graphic->Images());
  SetPictureIndex(graphic->FPictureIndex);
  SetPictureList(graphic->FPictureList);
}

}  // namespace orv
