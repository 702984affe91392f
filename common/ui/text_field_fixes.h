// Works around two faults of Qt 6.4 in text fields with several lines.
#pragma once

#include <QObject>

namespace orv {

// Watches the text fields of the whole application. Requires the Qt application object.
//
// Qt crashes when a clipboard without any format is pasted, such as that of a fresh login. So keys
// and clicks that would do this have no effect.
//
// After a text was dragged out of a field, Qt does not tell the field that the button was released,
// because the drag has taken that event. If the mouse left the field quickly, the field would keep
// scrolling, and start a new drag ten times per second. These drags would take the release of every
// click.
class TTextFieldFixes : public QObject {
 public:
  TTextFieldFixes();

 private:
  bool eventFilter(QObject* watched, QEvent* event) override;
};

}  // namespace orv
