// A container with two of Qt's scroll bars. It does not scroll anything itself: its owner reacts to
// the bars.
#pragma once

#include <QAbstractScrollArea>
#include <QScrollBar>

#include "orvdrawengr_export.h"

namespace orv {

class ORVDRAWENGR_EXPORT TzelCustomScrollControl : public QAbstractScrollArea {
 public:
  explicit TzelCustomScrollControl(QWidget* parent = nullptr);

  QScrollBar& HorzScrollBar() const { return *horizontalScrollBar(); }
  QScrollBar& VertScrollBar() const { return *verticalScrollBar(); }
  bool Ctl3D() const { return frameShadow() == Sunken; }
  void SetCtl3D(bool value) { setFrameShadow(value ? Sunken : Plain); }

  // Fired when the user moves a bar. The handler may choose another position.
  std::function<void(QScrollBar& sender, QAbstractSlider::SliderAction code, int& position)>
      OnScroll;
};

}  // namespace orv
