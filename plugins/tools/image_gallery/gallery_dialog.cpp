#include "plugins/tools/image_gallery/gallery_dialog.h"

#include <QComboBox>
#include <QDateTime>
#include <QFileSystemModel>
#include <QFormLayout>
#include <QLabel>
#include <QShowEvent>
#include <QSlider>
#include <QTreeView>

#include "common/date_time/format_settings.h"
#include "common/resource_texts.h"
#include "common/text/translate.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr int kNameWidth = 200;

}  // namespace

TfrmImageGallery::TfrmImageGallery(const QString& folder, QWidget* parent)
    : TzelOKCancelForm("frmImageGallery", N_("Picture gallery"), parent),
      FFolders(new QFileSystemModel(this)),
      FFolderTree(new QTreeView),
      FPictureType(new QComboBox),
      FRows(new QSlider(Qt::Horizontal)),
      FColumns(new QSlider(Qt::Horizontal)),
      FGallery(new TThumbnailList),
      FInformation(new QLabel) {
  QLabel* const footer =
      NewLabel(N_("Drag the mouse up-down or use the keyboard arrow keys to navigate through the "
                  "images.\r\nDouble-click on the image to zoom in, click or double-click again to "
                  "zoom out."));
  footer->setWordWrap(true);
  FInformation->setObjectName(u"information"_s);
  // The size is fixed. If it depended on the length of the file name, the thumbnails would move.
  FInformation->setFixedSize(fontMetrics().averageCharWidth() * 14 + kNameWidth,
                             fontMetrics().lineSpacing() * 5);
  FGallery->OnSelect = [this] { ShowInformation(); };
  auto* const below = new QHBoxLayout;
  below->addWidget(footer, 1);
  below->addWidget(FInformation);
  auto* const grid = new QGridLayout;
  grid->addLayout(NewChoices(), 0, 0, 2, 1);
  grid->addWidget(FGallery, 0, 1);
  grid->addLayout(below, 1, 1);
  grid->setColumnStretch(1, 1);
  Content().addLayout(grid);
  resize(983, 576);

  FFolderTree->setCurrentIndex(FFolders->index(folder));
  FGallery->setFocus();
}

void TfrmImageGallery::SetUpFolderTree() {
  FFolders->setFilter(QDir::AllDirs | QDir::NoDotAndDotDot);
  FFolders->setRootPath(u"/"_s);
  FFolderTree->setModel(FFolders);
  FFolderTree->setHeaderHidden(true);
  FFolderTree->setIndentation(12);
  for (int column = 1; column < FFolders->columnCount(); ++column) FFolderTree->hideColumn(column);
  connect(FFolderTree->selectionModel(), &QItemSelectionModel::currentChanged, this,
          &TfrmImageGallery::LoadThumbnails);
  // The neighbouring folders are listed later, which could scroll the selected folder out of view,
  // so the tree scrolls back to it. This does not happen while the tree has the focus, which it
  // also gets when the user turns the mouse wheel over it.
  FFolderTree->setFocusPolicy(Qt::WheelFocus);
  const auto keepInView = [this] {
    if (!FFolderTree->hasFocus()) FFolderTree->scrollTo(FFolderTree->currentIndex());
  };
  connect(FFolders, &QFileSystemModel::directoryLoaded, this, keepInView, Qt::QueuedConnection);
  connect(FFolders, &QFileSystemModel::layoutChanged, this, keepInView, Qt::QueuedConnection);
}

void TfrmImageGallery::ListPictureTypes() {
  const QSignalBlocker quiet(FPictureType);
  const int chosen = std::max(FPictureType->currentIndex(), 0);
  FPictureType->clear();
  const QStringList filter = Tr(rsPictureDialogFilter).split(u'|');
  for (int part = 0; part + 1 < filter.size(); part += 2)
    FPictureType->addItem(filter[part], filter[part + 1].split(u';'));
  FPictureType->setCurrentIndex(chosen);
}

QLayout* TfrmImageGallery::NewChoices() {
  SetUpFolderTree();
  KeepTranslated(*FPictureType, "items", [this] { ListPictureTypes(); });
  FPictureType->setMaxVisibleItems(20);
  FPictureType->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
  connect(FPictureType, &QComboBox::currentIndexChanged, this, &TfrmImageGallery::LoadThumbnails);

  for (const auto& [bar, other] : {std::pair(FRows, FColumns), {FColumns, FRows}}) {
    bar->setRange(0, 10);
    bar->setPageStep(1);
    connect(bar, &QSlider::valueChanged, this, [this, bar = bar, other = other](int value) {
      bar->setToolTip(QString::asprintf(gettext("Pos: %d"), value));
      if (value > 0) other->setValue(0);
      FGallery->SetGrid(FRows->value(), FColumns->value());
    });
  }
  FColumns->setValue(4);

  auto* const choices = new QFormLayout;
  choices->addRow(NewLabel(N_("Folder")));
  choices->addRow(FFolderTree);
  choices->addRow(NewLabel(N_("Picture type")), FPictureType);
  choices->addRow(NewLabel(N_("Rows")), FRows);
  choices->addRow(NewLabel(N_("Columns")), FColumns);
  return choices;
}

// Reads the folder again, because the dialog is not destroyed after use, and the folder may have
// changed in the meantime.
void TfrmImageGallery::showEvent(QShowEvent* event) {
  TzelOKCancelForm::showEvent(event);
  if (!event->spontaneous()) LoadThumbnails();
}

void TfrmImageGallery::LoadThumbnails() {
  if (!isVisible()) return;
  FPictureType->setToolTip(FPictureType->currentText());
  FInformation->clear();
  FGallery->Load(FFolders->filePath(FFolderTree->currentIndex()),
                 FPictureType->currentData().toStringList());
}

void TfrmImageGallery::ShowInformation() {
  if (SelectedFile().isEmpty()) return;
  const QFileInfo file(SelectedFile());
  const QSize size = PictureSize(file.filePath());
  const QDateTime date = file.exists() ? file.lastModified() : QDateTime::currentDateTime();
  const QString day =
      date.toString(u"dd/MM/yyyy").replace(u'/', TFormatSettings::FromLocale().DateSeparator);
  const std::pair<const char*, QString> rows[] = {
      {N_("Name"), fontMetrics().elidedText(file.fileName(), Qt::ElideMiddle, kNameWidth)},
      {N_("Resolution"), u"%1 x %2"_s.arg(size.width()).arg(size.height())},
      {N_("File date"), day},
      {N_("File size"), FileSizeText(file.size())}};
  QString table = u"<table>"_s;
  for (const auto& [caption, value] : rows)
    table +=
        u"<tr><td>%1&nbsp;&nbsp;</td><td>%2</td></tr>"_s.arg(Tr(caption), value.toHtmlEscaped());
  FInformation->setText(table + u"</table>"_s);
}

}  // namespace orv
