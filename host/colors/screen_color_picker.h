// A button after whose click the next click anywhere on the screen picks the colour there. Esc and
// the other mouse buttons give up.
#pragma once

#include <QPushButton>

namespace orv {

class TScreenColorPicker : public QPushButton {
  Q_OBJECT

 public:
  TScreenColorPicker();

 signals:
  // Never where the desktop keeps programs from reading the screen.
  void Picked(const QColor& color);

 protected:
  bool event(QEvent* event) override;

 private:
  void SetPicking(bool value);
  void Pick(QPoint place);

  bool FIsPicking = false;
};

}  // namespace orv
