#include "host/settings/broken_file.h"

#include <QFileInfo>

#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "packages/framework/messages/host_message.h"

namespace orv {

void KeepBrokenFile(const QString& fileName) {
  const std::filesystem::path file = HostPath(fileName);
  // The copy gets a new name, so that earlier copies are kept.
  std::filesystem::path copy = file.string() + ".broken";
  for (int number = 2; exists(copy); ++number)
    copy = file.string() + ".broken" + std::to_string(number);
  // A hard link needs no permission to read the file.
  create_hard_link(canonical(file), copy);
  permissions(copy, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

void WarnOfBrokenFile(QObject& mainWindow, const QString& lost, const QString& fileName) {
  const QString place = QString::asprintf(gettext("The damaged file is kept in the folder %s."),
                                          qUtf8Printable(QFileInfo(fileName).path()));
  PostMessage(&mainWindow, {WM_HOSTSHOWWARNING, TTaskMsgRec{Tr("Warning"), lost + u'\n' + place}});
}

}  // namespace orv
