// Measures for how long the program leaves its window unpainted although that needs painting.
#pragma once

#include <QElapsedTimer>
#include <QTimer>
#include <QWidget>

namespace orv::testing {

// A widget of one dot in the window's corner, which asks again and again to be painted.
class FreezeMeter : public QWidget {
 public:
  explicit FreezeMeter(QWidget& window) : QWidget(&window) {
    setGeometry(0, 0, 1, 1);
    show();
    connect(&FTimer, &QTimer::timeout, this, [this] { update(); });
    FTimer.start(20);
    FSincePainting.start();
  }

  // The longest time between two paintings since the last call, in milliseconds.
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
