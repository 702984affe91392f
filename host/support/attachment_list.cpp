#include "host/support/attachment_list.h"

#include <QFileInfo>
#include <QHeaderView>
#include <QPushButton>
#include <QTreeWidget>

#include "common/text/translate.h"
#include "common/ui/file_dialog.h"
#include "host/controls/layouts.h"
#include "packages/framework/look/icons.h"

namespace orv {

QString FileSizeText(int64_t bytes) {
  constexpr int kKilo = 1024;
  if (bytes < kKilo) return QString::number(bytes) + u' ' + Tr("Bytes");
  const int64_t kilobytes = bytes / kKilo;
  if (kilobytes < kKilo) return QString::number(kilobytes) + u' ' + Tr("KB");
  return QLocale().toString(static_cast<double>(kilobytes) / kKilo, 'f', 2) + u' ' + Tr("MB");
}

TAttachmentList::TAttachmentList() : FList(NewList({N_("Filename"), N_("Size")})) {
  FList->header()->setStretchLastSection(false);
  FList->header()->setSectionResizeMode(0, QHeaderView::Stretch);
  QPushButton* const browse = NewButton(N_("Browse"), "document-open");
  QPushButton* const remove = NewButton(N_("Delete"), "edit-delete");
  remove->setEnabled(false);

  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->addWidget(FList);
  auto& buttons = AddLayout<QHBoxLayout>(*column);
  buttons.addWidget(browse);
  buttons.addWidget(remove);

  connect(browse, &QPushButton::clicked, this,
          [this] { Add(AskForFile(window(), Tr("Attachments"), {})); });
  connect(remove, &QPushButton::clicked, this, [this] { qDeleteAll(FList->selectedItems()); });
  connect(FList, &QTreeWidget::itemSelectionChanged, this,
          [this, remove] { remove->setEnabled(!FList->selectedItems().isEmpty()); });
}

void TAttachmentList::Add(const QString& fileName) {
  const QFileInfo file(fileName);
  if (!file.isFile()) return;
  auto* const row = new QTreeWidgetItem(FList, {file.fileName(), FileSizeText(file.size())});
  row->setData(0, Qt::UserRole, file.absoluteFilePath());
  row->setIcon(0, Icon("mail-attachment"));
  row->setCheckState(0, Qt::Checked);
  for (const int column : {0, 1}) row->setToolTip(column, PlainToolTip(file.absolutePath() + u'/'));
}

void TAttachmentList::Clear() {
  FList->clearSelection();
  FList->clear();
}

QStringList TAttachmentList::TickedFiles() const {
  QStringList files;
  for (QTreeWidgetItemIterator row(FList, QTreeWidgetItemIterator::Checked); *row; ++row)
    files += (*row)->data(0, Qt::UserRole).toString();
  return files;
}

}  // namespace orv
