// The fields of one kind of port. It shows the port that it is made for, which must outlive it.
#pragma once

#include <QShowEvent>
#include <QWidget>

namespace orv {

class TPortPanel : public QWidget {
 public:
  // Throws, and writes nothing, when an entry is of no use.
  virtual void Store() = 0;
  // False when the computer has no port of this kind, so that there is nothing to fill in.
  virtual bool HasParameters() const { return true; }

 protected:
  // Tells the user when the computer has no such port. It is called each time the panel appears.
  virtual void WarnOfMissingPorts() {}

  void showEvent(QShowEvent* event) override {
    // Not at once: the dialog may be in the middle of appearing.
    if (!event->spontaneous())
      QMetaObject::invokeMethod(this, &TPortPanel::WarnIfVisible, Qt::QueuedConnection);
  }

  void WarnIfVisible() {
    if (isVisible()) WarnOfMissingPorts();
  }
};

}  // namespace orv
