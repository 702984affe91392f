#include "plugins/designer/base/picture_dialog.h"

#include <QFileDialog>

#include "common/computer/system_folders.h"
#include "common/resource_texts.h"
#include "common/text/translate.h"
#include "common/ui/dialog_filter.h"

namespace orv {

std::optional<QString> AskForPicture(QWidget& parent, const QString& start) {
  static QString folder = TzelSystemFolders().GetZelGalleryPath();
  const QString filters =
      TzelUtils::DialogNameFilters(Tr(rsPictureDialogFilter)).join(QStringLiteral(";;"));
  const QString file = QFileDialog::getOpenFileName(&parent, Tr("Choose a picture"),
                                                    start.isEmpty() ? folder : start, filters,
                                                    nullptr, QFileDialog::HideNameFilterDetails);
  if (file.isEmpty()) return std::nullopt;
  folder = QFileInfo(file).path();
  return file;
}

}  // namespace orv
