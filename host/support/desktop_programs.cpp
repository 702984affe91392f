#include "host/support/desktop_programs.h"

#include <QDesktopServices>
#include <QProcess>

namespace orv {

using namespace Qt::StringLiterals;

bool OpenOnDesktop(const QUrl& url, const char* mimeType) {
  // openUrl reports success as soon as the desktop's helper has started, whatever that finds.
  constexpr int kPatience = 3000;
  QProcess query;
  query.start(u"xdg-mime"_s, {u"query"_s, u"default"_s, QString::fromLatin1(mimeType)});
  if (!query.waitForFinished(kPatience) || query.readAllStandardOutput().trimmed().isEmpty())
    return false;
  return QDesktopServices::openUrl(url);
}

}  // namespace orv
