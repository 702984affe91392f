#include "drawing/controls/base/graphic_control.h"

namespace orv {

TZWDeGraphicControl::TZWDeGraphicControl(QWidget* parent) : TZWDeCustomControl(parent) {
  SetTransparent(true);
  SetClickFocus(false);
}

void TZWDeGraphicControl::SetPictureIndex(int value) {
  value = std::max(value, -1);
  if (value == FPictureIndex) return;
  FPictureIndex = value;
  if (PictureList()) PictureListChanged();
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
  SetPictureList(graphic->PictureList());
}

}  // namespace orv
