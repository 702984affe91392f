#include "common/computer/screen_info.h"

#include <QGuiApplication>
#include <QScreen>

namespace orv {
namespace {

template <typename F>
int Ask(F question) {
  const QScreen* const screen = QGuiApplication::primaryScreen();
  return screen ? qRound(question(*screen)) : 0;
}

}  // namespace

int TzelScreenInfo::Width() const {
  return Ask(
      [](const QScreen& screen) { return screen.size().width() * screen.devicePixelRatio(); });
}

int TzelScreenInfo::Height() const {
  return Ask(
      [](const QScreen& screen) { return screen.size().height() * screen.devicePixelRatio(); });
}

int TzelScreenInfo::BitsPerPixel() const {
  return Ask([](const QScreen& screen) { return qreal(screen.depth()); });
}

int TzelScreenInfo::Hz() const {
  return Ask([](const QScreen& screen) { return screen.refreshRate(); });
}

}  // namespace orv
