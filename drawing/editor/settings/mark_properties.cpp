#include "drawing/editor/settings/mark_properties.h"

namespace orv {
namespace {

constexpr TColor kLightBlue = TRgb{0, 168, 255};
constexpr TColor kYellow = TRgb{255, 255, 0};
constexpr TColor kGreen = TRgb{0, 128, 0};
constexpr TColor kFuchsia = TRgb{255, 0, 255};
constexpr int kPointSize = 5;

}  // namespace

void TMarkProperties::SetUpLine(QPainter& canvas) const {
  canvas.setPen(ThinPen(FData.LineColor, FData.LineStyle));
  canvas.setBrush(Qt::NoBrush);
  canvas.setCompositionMode(ToQt(FData.LineMode));
}

void TMarkProperties::AssignData(const TMarkProperties& source) {
  // SelectionType is not a setting but the purpose of the marks, so it stays the same.
  const TZWDeSelectionType type = FData.SelectionType;
  FData = source.FData;
  FData.SelectionType = type;
  Report();
}

TZWDeMoveSizeProps::TZWDeMoveSizeProps()
    : TLineProperties({.LineColor = kFuchsia,
                       .LineStyle = TPenStyle::psDot,
                       .SelectionType = TZWDeSelectionType::zwdsMoving}) {}

TZWDeSelectionRectProperties::TZWDeSelectionRectProperties()
    : TLineProperties(
          {.LineColor = clGray, .LineStyle = TPenStyle::psDot, .LineMode = TPenMode::pmNotXor}) {}

TZWDeSelectionProps::TZWDeSelectionProps()
    : TLineProperties({.LineColor = kLightBlue,
                       .CtrlInColor = kYellow,
                       .CtrlOutColor = kLightBlue,
                       .PointInColor = clWhite,
                       .PointOutColor = kLightBlue,
                       .RefPointColor = kGreen,
                       .PointSize = kPointSize}) {}

TZWDeHottrackProps::TZWDeHottrackProps()
    : TZWDeSelectionProps({.LineStyle = TPenStyle::psClear,
                           .CtrlInColor = clRed,
                           .CtrlOutColor = clRed,
                           .PointInColor = clRed,
                           .PointOutColor = clRed,
                           .RefPointColor = kGreen,
                           .PointSize = kPointSize,
                           .SelectionType = TZWDeSelectionType::zwdsHottrack}) {}

const TPropertyTable& TZWDeGuideProperties::Published() const {
  using T = TZWDeGuideProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::Mode, &T::SetMode>("Mode", "TPenMode", "", kPenModeNames),
      Publish<&T::Style, &T::SetStyle>("Style", "TPenStyle", "", kPenStyleNames),
  };
  static constexpr TPropertyTable kTable{"TZWDeGuideProperties", kProperties};
  return kTable;
}

const TPropertyTable& TLineProperties::Published() const {
  using T = TLineProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::LineColor, &T::SetLineColor>("LineColor", "TColor"),
      Publish<&T::LineMode, &T::SetLineMode>("LineMode", "TPenMode", "", kPenModeNames),
      Publish<&T::LineStyle, &T::SetLineStyle>("LineStyle", "TPenStyle", "", kPenStyleNames),
  };
  static constexpr TPropertyTable kTable{"TLineProperties", kProperties};
  return kTable;
}

const TPropertyTable& TZWDeSelectionProps::Published() const {
  using T = TZWDeSelectionProps;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::CtrlInColor, &T::SetCtrlInColor>("CtrlInColor", "TColor"),
      Publish<&T::CtrlOutColor, &T::SetCtrlOutColor>("CtrlOutColor", "TColor"),
      Publish<&T::PointInColor, &T::SetPointInColor>("PointInColor", "TColor"),
      Publish<&T::PointOutColor, &T::SetPointOutColor>("PointOutColor", "TColor"),
      Publish<&T::PointSize, &T::SetPointSize>("PointSize", "Integer"),
      Publish<&T::RefPointColor, &T::SetRefPointColor>("RefPointColor", "TColor"),
  };
  static const TPropertyTable kTable{"TZWDeSelectionProps", kProperties,
                                     &TLineProperties::Published()};
  return kTable;
}

}  // namespace orv
