// The settings of a control's border: an outer and an inner border with a plain band between them.
#pragma once

#include "drawing/controls/borders/border_kinds.h"
#include "drawing/properties/published_property.h"

namespace orv {

struct TZWDeBorderSettings {
  TZWDeBorder Border = TZWDeBorder::zwdcbNone;
  TZWDeBorder InnerBorder = TZWDeBorder::zwdcbNone;
  int Width = 0;             // the width of the band
  TColor Color = clBtnFace;  // the colour of the band
  bool ExDraw = false;       // drawn as bevels in shades of the control's colour, not as edges
  TColor FlatColor = clBtnShadow;
  TColor FlatInnerColor = clBtnShadow;

  bool operator==(const TZWDeBorderSettings&) const = default;

  // The width of the whole frame on each side of the control.
  int FrameWidth() const { return WidthOf(Border) + Width + WidthOf(InnerBorder); }
};

class ORVDRAWENGR_EXPORT TZWDeBorderProps : public TPublisher {
 public:
  TZWDeBorderProps() = default;
  TZWDeBorderProps(const TZWDeBorderProps&) = delete;
  TZWDeBorderProps& operator=(const TZWDeBorderProps&) = delete;
  virtual ~TZWDeBorderProps() = default;

  const TZWDeBorderSettings& Settings() const { return FSettings; }
  // Replaces all settings and reports one change.
  void Assign(TZWDeBorderSettings settings);

  TZWDeBorder Border() const { return FSettings.Border; }
  void SetBorder(TZWDeBorder value) { Set(&TZWDeBorderSettings::Border, value); }
  TZWDeBorder InnerBorder() const { return FSettings.InnerBorder; }
  void SetInnerBorder(TZWDeBorder value) { Set(&TZWDeBorderSettings::InnerBorder, value); }
  int Width() const { return FSettings.Width; }
  void SetWidth(int value) { Set(&TZWDeBorderSettings::Width, value); }
  TColor Color() const { return FSettings.Color; }
  void SetColor(TColor value) { Set(&TZWDeBorderSettings::Color, value); }
  bool ExDraw() const { return FSettings.ExDraw; }
  void SetExDraw(bool value) { Set(&TZWDeBorderSettings::ExDraw, value); }
  TColor FlatColor() const { return FSettings.FlatColor; }
  void SetFlatColor(TColor value) { Set(&TZWDeBorderSettings::FlatColor, value); }
  TColor FlatInnerColor() const { return FSettings.FlatInnerColor; }
  void SetFlatInnerColor(TColor value) { Set(&TZWDeBorderSettings::FlatInnerColor, value); }

  const TPropertyTable& Published() const override;

  // Called with new settings before they are applied. The owner of these properties may change
  // them.
  std::function<void(TZWDeBorderSettings&)> OnChanging;
  std::function<void()> OnChange;

 private:
  template <typename T>
  void Set(T TZWDeBorderSettings::*field, T value) {
    TZWDeBorderSettings settings = FSettings;
    settings.*field = value;
    Assign(settings);
  }

  TZWDeBorderSettings FSettings;
};

}  // namespace orv
