#include "host/files/file_dialog.h"

#include <QGridLayout>
#include <QGroupBox>
#include <QHeaderView>
#include <QLabel>
#include <QLineEdit>
#include <QSplitter>
#include <QThreadPool>
#include <QTreeView>
#include <QtConcurrentRun>

#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "common/ui/dialog_filter.h"
#include "common/ui/file_dialog.h"
#include "container/engine/label/label_file.h"
#include "drawing/pictures/formats/image_file.h"
#include "packages/framework/interfaces/filter_interfaces.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr int kPreviewSize = 200;
// The column "Type" is hidden, because it shows "unknown" for every label unless our MIME type is
// installed.
constexpr int kTypeColumn = 2;

// Returns a label's preview picture. It is null for other files, and for labels without a picture.
QImage PreviewOf(const QString& fileName) {
  QImage picture;
  if (!fileName.endsWith(u".zel"_s, Qt::CaseInsensitive) || !QFileInfo(fileName).isFile())
    return picture;
  try {
    const auto file = TzelSFS::OpenReadZelFile(HostPath(fileName));
    const auto bytes = file ? TzelSFS::GetPreviewPicture(*file) : std::nullopt;
    if (bytes) picture = ReadImageFile(QByteArray::fromStdString(*bytes))->Image;
  } catch (const std::exception&) {
    // The user will see the error when opening the file.
  }
  return picture;
}

}  // namespace

TFilterDialog::TFilterDialog(QWidget* parent, const QString& title, const TFileFilters& filters)
    : QFileDialog(parent, title),
      FFilters(filters.Translated()),
      FOptions(new QGroupBox(Tr("Options"))) {
  setOption(DontUseNativeDialog);
  setNameFilters(TzelUtils::DialogNameFilters(filters.Joined()));
  FOptions->setLayout(new QVBoxLayout);
  auto* const grid = static_cast<QGridLayout*>(layout());
  grid->addWidget(FOptions, grid->rowCount(), 0, 1, -1);
  connect(this, &QFileDialog::filterSelected, this, [this] { FilterChosen(); });
  PrepareFileDialog(*this);
  if (const auto* const details = findChild<QTreeView*>())
    details->header()->hideSection(kTypeColumn);
  resize(900, 540);
}

void TFilterDialog::GoTo(const QString& place) {
  const auto findFolder = [place] {
    const QFileInfo info(place);
    const QString folder = info.isDir() ? place : info.path();
    return info.isAbsolute() && QFileInfo(folder).isDir() ? folder : QString();
  };
  try {
    const QString folder = AwaitWorker(kReadingFile, findFolder).get();
    if (!folder.isEmpty()) setDirectory(folder);
  } catch (const ECancelled&) {
  }
}

const TFileFilter& TFilterDialog::ChosenFilter() const {
  return FFilters.at(std::max<qsizetype>(0, nameFilters().indexOf(selectedNameFilter())));
}

void TFilterDialog::StartWith(const QString& extension) {
  const auto found = std::ranges::find(FFilters, extension, &TFileFilter::Extension);
  if (found != FFilters.end()) selectNameFilter(nameFilters().value(found - FFilters.begin()));
  FilterChosen();
}

QWidget* TFilterDialog::NewOptionsPage() {
  auto* const page = new QWidget;
  FOptions->layout()->addWidget(page);
  return page;
}

void TFilterDialog::ShowOptions(QWidget* page) {
  for (auto* const other : FOptions->findChildren<QWidget*>(Qt::FindDirectChildrenOnly))
    other->setVisible(other == page);
  FOptions->setVisible(page != nullptr);
}

TzelOpenDlg::TzelOpenDlg(QWidget* parent, const TFileFilters& filters, const QString& extension)
    : TFilterDialog(parent, Tr("Open"), filters), FPreview(new QLabel) {
  setFileMode(ExistingFiles);
  FPreview->setAlignment(Qt::AlignCenter);
  FPreview->setFrameShape(QFrame::StyledPanel);
  FPreview->setFixedWidth(kPreviewSize + 12);
  if (auto* const beside = findChild<QSplitter*>()) beside->addWidget(FPreview);
  connect(this, &QFileDialog::currentChanged, this, [this](const QString& fileName) {
    FPreview->setText(Tr(kReadingFile.Text));
    FReading.setFuture(QtConcurrent::run(&WaitingThreads(), PreviewOf, fileName));
  });
  connect(&FReading, &QFutureWatcherBase::finished, this, &TzelOpenDlg::ShowPreview);
  StartWith(extension);
}

void TzelOpenDlg::FilterChosen() {
  delete std::exchange(FPage, NewOptionsPage());
  if (auto* const filter = qobject_cast<IZelImportFilterPlugin*>(ChosenFilter().Plugin))
    filter->CustomizeOpenDialog(*FPage);
  ShowOptions(FPage->children().isEmpty() ? nullptr : FPage);
}

void TzelOpenDlg::ShowPreview() {
  QImage picture = FReading.result();
  if (picture.isNull()) return FPreview->clear();
  picture = picture.scaled(QSize(kPreviewSize, kPreviewSize) * devicePixelRatio(),
                           Qt::KeepAspectRatio, Qt::SmoothTransformation);
  picture.setDevicePixelRatio(devicePixelRatio());
  FPreview->setPixmap(QPixmap::fromImage(picture));
}

TzelSaveDlg::TzelSaveDlg(QWidget* parent, const TFileFilters& filters)
    : TFilterDialog(parent, Tr("Save as"), filters) {
  setAcceptMode(AcceptSave);
  StartWith({});
}

IZelExportFilterPlugin* TzelSaveDlg::ExportPlugin() const {
  return qobject_cast<IZelExportFilterPlugin*>(ChosenFilter().Plugin);
}

void TzelSaveDlg::FilterChosen() {
  setDefaultSuffix(ChosenFilter().Extension());
  IZelExportFilterPlugin* const plugin = ExportPlugin();
  if (plugin && plugin->HasOptions() && !FPages.contains(plugin)) {
    QWidget* const page = NewOptionsPage();
    bool noOptions = false;
    plugin->CreateOptionsTab(*page, noOptions);
    FPages[plugin] = noOptions ? nullptr : page;
  }
  ShowOptions(FPages[plugin]);
}

void TzelSaveDlg::accept() {
  // Qt adds the default extension only to names without a dot, so a name such as "Price 2.5" would
  // not get it.
  auto* const name = findChild<QLineEdit*>(u"fileNameEdit"_s);
  const QString extension = ChosenFilter().Extension();
  const bool isFolder = QFileInfo(directory(), name->text()).isDir();
  if (!isFolder && !name->text().endsWith(extension, Qt::CaseInsensitive))
    name->setText(name->text() + extension);
  TFilterDialog::accept();
}

void TzelSaveDlg::done(int result) {
  if (IZelExportFilterPlugin* const plugin = ExportPlugin()) plugin->OnCloseDialog(FPages[plugin]);
  TFilterDialog::done(result);
}

}  // namespace orv
