#include "plugins/designer/welcome/file_preview.h"

#include <QFileInfo>
#include <QFormLayout>
#include <QLabel>
#include <QPainter>
#include <QSvgRenderer>
#include <QThreadPool>
#include <QtConcurrentRun>

#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "container/engine/label/label_file.h"
#include "drawing/pictures/formats/image_file.h"
#include "drawing/xml/xml_values.h"
#include "model/document/entries/history.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/base/section_title.h"

namespace orv {
namespace {

constexpr int kPictureHeight = 190;
constexpr int kLeastPictureHeight = 100;
constexpr int kLongestFact = 200;

struct TFact {
  const char* Caption;
  QString (TzelHistory::*Get)() const;
};

constexpr TFact kFacts[] = {{N_("Created"), &TzelHistory::GetCreated},
                            {N_("Last modified"), &TzelHistory::GetModified},
                            {N_("Version"), &TzelHistory::GetHostVersion},
                            {N_("Nb of objects"), &TzelHistory::GetNbOfObjects},
                            {N_("Database"), &TzelHistory::GetHaveDB},
                            {N_("User"), &TzelHistory::GetUser},
                            {N_("Computer"), &TzelHistory::GetComputerName},
                            {N_("Size"), &TzelHistory::GetLabelSize},
                            {N_("Comment"), &TzelHistory::GetComment}};

QLabel* AddFact(QFormLayout& form, const char* caption) {
  auto* const name = new QLabel;
  name->setForegroundRole(QPalette::PlaceholderText);
  SetText(*name, caption);
  QLabel* const value = NewWrappedLabel();
  form.addRow(name, value);
  return value;
}

}  // namespace

TFilePreview::TFilePreview(QWidget* parent) : QWidget(parent), FPictureArea(new QWidget) {
  setMinimumWidth(290);
  setMaximumWidth(800);
  FPictureArea->setMinimumHeight(kLeastPictureHeight);
  FPictureArea->setMaximumHeight(kPictureHeight);
  auto* const form = new QFormLayout;
  form->setHorizontalSpacing(16);
  FName = AddFact(*form, N_("Filename"));
  for (const TFact& fact : kFacts) FFacts.push_back(AddFact(*form, fact.Caption));
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins(16, 0, 0, 0);
  column->addWidget(NewSectionTitle(N_("Preview")));
  column->addWidget(FPictureArea, 1);
  column->addSpacing(8);
  column->addLayout(form);
  column->addStretch();
  connect(&FReading, &QFutureWatcherBase::finished, this, &TFilePreview::FinishReading);
}

void TFilePreview::ShowFile(const QString& fileName) {
  FWanted = fileName;
  if (fileName.isEmpty()) return Show({});
  if (!FPreviewRunning) StartReading();
}

void TFilePreview::StartReading() {
  FPreviewRunning = true;
  FReading.setFuture(QtConcurrent::run(&WaitingThreads(), &TFilePreview::Read, FWanted));
}

TFilePreview::TContent TFilePreview::Read(const QString& fileName) {
  TContent content;
  content.FileName = fileName;
  // Opening a pipe or a device could block for ever.
  if (!QFileInfo(fileName).isFile()) return content;
  try {
    const auto file = TzelSFS::OpenReadZelFile(fileName.toStdString());
    if (!file) return content;
    content.IsReadable = true;
    content.History = TzelSFS::GetPreviewInfos(*file).value_or("");
    const std::string picture = TzelSFS::GetPreviewPicture(*file).value_or("");
    content.Picture = ReadImageFile(QByteArray::fromStdString(picture))->Image;
  } catch (const std::exception&) {
    // If the file is damaged, the preview shows the parts that could be read.
  }
  return content;
}

void TFilePreview::FinishReading() {
  FPreviewRunning = false;
  const TContent content = FReading.result();
  if (content.FileName == FWanted) {
    Show(content);
  } else if (!FWanted.isEmpty()) {
    StartReading();
  }
  if (!content.IsReadable) emit Unreadable(content.FileName);
}

void TFilePreview::Show(const TContent& content) {
  FShowsFile = content.IsReadable;
  FPicture = content.Picture;
  FName->setText(FShowsFile ? QFileInfo(content.FileName).fileName() : QString());
  pugi::xml_document document;
  const pugi::xml_node root =
      xml::Parse(document, content.History) ? document.child("zelHistory") : pugi::xml_node();
  TzelHistory history;
  if (root) history.DoLoadFromXMLNode(root);
  for (size_t i = 0; i < FFacts.size(); ++i)
    FFacts[i]->setText(root ? (history.*kFacts[i].Get)().left(kLongestFact) : QString());
  update();
}

void TFilePreview::paintEvent(QPaintEvent*) {
  QPainter painter(this);
  painter.setRenderHint(QPainter::Antialiasing);
  const QRectF area = FPictureArea->geometry();
  painter.setPen(Qt::NoPen);
  painter.setBrush(palette().window());
  painter.drawRoundedRect(area, 6, 6);
  if (!FShowsFile) return;
  QSvgRenderer placeholder(QStringLiteral(":/designer/pictures/no_preview.svg"));
  const QSizeF size = FPicture.isNull() ? placeholder.defaultSize() : FPicture.size();
  QRectF target({}, size.scaled(area.size() - QSizeF(24, 24), Qt::KeepAspectRatio));
  target.moveCenter(area.center());
  if (FPicture.isNull()) return placeholder.render(&painter, target);
  painter.fillRect(target.translated(2, 2), QColor(0, 0, 0, 50));
  painter.drawImage(target, FPicture.scaled((target.size() * devicePixelRatioF()).toSize(),
                                            Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
}

}  // namespace orv
