#include "plugins/designer/welcome/recent_files.h"

#include <QFileInfo>
#include <QMenu>
#include <QMouseEvent>
#include <QPainter>
#include <QStyledItemDelegate>
#include <QToolTip>

#include "common/text/translate.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/look/icons.h"

namespace orv {
namespace {

enum TRole { kFileName = Qt::UserRole, kDescription, kIsPinned, kIsLastPinned };

constexpr int kPadding = 6;
constexpr int kIconSide = 24;

QRect PinArea(const QRect& row) {
  return row.adjusted(row.width() - row.height(), 0, 0, 0);
}

QString FileOf(const QListWidgetItem& item) {
  return item.data(kFileName).toString();
}

class TFileDelegate : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex&) const override {
    return {100, 2 * (option.fontMetrics.height() + kPadding)};
  }

  void paint(QPainter* painter, const QStyleOptionViewItem& option,
             const QModelIndex& index) const override {
    const QRect row = option.rect;
    const bool isHot = option.state & (QStyle::State_MouseOver | QStyle::State_HasFocus);
    QColor hot = option.palette.color(QPalette::Highlight);
    hot.setAlpha(35);
    if (isHot) painter->fillRect(row, hot);
    Icon("label-document")
        .paint(painter, row.left() + kPadding, row.center().y() - kIconSide / 2, kIconSide,
               kIconSide);

    const QRect texts = row.adjusted(kIconSide + 3 * kPadding, kPadding, -row.height(), -kPadding);
    const auto draw = [&](int role, QPalette::ColorRole color, Qt::Alignment place) {
      painter->setPen(option.palette.color(color));
      const QString text = index.data(role).toString();
      painter->drawText(texts, static_cast<int>(place),
                        option.fontMetrics.elidedText(text, Qt::ElideMiddle, texts.width()));
    };
    draw(Qt::DisplayRole, QPalette::Text, Qt::AlignTop);
    draw(kDescription, QPalette::PlaceholderText, Qt::AlignBottom);

    QRect pin(0, 0, 16, 16);
    pin.moveCenter(PinArea(row).center());
    if (index.data(kIsPinned).toBool()) {
      Icon("label-pinned").paint(painter, pin);
    } else if (isHot) {
      Icon("label-pin").paint(painter, pin);
    }
    if (!index.data(kIsLastPinned).toBool()) return;
    painter->setPen(QPen(option.palette.mid(), 1, Qt::DashLine));
    painter->drawLine(row.bottomLeft(), row.bottomRight());
  }
};

}  // namespace

TRecentFiles::TRecentFiles(QWidget* parent) : QListWidget(parent) {
  setObjectName("plRecentFiles");
  setFrameShape(NoFrame);
  setMinimumWidth(200);
  setMouseTracking(true);
  viewport()->setAttribute(Qt::WA_Hover);
  setSelectionMode(NoSelection);
  setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
  setItemDelegate(new TFileDelegate(this));
  connect(this, &QListWidget::currentItemChanged, this, [this](const QListWidgetItem* item) {
    if (item) emit FilePointedAt(FileOf(*item));
  });
  connect(this, &QListWidget::itemPressed, this,
          [this](const QListWidgetItem* item) { FPressedFile = FileOf(*item); });
}

void TRecentFiles::Fill(const TzelMRUFiles& files) {
  const QSignalBlocker quiet(this);
  clear();
  for (const TzelMRUFile& file : files.Items()) {
    auto* const item = new QListWidgetItem(file.DisplayName(), this);
    item->setData(kFileName, file.Filename);
    // Without a description, the item shows the folder, which distinguishes files with the same
    // name.
    item->setData(kDescription, file.FileDesc.isEmpty() ? QFileInfo(file.Filename).path()
                                                        : file.FileDesc.simplified());
    item->setData(kIsPinned, file.Keep);
    item->setData(kIsLastPinned, count() == files.GetKeepCount());
    item->setToolTip(PlainToolTip((file.Filename + u'\n' + file.FileDesc).trimmed()));
  }
}

bool TRecentFiles::IsOnPin(const QListWidgetItem& item, QPoint position) const {
  return PinArea(visualItemRect(&item)).contains(position);
}

void TRecentFiles::TogglePin(const QListWidgetItem& item) {
  emit PinRequested(FileOf(item), !item.data(kIsPinned).toBool());
}

void TRecentFiles::mouseMoveEvent(QMouseEvent* event) {
  if (QListWidgetItem* const item = itemAt(event->pos())) setCurrentItem(item);
}

void TRecentFiles::mouseReleaseEvent(QMouseEvent* event) {
  QListWidget::mouseReleaseEvent(event);
  // After the first click, the list may have changed. The second click of a double click is ignored
  // if there is another file at this position now.
  const QString pressed = std::exchange(FPressedFile, {});
  const QListWidgetItem* const item = itemAt(event->pos());
  if (event->button() != Qt::LeftButton || !item || FileOf(*item) != pressed) return;
  IsOnPin(*item, event->pos()) ? TogglePin(*item) : emit OpenRequested(pressed);
}

void TRecentFiles::keyPressEvent(QKeyEvent* event) {
  const QListWidgetItem* const item = currentItem();
  if (item && event->key() == Qt::Key_Space) return TogglePin(*item);
  if (item && (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter))
    return emit OpenRequested(FileOf(*item));
  QListWidget::keyPressEvent(event);
}

void TRecentFiles::contextMenuEvent(QContextMenuEvent* event) {
  const QListWidgetItem* const item =
      event->reason() == QContextMenuEvent::Mouse ? itemAt(event->pos()) : currentItem();
  if (!item) return;
  const QString file = FileOf(*item);
  QMenu menu(this);
  menu.addAction(Icon("document-print"), Tr("Open and print"), this,
                 [this, file] { emit PrintRequested(file); });
  menu.addAction(Icon("document-open"), Tr("Open"), this,
                 [this, file] { emit OpenRequested(file); });
  menu.exec(event->globalPos());
}

bool TRecentFiles::viewportEvent(QEvent* event) {
  if (event->type() != QEvent::ToolTip) return QListWidget::viewportEvent(event);
  const auto& help = static_cast<QHelpEvent&>(*event);
  const QListWidgetItem* const item = itemAt(help.pos());
  if (!item || !IsOnPin(*item, help.pos())) return QListWidget::viewportEvent(event);
  QToolTip::showText(help.globalPos(),
                     item->data(kIsPinned).toBool() ? Tr("Unpin this item from the list")
                                                    : Tr("Pin this item to the list"),
                     this, PinArea(visualItemRect(item)));
  return true;
}

void TRecentFiles::paintEvent(QPaintEvent* event) {
  QListWidget::paintEvent(event);
  if (count() > 0) return;
  QPainter painter(viewport());
  painter.setPen(palette().color(QPalette::PlaceholderText));
  painter.drawText(viewport()->rect().adjusted(4, kPadding, 0, 0), Qt::TextWordWrap,
                   Tr("The labels that you open or save will be listed here."));
}

}  // namespace orv
