// The main window's status bar: the hint of the command under the mouse, "Read only", the time, the
// spooler's button with its animation, the lock keys and the product's name.
#pragma once

#include <QStatusBar>
#include <QTimer>

class QLabel;
class QProgressBar;

namespace orv {

class TMainStatusBar : public QStatusBar {
  Q_OBJECT

 public:
  TMainStatusBar();

  void SetReadOnly(bool value);
  void StartJobAnimation() { FAnimation.start(); }
  void StopJobAnimation();

 signals:
  void SpoolerClicked();

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  QLabel* AddLabel(const char* text);
  void Tick();

  QLabel* FReadOnly;
  QLabel* FTime;
  QProgressBar* FSpooler;
  QLabel* FNumLock;
  QLabel* FCapsLock;
  QTimer FClock;
  QTimer FAnimation;
};

}  // namespace orv
