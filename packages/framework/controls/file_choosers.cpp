#include "packages/framework/controls/file_choosers.h"

#include <QFileDialog>
#include <QListView>

#include "common/text/translate.h"
#include "common/ui/dialog_filter.h"

namespace orv {
namespace {

std::optional<QString> Run(QFileDialog& dialog) {
  WidenPlaces(dialog);
  if (dialog.exec() != QDialog::Accepted) return std::nullopt;
  return dialog.selectedFiles().value(0);
}

}  // namespace

void WidenPlaces(QFileDialog& dialog) {
  auto* const places = dialog.findChild<QListView*>(QStringLiteral("sidebar"));
  if (places) places->setMinimumWidth(places->sizeHintForColumn(0) + 2 * places->frameWidth());
}

TzelButtonEdit::TBrowse FileChooser(const char* title, QByteArray filters) {
  return [title, filters](QWidget& window, const QString& present) {
    QFileDialog dialog(&window, Tr(title), present);
    dialog.setFileMode(QFileDialog::ExistingFile);
    // The patterns of "All graphics" would be wider than the screen.
    dialog.setOption(QFileDialog::HideNameFilterDetails);
    dialog.setNameFilters(TzelUtils::DialogNameFilters(Tr(filters)));
    return Run(dialog);
  };
}

std::optional<QString> ChooseFolder(QWidget& window, const QString& present) {
  QFileDialog dialog(&window, Tr("Select directory"), present);
  dialog.setFileMode(QFileDialog::Directory);
  dialog.setOption(QFileDialog::ShowDirsOnly);
  dialog.setLabelText(QFileDialog::Accept, Tr("Select"));
  return Run(dialog);
}

}  // namespace orv
