// Ends the press of the mouse button in a text field from which a text was dragged.
#pragma once

#include <QObject>

namespace orv {

// Watches the text fields of the whole application. Requires the Qt application object.
//
// Qt does not tell the field that the button was released, because the drag has taken that event.
// If the mouse left the field quickly, the field would keep scrolling, and start a new drag ten
// times per second. These drags would take the release of every click.
class TTextDragEnd : public QObject {
 public:
  TTextDragEnd();

 private:
  bool eventFilter(QObject* watched, QEvent* event) override;
};

}  // namespace orv
