#include "drawing/controls/base/style_controller.h"

#include "drawing/controls/base/custom_control.h"

namespace orv {

TZWDeCustomStyleController::TZWDeCustomStyleController() {
  FBorderProps.OnChange = [this] { Changed(); };
}

TZWDeCustomStyleController::~TZWDeCustomStyleController() {
  FControls.ForEach([](TZWDeCustomControl& control) { control.SetStyleController(nullptr); });
}

void TZWDeCustomStyleController::RegisterChanges(TZWDeCustomControl& control) {
  if (FControls.Add(control)) control.NotifyStyleChange(FBorderProps.Settings());
}

void TZWDeCustomStyleController::UnregisterChanges(TZWDeCustomControl& control) {
  FControls.Remove(control);
}

void TZWDeCustomStyleController::Changed() {
  if (FBorderProps.UpdateCount() > 0) return;
  FControls.ForEach(
      [this](TZWDeCustomControl& control) { control.NotifyStyleChange(FBorderProps.Settings()); });
}

}  // namespace orv
