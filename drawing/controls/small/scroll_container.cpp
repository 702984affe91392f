#include "drawing/controls/small/scroll_container.h"

namespace orv {

TzelCustomScrollControl::TzelCustomScrollControl(QWidget* parent) : QAbstractScrollArea(parent) {
  setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
  setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
  SetCtl3D(false);
  for (QScrollBar* const bar : {horizontalScrollBar(), verticalScrollBar()}) {
    connect(bar, &QScrollBar::actionTriggered, this, [this, bar](int action) {
      int position = bar->sliderPosition();
      if (OnScroll) OnScroll(*bar, static_cast<QAbstractSlider::SliderAction>(action), position);
      bar->setSliderPosition(position);
    });
  }
}

}  // namespace orv
