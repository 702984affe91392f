// Measures for how long the program leaves its window unpainted although it needs painting.
#pragma once

#include <QElapsedTimer>
#include <QTimer>
#include <QWidget>

namespace orv::testing {

// A dot in the window's corner that asks to be painted again and again.
class FreezeMeter : public QWidget {
 public:
  explicit FreezeMeter(QWidget& window) : QWidget(&window) {
    setGeometry(0, 0, 1, 1);
    show();
    connect(&FTimer, &QTimer::timeout, this, [this] { update(); });
    FTimer.start(20);
    FSincePainting.start();
  }

  // In milliseconds, since the last call.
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
