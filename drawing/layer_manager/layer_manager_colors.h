// The colours of a layer manager. clNone means the system's colour for the same purpose.
#pragma once

#include <functional>

#include "drawing/properties/published_property.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeLayerManagerColors : public TPublisher {
 public:
  explicit TZWDeLayerManagerColors(std::function<void()> changed) : FChanged(std::move(changed)) {}
  TZWDeLayerManagerColors(const TZWDeLayerManagerColors&) = delete;
  TZWDeLayerManagerColors& operator=(const TZWDeLayerManagerColors&) = delete;

  TColor ActiveLayer() const { return FValues.ActiveLayer; }
  void SetActiveLayer(TColor value) { Set(FValues.ActiveLayer, value); }
  TColor ActiveLayerText() const { return FValues.ActiveLayerText; }
  void SetActiveLayerText(TColor value) { Set(FValues.ActiveLayerText, value); }
  TColor Caption() const { return FValues.Caption; }
  void SetCaption(TColor value) { Set(FValues.Caption, value); }
  TColor CaptionText() const { return FValues.CaptionText; }
  void SetCaptionText(TColor value) { Set(FValues.CaptionText, value); }
  TColor SelectionIndicator() const { return FValues.SelectionIndicator; }
  void SetSelectionIndicator(TColor value) { Set(FValues.SelectionIndicator, value); }
  TColor Selection() const { return FValues.Selection; }
  void SetSelection(TColor value) { Set(FValues.Selection, value); }
  TColor SelectionText() const { return FValues.SelectionText; }
  void SetSelectionText(TColor value) { Set(FValues.SelectionText, value); }
  TColor LockedBrushColor() const { return FLockedBrushColor; }
  void SetLockedBrushColor(TColor value) { Set(FLockedBrushColor, value); }

  // Copies all colours but LockedBrushColor.
  void Assign(const TZWDeLayerManagerColors& source);
  const TPropertyTable& Published() const override;

 private:
  void Set(TColor& field, TColor value);

  struct {
    TColor ActiveLayer{11833732};
    TColor ActiveLayerText = clBtnText;
    TColor Caption = clBtnFace;
    TColor CaptionText = clBtnText;
    TColor SelectionIndicator = clLime;
    TColor Selection = clHighlight;
    TColor SelectionText = clHighlightText;
  } FValues;
  TColor FLockedBrushColor{13882323};
  std::function<void()> FChanged;
};

}  // namespace orv
