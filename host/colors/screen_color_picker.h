// A button that picks a colour from the screen: after a click on it, the next click anywhere takes
// the colour there. Esc and the other mouse buttons cancel.
#pragma once

#include <QPushButton>

namespace orv {

class TScreenColorPicker : public QPushButton {
  Q_OBJECT

 public:
  TScreenColorPicker();

 signals:
  // Emitted with the picked colour. Never emitted on desktops that keep programs from reading the
  // screen.
  void Picked(const QColor& color);

 protected:
  bool event(QEvent* event) override;

 private:
  void SetPicking(bool value);
  void Pick(QPoint place);

  bool FIsPicking = false;
};

}  // namespace orv
