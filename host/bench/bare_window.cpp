// The yardstick of the start: shows an empty main window, and then opens the pipe that it is given.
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
