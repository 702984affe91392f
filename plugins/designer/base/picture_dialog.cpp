#include "plugins/designer/base/picture_dialog.h"

#include <QFileInfo>

#include "common/computer/system_folders.h"
#include "common/resource_texts.h"
#include "common/text/translate.h"
#include "common/ui/file_dialog.h"

namespace orv {

std::optional<QString> AskForPicture(QWidget& parent, const QString& start) {
  static QString folder = TzelSystemFolders().GetZelGalleryPath();
  const QString file = AskForFile(&parent, Tr("Choose a picture"), start.isEmpty() ? folder : start,
                                  Tr(rsPictureDialogFilter));
  if (file.isEmpty()) return std::nullopt;
  folder = QFileInfo(file).path();
  return file;
}

}  // namespace orv
