// Short messages in the lower right corner of a window, which disappear automatically.
#pragma once

#include <QFrame>
#include <QTimer>
#include <functional>

#include "packages/framework/interfaces/host_interface.h"

namespace orv {

struct TAlert {
  QString Text;
  QIcon Picture;
  TAlertKind Kind = TAlertKind::Information;
  std::chrono::milliseconds Duration{0};  // 0 for the default duration of its kind
  std::function<void()> OnClick;
};

// A single message, which deletes itself when it is closed. It does not disappear while the mouse
// is over it.
class TDesktopAlert : public QFrame {
  Q_OBJECT

 public:
  TDesktopAlert(const TAlert& alert, QWidget& window);

  const QString& Text() const { return FAlert.Text; }
  std::chrono::milliseconds Duration() const { return FTimer.intervalAsDuration(); }

 protected:
  bool event(QEvent* event) override;

 private:
  TAlert FAlert;
  QTimer FTimer;
};

class TAlertStack : public QObject {
 public:
  explicit TAlertStack(QWidget& window);

  // Shows the alert, or has it wait until there is room.
  void Show(const TAlert& alert);

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void Arrange();

  QWidget& FWindow;
};

// Shortens a file name to `width` pixels, with "…" in place of its middle.
QString MinimizeFileName(const QString& fileName, const QFont& font, int width);

}  // namespace orv
