// The base class of the panels with a port's fields. The port must outlive its panel.
#pragma once

#include <QShowEvent>
#include <QWidget>

namespace orv {

class TPortPanel : public QWidget {
 public:
  // Writes the fields into the port. Throws, and writes nothing, when an entry is invalid.
  virtual void Store() = 0;
  // Returns false if the computer has no port of this kind, so that there are no settings.
  virtual bool HasParameters() const { return true; }

 protected:
  // Informs the user if the computer has no port of this kind. It is called each time the panel is
  // shown.
  virtual void WarnOfMissingPorts() {}

  void showEvent(QShowEvent* event) override {
    // The message is shown later, because the dialog may not be completely visible yet.
    if (!event->spontaneous())
      QMetaObject::invokeMethod(this, &TPortPanel::WarnIfVisible, Qt::QueuedConnection);
  }

  void WarnIfVisible() {
    if (isVisible()) WarnOfMissingPorts();
  }
};

}  // namespace orv
