#include "common/ui/file_dialog.h"

#include <QFileDialog>
#include <QFileIconProvider>
#include <QHeaderView>
#include <QListView>
#include <QMimeDatabase>
#include <QTreeView>

#include "common/ui/dialog_filter.h"

namespace orv {
namespace {

// Chooses icons by the file name. Qt's own provider reads the start of each file, partly in the
// user-interface thread, which blocks the window on a slow network drive.
class TIconsByName : public QFileIconProvider {
 public:
  QIcon icon(const QFileInfo& file) const override {
    if (file.isDir()) return QFileIconProvider::icon(file);
    const QMimeType found = TypeOf(file);
    const QIcon icon =
        QIcon::fromTheme(found.iconName(), QIcon::fromTheme(found.genericIconName()));
    return icon.isNull() ? QFileIconProvider::icon(File) : icon;
  }
  QString type(const QFileInfo& file) const override {
    return file.isDir() ? QFileIconProvider::type(file) : TypeOf(file).comment();
  }

 private:
  static QMimeType TypeOf(const QFileInfo& file) {
    return QMimeDatabase().mimeTypeForFile(file.fileName(), QMimeDatabase::MatchExtension);
  }
};

}  // namespace

void PrepareFileDialog(QFileDialog& dialog) {
  // Never deleted, because a thread of the dialog may use it until the program ends.
  static auto* const icons = new TIconsByName;
  dialog.setIconProvider(icons);
  auto* const places = dialog.findChild<QListView*>(QStringLiteral("sidebar"));
  if (places) places->setMinimumWidth(places->sizeHintForColumn(0) + 2 * places->frameWidth());
  // Qt's default columns are too narrow for sizes and dates.
  if (const auto* const details = dialog.findChild<QTreeView*>(QStringLiteral("treeView"))) {
    details->header()->setStretchLastSection(false);
    details->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    details->header()->setSectionResizeMode(0, QHeaderView::Stretch);
  }
}

QString AskForFile(QWidget* parent, const QString& title, const QString& start,
                   const QString& filters) {
  QFileDialog dialog(parent, title, start);
  dialog.setFileMode(QFileDialog::ExistingFile);
  // Hides the patterns, because those of "All graphics" would be wider than the screen.
  dialog.setOption(QFileDialog::HideNameFilterDetails);
  if (!filters.isEmpty()) dialog.setNameFilters(TzelUtils::DialogNameFilters(filters));
  PrepareFileDialog(dialog);
  return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles().value(0) : QString();
}

}  // namespace orv
