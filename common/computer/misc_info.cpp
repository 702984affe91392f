#include "common/computer/misc_info.h"

#include <QFile>
#include <QGuiApplication>
#include <QOffscreenSurface>
#include <QOpenGLContext>
#include <QOpenGLFunctions>
#include <QPalette>

#include "common/computer/system_text.h"

using namespace Qt::StringLiterals;

namespace orv {

std::chrono::seconds TzelMiscInfo::TimeRunning() const {
  const QString seconds = FirstLineOf(FSystemRoot + u"/proc/uptime"_s).section('.', 0, 0);
  return std::chrono::seconds(seconds.toLongLong());
}

QString TzelMiscInfo::TimeRunningAsString() const {
  const std::chrono::hh_mm_ss time(TimeRunning() % std::chrono::days(1));
  return QString::asprintf("%d %02d:%02d:%02d", int(TimeRunning() / std::chrono::days(1)),
                           int(time.hours().count()), int(time.minutes().count()),
                           int(time.seconds().count()));
}

bool TzelMiscInfo::Online() const {
  QFile routes(FSystemRoot + u"/proc/net/route"_s);
  // Each line has an adapter and a destination. An all-zero destination is the default route.
  return routes.open(QIODevice::ReadOnly) && routes.readAll().contains("\t00000000\t");
}

QString TzelMiscInfo::CurrentColorScheme() const {
  const QPalette palette = QGuiApplication::palette();
  const bool isDark =
      palette.windowText().color().lightness() > palette.window().color().lightness();
  return isDark ? u"Dark"_s : u"Light"_s;
}

QString TzelMiscInfo::OpenGLVersion() const {
  QOpenGLContext context;
  QOffscreenSurface surface;
  surface.create();
  if (!context.create() || !context.makeCurrent(&surface)) return {};
  const GLubyte* const version = context.functions()->glGetString(GL_VERSION);
  return QString::fromLatin1(reinterpret_cast<const char*>(version));
}

}  // namespace orv
