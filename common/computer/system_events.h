// Reports changes of the computer while the program is running. Requires the Qt application object.
#pragma once

#include <QObject>
#include <QSocketNotifier>
#include <QStringList>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelSystemEvents : public QObject {
  Q_OBJECT

 public:
  explicit TzelSystemEvents(const QString& systemRoot = {});
  ~TzelSystemEvents() override;

  // Compares the media in the computer's drives with the known ones. Called when the system reports
  // a change.
  void CheckMedia();

 Q_SIGNALS:
  // A disc or card was inserted into a drive, and is mounted at `folder`. Memory sticks are not
  // reported.
  void DeviceAdded(const QString& folder);
  void DeviceRemoved(const QString& folder);
  void DisplayChange(int bitsPerPixel, int width, int height);
  void FontChange();
  void SysColorChange();
  void TimeChange();  // the clock was set

 private:
  bool eventFilter(QObject* watched, QEvent* event) override;
  QStringList Media() const;
  void WatchMedia();
  void WatchClock();
  void WatchScreens();

  QString FSystemRoot;
  QStringList FMedia;
  int FMounts = -1;
  int FClock = -1;
};

}  // namespace orv
