// A control with a status bar in its frame. The size grip at the end of the bar resizes the window.
#pragma once

#include <optional>

#include "drawing/controls/base/custom_control.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeCustomSizableControl : public TZWDeCustomControl {
 public:
  using TZWDeCustomControl::TZWDeCustomControl;

  // The size grip is visible only together with the status bar.
  bool ShowSizeGrip() const { return FShowSizeGrip; }
  void SetShowSizeGrip(bool value);
  bool ShowStatusbar() const { return FShowStatusbar; }
  void SetShowStatusbar(bool value);
  TColor StatusbarColor() const { return FStatusbarColor; }
  void SetStatusbarColor(TColor value);
  const QString& StatusbarText() const { return FStatusbarText; }
  void SetStatusbarText(const QString& value);
  // The alignment of the status text: Qt::AlignLeft, AlignRight or AlignHCenter.
  Qt::Alignment StatusbarAlignment() const { return FStatusbarAlignment; }
  void SetStatusbarAlignment(Qt::Alignment value);
  static constexpr int GetStatusbarHeight() { return 16; }

  // Returns zwncStatusbar, zwncSizeGrip or zwncNone for a point in window coordinates.
  TZWDeNCArea GetStatusbarPartAtPos(TPoint p) const;

  void Assign(const TZWDeCustomControl& source) override;
  QSize minimumSizeHint() const override;

 protected:
  virtual void StatusbarChanged() {}

  QMargins FrameMargins() const override;
  void PaintFrame(QPainter& painter) override;
  TZWDeNCArea GetInheritedNCArea(TPoint p) const override { return GetStatusbarPartAtPos(p); }
  void NCMouseDown(Qt::MouseButton button, TPoint p) override;
  void NCMouseMove(TPoint p) override;
  void NCMouseUp(Qt::MouseButton button, TPoint p) override;
  void StopTracking() override { FSizing = {}; }

 private:
  // The rectangles of the status bar and its grip, empty without a status bar.
  TRect StatusbarRect() const;
  TRect GripRect() const;
  void PaintGrip(QPainter& painter) const;

  bool FShowSizeGrip = true;
  bool FShowStatusbar = false;
  TColor FStatusbarColor = clBtnFace;
  QString FStatusbarText;
  Qt::Alignment FStatusbarAlignment = Qt::AlignLeft;

  // The mouse position and window size at the start of resizing.
  struct TSizing {
    TPoint Point;
    QSize WindowSize;
  };
  std::optional<TSizing> FSizing;
};

}  // namespace orv
