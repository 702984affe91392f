#include "drawing/layer_manager/layer_manager_colors.h"

namespace orv {

void TZWDeLayerManagerColors::Set(TColor& field, TColor value) {
  if (std::exchange(field, value) != value) FChanged();
}

void TZWDeLayerManagerColors::Assign(const TZWDeLayerManagerColors& source) {
  FValues = source.FValues;
  FChanged();
}

const TPropertyTable& TZWDeLayerManagerColors::Published() const {
  using T = TZWDeLayerManagerColors;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::ActiveLayer, &T::SetActiveLayer>("ActiveLayer", "TColor"),
      Publish<&T::ActiveLayerText, &T::SetActiveLayerText>("ActiveLayerText", "TColor"),
      Publish<&T::Caption, &T::SetCaption>("Caption", "TColor"),
      Publish<&T::CaptionText, &T::SetCaptionText>("CaptionText", "TColor"),
      Publish<&T::LockedBrushColor, &T::SetLockedBrushColor>("LockedBrushColor", "TColor"),
      Publish<&T::Selection, &T::SetSelection>("Selection", "TColor"),
      Publish<&T::SelectionIndicator, &T::SetSelectionIndicator>("SelectionIndicator", "TColor"),
      Publish<&T::SelectionText, &T::SetSelectionText>("SelectionText", "TColor")};
  static constexpr TPropertyTable kTable{"TZWDeLayerManagerColors", kProperties};
  return kTable;
}

}  // namespace orv
