// Measures how long the program leaves its window unpainted although a repaint is pending.
#pragma once

#include <QElapsedTimer>
#include <QTimer>
#include <QWidget>

namespace orv::testing {

// A widget of one pixel in the window's corner that constantly requests repaints.
class FreezeMeter : public QWidget {
 public:
  explicit FreezeMeter(QWidget& window) : QWidget(&window) {
    setGeometry(0, 0, 1, 1);
    show();
    connect(&FTimer, &QTimer::timeout, this, [this] { update(); });
    FTimer.start(20);
    FSincePainting.start();
  }

  // Returns the longest time between two repaints since the last call, in milliseconds.
  qint64 TakeLongest() { return std::max(std::exchange(FLongest, 0), FSincePainting.restart()); }

 protected:
  void paintEvent(QPaintEvent*) override {
    FLongest = std::max(FLongest, FSincePainting.restart());
  }

 private:
  QTimer FTimer;
  QElapsedTimer FSincePainting;
  qint64 FLongest = 0;
};

}  // namespace orv::testing
