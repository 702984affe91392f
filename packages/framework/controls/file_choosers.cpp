#include "packages/framework/controls/file_choosers.h"

#include <QFileDialog>

#include "common/text/translate.h"
#include "common/ui/file_dialog.h"

namespace orv {

TzelButtonEdit::TBrowse FileChooser(const char* title, QByteArray filters) {
  return [title, filters](QWidget& window, const QString& present) -> std::optional<QString> {
    const QString file = AskForFile(&window, Tr(title), present, Tr(filters));
    if (file.isEmpty()) return std::nullopt;
    return file;
  };
}

std::optional<QString> ChooseFolder(QWidget& window, const QString& present) {
  QFileDialog dialog(&window, Tr("Select directory"), present);
  dialog.setFileMode(QFileDialog::Directory);
  dialog.setOption(QFileDialog::ShowDirsOnly);
  dialog.setLabelText(QFileDialog::Accept, Tr("Select"));
  PrepareFileDialog(dialog);
  if (dialog.exec() != QDialog::Accepted) return std::nullopt;
  return dialog.selectedFiles().value(0);
}

}  // namespace orv
