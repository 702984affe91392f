// A control with a status bar in its frame. At its end is a grip with which the user sizes the
// window.
#pragma once

#include <optional>

#include "drawing/controls/base/custom_control.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeCustomSizableControl : public TZWDeCustomControl {
 public:
  using TZWDeCustomControl::TZWDeCustomControl;

  // A grip shows only on a status bar.
  bool ShowSizeGrip() const { return FShowSizeGrip; }
  void SetShowSizeGrip(bool value);
  bool ShowStatusbar() const { return FShowStatusbar; }
  void SetShowStatusbar(bool value);
  TColor StatusbarColor() const { return FStatusbarColor; }
  void SetStatusbarColor(TColor value);
  const QString& StatusbarText() const { return FStatusbarText; }
  void SetStatusbarText(const QString& value);
  // Qt::AlignLeft, AlignRight or AlignHCenter.
  Qt::Alignment StatusbarAlignment() const { return FStatusbarAlignment; }
  void SetStatusbarAlignment(Qt::Alignment value);
  static constexpr int GetStatusbarHeight() { return 16; }

  // zwncStatusbar, zwncSizeGrip or zwncNone.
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
  // Empty without a status bar.
  TRect StatusbarRect() const;
  TRect GripRect() const;
  void PaintGrip(QPainter& painter) const;

  bool FShowSizeGrip = true;
  bool FShowStatusbar = false;
  TColor FStatusbarColor = clBtnFace;
  QString FStatusbarText;
  Qt::Alignment FStatusbarAlignment = Qt::AlignLeft;

  // How the user's sizing of the window began.
  struct TSizing {
    TPoint Point;
    QSize WindowSize;
  };
  std::optional<TSizing> FSizing;
};

}  // namespace orv
