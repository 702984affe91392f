#include "host/support/desktop_programs.h"

#include <QDesktopServices>
#include <QProcess>

namespace orv {

using namespace Qt::StringLiterals;

bool OpenOnDesktop(const QUrl& url, const char* mimeType) {
  // openUrl returns true even if no program can open the file. So xdg-mime is asked first, with
  // this time limit.
  constexpr int kPatience = 3000;
  QProcess query;
  query.start(u"xdg-mime"_s, {u"query"_s, u"default"_s, QString::fromLatin1(mimeType)});
  if (!query.waitForFinished(kPatience) || query.readAllStandardOutput().trimmed().isEmpty())
    return false;
  return QDesktopServices::openUrl(url);
}

}  // namespace orv
