#include "plugins/tools/image_gallery/gallery_dialog.h"

#include <QComboBox>
#include <QDateTime>
#include <QEvent>
#include <QFileSystemModel>
#include <QFormLayout>
#include <QLabel>
#include <QListView>
#include <QSlider>
#include <QTreeView>

#include "common/resource_texts.h"
#include "common/text/translate.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QLabel* NewLabel(const char* key) {
  auto* const label = new QLabel;
  SetText(*label, key);
  return label;
}

}  // namespace

TfrmImageGallery::TfrmImageGallery(const QString& folder, QWidget* parent)
    : TzelOKCancelForm("frmImageGallery", N_("Picture gallery"), parent),
      FFolders(new QFileSystemModel(this)),
      FFolderTree(new QTreeView),
      FPictureType(new QComboBox),
      FRows(new QSlider(Qt::Horizontal)),
      FColumns(new QSlider(Qt::Horizontal)),
      FGallery(new QListView),
      FZoomed(new QLabel(FGallery)),
      FInformation(new QLabel) {
  QLabel* const footer =
      NewLabel(N_("Drag the mouse up-down or use the keyboard arrow keys to navigate through the "
                  "images.\r\nDouble-click on the image to zoom in, click or double-click again to "
                  "zoom out."));
  footer->setWordWrap(true);
  FInformation->setObjectName(u"information"_s);
  auto* const below = new QHBoxLayout;
  below->addWidget(footer, 1);
  below->addWidget(FInformation);
  auto* const grid = new QGridLayout;
  grid->addLayout(NewChoices(), 0, 0, 2, 1);
  grid->addWidget(FGallery, 0, 1);
  grid->addLayout(below, 1, 1);
  grid->setColumnStretch(1, 1);
  Content().addLayout(grid);
  SetUpGallery();
  resize(983, 576);

  FFolderTree->setCurrentIndex(FFolders->index(folder));
  FGallery->setFocus();
}

QLayout* TfrmImageGallery::NewChoices() {
  FFolders->setFilter(QDir::AllDirs | QDir::NoDotAndDotDot);
  FFolders->setRootPath(u"/"_s);
  FFolderTree->setModel(FFolders);
  FFolderTree->setHeaderHidden(true);
  FFolderTree->setIndentation(12);
  for (int column = 1; column < FFolders->columnCount(); ++column) FFolderTree->hideColumn(column);
  connect(FFolderTree->selectionModel(), &QItemSelectionModel::currentChanged, this,
          &TfrmImageGallery::LoadThumbnails);
  // Its neighbours come later, and would push the chosen folder out of view.
  connect(
      FFolders, &QFileSystemModel::directoryLoaded, this,
      [this] { FFolderTree->scrollTo(FFolderTree->currentIndex()); }, Qt::QueuedConnection);

  const QStringList filter = Tr(rsPictureDialogFilter).split(u'|');
  for (int part = 0; part + 1 < filter.size(); part += 2)
    FPictureType->addItem(filter[part], filter[part + 1].split(u';'));
  FPictureType->setMaxVisibleItems(20);
  FPictureType->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
  connect(FPictureType, &QComboBox::currentIndexChanged, this, &TfrmImageGallery::LoadThumbnails);

  FColumns->setValue(4);
  for (const auto& [bar, other] : {std::pair(FRows, FColumns), {FColumns, FRows}}) {
    bar->setRange(0, 10);
    bar->setPageStep(1);
    connect(bar, &QSlider::valueChanged, this, [this, bar = bar, other = other](int value) {
      bar->setToolTip(QString::asprintf(gettext("Pos: %d"), value));
      if (value > 0) other->setValue(0);
      ArrangeThumbnails();
    });
  }

  auto* const choices = new QFormLayout;
  choices->addRow(NewLabel(N_("Folder")));
  choices->addRow(FFolderTree);
  choices->addRow(NewLabel(N_("Picture type")), FPictureType);
  choices->addRow(NewLabel(N_("Rows")), FRows);
  choices->addRow(NewLabel(N_("Columns")), FColumns);
  return choices;
}

void TfrmImageGallery::SetUpGallery() {
  FGallery->setObjectName(u"ilbGallery"_s);
  FGallery->setViewMode(QListView::IconMode);
  FGallery->setMovement(QListView::Static);
  FGallery->setResizeMode(QListView::Adjust);
  FGallery->setUniformItemSizes(true);  // else every picture would be read for its size
  FGallery->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
  FGallery->setModel(&FFiles);
  FGallery->viewport()->installEventFilter(this);
  connect(FGallery->selectionModel(), &QItemSelectionModel::currentChanged, this,
          &TfrmImageGallery::ShowInformation);
  connect(FGallery, &QListView::doubleClicked, this, &TfrmImageGallery::ZoomIn);

  FZoomed->hide();
  FZoomed->setAlignment(Qt::AlignCenter);
  FZoomed->setAutoFillBackground(true);
  FZoomed->installEventFilter(this);
}

void TfrmImageGallery::LoadThumbnails() {
  FPictureType->setToolTip(FPictureType->currentText());
  FZoomed->hide();
  FFiles.Load(FFolders->filePath(FFolderTree->currentIndex()),
              FPictureType->currentData().toStringList());
  FInformation->clear();
  FGallery->setCurrentIndex(FFiles.index(0));
}

void TfrmImageGallery::ShowInformation() {
  FZoomed->hide();
  if (!FGallery->currentIndex().isValid()) return;
  const QFileInfo file(FFiles.FileName(FGallery->currentIndex()));
  const QSize size = ReadPicture(file.filePath(), {1, 1}).UnscaledSize;
  const QDateTime date = file.exists() ? file.lastModified() : QDateTime::currentDateTime();
  const std::pair<const char*, QString> rows[] = {
      {N_("Name"), fontMetrics().elidedText(file.fileName(), Qt::ElideMiddle, 240)},
      {N_("Resolution"), u"%1 x %2"_s.arg(size.width()).arg(size.height())},
      {N_("File date"), date.toString(u"dd/MM/yyyy")},
      {N_("File size"), FileSizeText(file.size())}};
  QString table = u"<table>"_s;
  for (const auto& [caption, value] : rows)
    table +=
        u"<tr><td>%1&nbsp;&nbsp;</td><td>%2</td></tr>"_s.arg(Tr(caption), value.toHtmlEscaped());
  FInformation->setText(table + u"</table>"_s);
}

void TfrmImageGallery::ArrangeThumbnails() {
  constexpr int kMargin = 12;
  const int caption = fontMetrics().height();
  const QSize room = FGallery->viewport()->size() - QSize(4, 0);
  const int cell = FColumns->value() > 0 ? room.width() / FColumns->value()
                   : FRows->value() > 0  ? room.height() / FRows->value() - caption
                                         : 200;
  const QSize picture = QSize(cell - kMargin, cell - kMargin).expandedTo({8, 8});
  FFiles.SetThumbnailSize(picture * devicePixelRatio());
  FGallery->setIconSize(picture);
  FGallery->setGridSize(picture + QSize(kMargin, kMargin + caption));
}

void TfrmImageGallery::ZoomIn() {
  FZoomed->setGeometry(FGallery->rect());
  QImage picture =
      ReadPicture(FFiles.FileName(FGallery->currentIndex()), FZoomed->size() * devicePixelRatio())
          .Image;
  picture.setDevicePixelRatio(devicePixelRatio());
  FZoomed->setPixmap(QPixmap::fromImage(picture));
  FZoomed->setVisible(!picture.isNull());
  FZoomed->raise();
}

bool TfrmImageGallery::eventFilter(QObject* watched, QEvent* event) {
  const bool isResized = watched == FGallery->viewport() && event->type() == QEvent::Resize;
  if (isResized) ArrangeThumbnails();
  if (isResized || (watched == FZoomed && event->type() == QEvent::MouseButtonPress))
    FZoomed->hide();
  return TzelOKCancelForm::eventFilter(watched, event);
}

bool TfrmImageGallery::OnOKButtonClick() {
  if (FGallery->currentIndex().isValid())
    PictureFilename = FFiles.FileName(FGallery->currentIndex());
  return true;
}

}  // namespace orv
