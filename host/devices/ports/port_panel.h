// The base class of the panels with a port's fields. The port must outlive its panel.
#pragma once

#include <QShowEvent>
#include <QWidget>

namespace orv {

class TPortPanel : public QWidget {
 public:
  // Writes the fields into the port. Throws, and writes nothing, when an entry is invalid.
  virtual void Store() = 0;
  // False when the computer has no port of this kind, so that there is nothing to fill in.
  virtual bool HasParameters() const { return true; }

 protected:
  // Tells the user when the computer has no such port. It is called each time the panel appears.
  virtual void WarnOfMissingPorts() {}

  void showEvent(QShowEvent* event) override {
    // The message waits for the event loop, since the dialog may still be appearing.
    if (!event->spontaneous())
      QMetaObject::invokeMethod(this, &TPortPanel::WarnIfVisible, Qt::QueuedConnection);
  }

  void WarnIfVisible() {
    if (isVisible()) WarnOfMissingPorts();
  }
};

}  // namespace orv
