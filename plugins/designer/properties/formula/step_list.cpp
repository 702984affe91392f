#include "plugins/designer/properties/formula/step_list.h"

#include <QPainter>
#include <QStyledItemDelegate>

#include "common/text/translate.h"
#include "model/document/formulas/construction.h"

namespace orv {
namespace {

constexpr int kResultRole = Qt::UserRole;

// Draws a step of the formula, with its result on an orange background below the operation's name.
class TStepDelegate : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex&) const override {
    return {0, option.fontMetrics.height() * 2 + 10};
  }

  void paint(QPainter* painter, const QStyleOptionViewItem& option,
             const QModelIndex& index) const override {
    QStyledItemDelegate::paint(painter, option, index);
    const QFontMetrics& metrics = option.fontMetrics;
    const QRect room = option.rect.adjusted(24, metrics.height() + 5, -4, -4);
    const QString result = metrics.elidedText(index.data(kResultRole).toString().simplified(),
                                              Qt::ElideRight, room.width() - 8);
    if (result.isEmpty()) return;
    const QRect label(room.topLeft(), QSize(metrics.horizontalAdvance(result) + 8, room.height()));
    painter->save();
    painter->setRenderHint(QPainter::Antialiasing);
    painter->setPen(Qt::NoPen);
    painter->setBrush(QColor(255, 140, 0));
    painter->drawRoundedRect(label, 3, 3);
    painter->setPen(Qt::black);
    painter->drawText(label, Qt::AlignCenter, result);
    painter->restore();
  }
};

}  // namespace

TStepList::TStepList() {
  setObjectName("pllFormulas");
  setItemDelegate(new TStepDelegate(this));
}

void TStepList::Fill(const TzelFormulaConstruction& steps, int selected) {
  const QSignalBlocker quiet(this);
  clear();
  for (const TzelFormulaConstructionItem& step : steps.All()) {
    auto* const item = new QListWidgetItem(Tr(qUtf8Printable(step.Operation()->GetName())), this);
    item->setCheckState(step.Active() ? Qt::Checked : Qt::Unchecked);
    item->setTextAlignment(Qt::AlignLeft | Qt::AlignTop);
  }
  setCurrentRow(std::min(selected, count() - 1));
}

void TStepList::ShowResults(const TzelFormulaConstruction& steps) {
  const QSignalBlocker quiet(this);
  for (int i = 0; i < count(); ++i) item(i)->setData(kResultRole, steps.GetItem(i).GetAsString());
}

}  // namespace orv
