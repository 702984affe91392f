// The colours and line styles of guides, selection marks and drag outlines, which an editor draws
// over the shapes.
#pragma once

#include "drawing/painting/selection_data.h"
#include "drawing/surface/settings/surface_settings.h"

namespace orv {

// The base class of these settings. It stores them as TZWDeSelectionData, which shapes need to draw
// their marks.
class ORVDRAWENGR_EXPORT TMarkProperties : public TSurfaceSettings {
 public:
  const TZWDeSelectionData& Data() const { return FData; }
  bool HasLine() const {
    return FData.LineColor != clNone && FData.LineStyle != TPenStyle::psClear;
  }
  // Sets the canvas up to draw lines of one pixel without a fill.
  void SetUpLine(QPainter& canvas) const;

 protected:
  explicit TMarkProperties(const TZWDeSelectionData& defaults) : FData(defaults) {}
  ~TMarkProperties() = default;
  void AssignData(const TMarkProperties& source);

  TZWDeSelectionData FData;
};

class ORVDRAWENGR_EXPORT TZWDeGuideProperties final : public TMarkProperties {
 public:
  TZWDeGuideProperties() : TMarkProperties({.LineColor = clBlue}) {}

  TColor Color() const { return FData.LineColor; }
  void SetColor(TColor value) { Set(FData.LineColor, value); }
  TPenStyle Style() const { return FData.LineStyle; }
  void SetStyle(TPenStyle value) { Set(FData.LineStyle, value); }
  TPenMode Mode() const { return FData.LineMode; }
  void SetMode(TPenMode value) { Set(FData.LineMode, value); }

  void Assign(const TZWDeGuideProperties& source) { AssignData(source); }
  const TPropertyTable& Published() const override;
};

class ORVDRAWENGR_EXPORT TLineProperties : public TMarkProperties {
 public:
  TColor LineColor() const { return FData.LineColor; }
  void SetLineColor(TColor value) { Set(FData.LineColor, value); }
  TPenStyle LineStyle() const { return FData.LineStyle; }
  void SetLineStyle(TPenStyle value) { Set(FData.LineStyle, value); }
  TPenMode LineMode() const { return FData.LineMode; }
  void SetLineMode(TPenMode value) { Set(FData.LineMode, value); }

  const TPropertyTable& Published() const override;

 protected:
  using TMarkProperties::TMarkProperties;
  ~TLineProperties() = default;
};

// The outline of a shape that is being moved, resized or drawn.
class ORVDRAWENGR_EXPORT TZWDeMoveSizeProps final : public TLineProperties {
 public:
  TZWDeMoveSizeProps();
  void Assign(const TZWDeMoveSizeProps& source) { AssignData(source); }
};

// The rectangle that the user drags to select or to zoom.
class ORVDRAWENGR_EXPORT TZWDeSelectionRectProperties final : public TLineProperties {
 public:
  TZWDeSelectionRectProperties();
  void Assign(const TZWDeSelectionRectProperties& source) { AssignData(source); }
};

// The frame and the handles of a selected shape.
class ORVDRAWENGR_EXPORT TZWDeSelectionProps : public TLineProperties {
 public:
  TZWDeSelectionProps();
  virtual ~TZWDeSelectionProps() = default;

  TColor CtrlInColor() const { return FData.CtrlInColor; }
  void SetCtrlInColor(TColor value) { Set(FData.CtrlInColor, value); }
  TColor CtrlOutColor() const { return FData.CtrlOutColor; }
  void SetCtrlOutColor(TColor value) { Set(FData.CtrlOutColor, value); }
  TColor PointInColor() const { return FData.PointInColor; }
  void SetPointInColor(TColor value) { Set(FData.PointInColor, value); }
  TColor PointOutColor() const { return FData.PointOutColor; }
  void SetPointOutColor(TColor value) { Set(FData.PointOutColor, value); }
  TColor RefPointColor() const { return FData.RefPointColor; }
  void SetRefPointColor(TColor value) { Set(FData.RefPointColor, value); }
  // The size of a handle in pixels.
  int PointSize() const { return FData.PointSize; }
  void SetPointSize(int value) { Set(FData.PointSize, std::max(value, 0)); }

  void Assign(const TZWDeSelectionProps& source) { AssignData(source); }
  const TPropertyTable& Published() const override;

 protected:
  using TLineProperties::TLineProperties;
};

// The frame and the handles of the shape under the mouse.
class ORVDRAWENGR_EXPORT TZWDeHottrackProps final : public TZWDeSelectionProps {
 public:
  TZWDeHottrackProps();
};

}  // namespace orv
