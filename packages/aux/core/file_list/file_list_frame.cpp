#include "packages/aux/core/file_list/file_list_frame.h"

#include <QBoxLayout>
#include <QFile>
#include <QKeyEvent>
#include <QListWidget>
#include <QToolButton>

#include "packages/aux/core/file_list/dir_watch.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

QToolButton* NewButton(const char* name, const char* icon, const char* hint) {
  auto* const button = new QToolButton;
  button->setObjectName(name);
  button->setIcon(Icon(icon));
  button->setAutoRaise(true);
  SetHint(*button, "", hint);
  return button;
}

QLabel* NewLabel(const char* name) {
  auto* const label = new QLabel;
  label->setObjectName(name);
  label->setTextFormat(Qt::PlainText);
  label->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
  return label;
}

}  // namespace

TFrame1::TFrame1(QWidget* parent)
    : QWidget(parent),
      FFilePath(NewLabel("laFilePath")),
      FCancelJob(NewButton("btnCancelJob", "process-stop", N_("Delete current job"))),
      FListBox(new QListWidget),
      FFiles(NewLabel("laFiles")) {
  QToolButton* const remove = NewButton("btnDelete", "edit-delete", N_("Delete selected files"));
  auto* const top = new QHBoxLayout;
  top->addWidget(FFilePath, 1);
  top->addWidget(remove);
  top->addWidget(FCancelJob);
  auto* const column = new QVBoxLayout(this);
  column->addLayout(top);
  column->addWidget(FListBox);
  column->addWidget(FFiles);

  FCancelJob->hide();
  FFiles->setWordWrap(true);
  FListBox->setSelectionMode(QAbstractItemView::ExtendedSelection);
  FListBox->setUniformItemSizes(true);
  FListBox->installEventFilter(this);
  KeepTranslated(*FFiles, "text", [this] { ShowCount(); });
  connect(remove, &QToolButton::clicked, this, &TFrame1::DeleteSelectedFiles);
  connect(FCancelJob, &QToolButton::clicked, this, [this] {
    if (OnCancelCurrentJob) OnCancelCurrentJob();
  });
}

void TFrame1::SetDirWatch(TqvDirWatch* value) {
  FDirWatch = value;
  FPath = value ? value->DirectoryPath() : QString();
  FFilePath->setText(FPath);
  FFilePath->setToolTip(QStringLiteral("<qt>%1</qt>").arg(FPath.toHtmlEscaped()));
  DoFileListUpdate();
}

void TFrame1::DoFileListUpdate() {
  const QList<QListWidgetItem*> selected = FListBox->selectedItems();
  const QString kept = selected.isEmpty() ? QString() : selected.front()->text();
  const QStringList names = FDirWatch ? FDirWatch->FileList : QStringList();
  FListBox->clear();
  FListBox->addItems(names);
  FListBox->setCurrentRow(static_cast<int>(names.indexOf(kept)));
  ShowCount();
  if (OnListUpdated) OnListUpdated();
}

void TFrame1::ShowCount() {
  const int count = FListBox->count();
  FFiles->setText(Tr(count == 1 ? N_("%d file") : N_("%d files"))
                      .replace(QLatin1String("%d"), QString::number(count)));
}

void TFrame1::ShowError(const QString& message) {
  FFiles->setText(message);
}

void TFrame1::DeleteSelectedFiles() {
  for (const QListWidgetItem* const item : FListBox->selectedItems())
    QFile::remove(FPath + item->text());
  DoFileListUpdate();
}

void TFrame1::DeleteFocusedFile() {
  const QListWidgetItem* const item = FListBox->currentItem();
  if (item && QFile::remove(FPath + item->text())) delete item;
}

bool TFrame1::eventFilter(QObject* /*watched*/, QEvent* event) {
  if (event->type() != QEvent::KeyRelease) return false;
  const auto& key = *static_cast<QKeyEvent*>(event);
  if (key.key() == Qt::Key_Delete && !key.isAutoRepeat()) DeleteFocusedFile();
  return false;
}

}  // namespace orv
