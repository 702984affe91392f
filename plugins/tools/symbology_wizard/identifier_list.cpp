#include "plugins/tools/symbology_wizard/identifier_list.h"

#include <QKeyEvent>
#include <QPainter>
#include <QStyledItemDelegate>
#include <QTextDocument>

namespace orv::bcwizard {
namespace {

constexpr int kRuleRole = Qt::UserRole;
constexpr int kMargin = 3;

class TTwoLines : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override {
    const int lines = index.data(kRuleRole).toString().isEmpty() ? 1 : 2;
    return {0, lines * option.fontMetrics.height() + 2 * kMargin};
  }

  void paint(QPainter* painter, const QStyleOptionViewItem& option,
             const QModelIndex& index) const override {
    option.widget->style()->drawPrimitive(QStyle::PE_PanelItemViewItem, &option, painter,
                                          option.widget);
    const QRect box = option.rect.adjusted(kMargin, kMargin, -kMargin, -kMargin);
    const auto draw = [&](int role, Qt::Alignment place, QColor color) {
      painter->setPen(color);
      painter->drawText(
          box, place,
          option.fontMetrics.elidedText(index.data(role).toString(), Qt::ElideRight, box.width()));
    };
    const bool isSelected = option.state & QStyle::State_Selected;
    QColor color = option.palette.color(isSelected ? QPalette::HighlightedText : QPalette::Text);
    draw(Qt::DisplayRole, Qt::AlignTop, color);
    color.setAlphaF(isSelected ? 0.85F : 0.6F);
    draw(kRuleRole, Qt::AlignBottom, color);
  }
};

}  // namespace

TIdentifierList::TIdentifierList(const std::vector<TIdentifier>& rows) {
  setItemDelegate(new TTwoLines(this));
  setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
  for (const TIdentifier& row : rows) {
    auto* const entry = new QListWidgetItem(row.Title, this);
    entry->setData(kRuleRole, row.Rule);
    if (!row.Hint.isEmpty())
      entry->setToolTip(Qt::convertFromPlainText(row.Hint, Qt::WhiteSpaceNormal));
  }
  connect(this, &QListWidget::itemDoubleClicked, [this] { OnChoose(); });
}

void TIdentifierList::keyPressEvent(QKeyEvent* event) {
  const bool isReturn = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
  if (isReturn && currentItem()) return OnChoose();
  QListWidget::keyPressEvent(event);
}

}  // namespace orv::bcwizard
