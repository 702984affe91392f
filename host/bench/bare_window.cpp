// The yardstick for the host's start time: shows an empty main window, then opens the pipe that it
// was given to report that it is ready.
#include <QApplication>
#include <QFile>
#include <QMainWindow>
#include <QTimer>

int main(int argc, char** argv) {
  const QApplication application(argc, argv);
  QMainWindow window;
  window.showMaximized();
  QTimer::singleShot(0, [&] { QFile(QApplication::arguments().last()).open(QIODevice::ReadOnly); });
  return QApplication::exec();
}
