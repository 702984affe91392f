#include "host/print_dialogs/record_grid/filter_header.h"

#include <QKeyEvent>
#include <QLineEdit>

#include "packages/framework/translation/texts.h"

namespace orv {

TFilterHeader::TFilterHeader(QWidget* parent) : QHeaderView(Qt::Horizontal, parent) {
  constexpr int kPauseMs = 250;
  setSectionsClickable(true);
  setSectionsMovable(true);
  setSortIndicatorShown(true);
  setSortIndicatorClearable(true);
  FPause.setSingleShot(true);
  FPause.setInterval(kPauseMs);
  connect(&FPause, &QTimer::timeout, this, &TFilterHeader::FiltersChanged);
  connect(this, &QHeaderView::sectionResized, this, &TFilterHeader::PlaceFilters);
  connect(this, &QHeaderView::sectionMoved, this, &TFilterHeader::PlaceFilters);
}

void TFilterHeader::CreateFilters(int first) {
  FPause.stop();
  qDeleteAll(std::exchange(FEdits, {}));
  for (int column = first; column < count(); ++column) {
    auto* const edit = FEdits[column] = new QLineEdit(this);
    SetText(*edit, N_("Filter"), "placeholderText");
    SetHint(*edit, N_("Filter"),
            N_("Type a part of the value, or one of = <> < <= > >= and a value to compare with"));
    edit->installEventFilter(this);
    connect(edit, &QLineEdit::textChanged, &FPause, qOverload<>(&QTimer::start));
  }
  updateGeometries();
}

QMap<int, QString> TFilterHeader::Filters() const {
  QMap<int, QString> filters;
  for (const auto [column, edit] : FEdits.asKeyValueRange()) filters[column] = edit->text();
  return filters;
}

void TFilterHeader::FlushTyping() {
  if (!FPause.isActive()) return;
  FPause.stop();
  emit FiltersChanged();
}

// Applies the filter when Enter is pressed. The key must not reach the dialog, which it would
// close.
bool TFilterHeader::eventFilter(QObject* watched, QEvent* event) {
  const int key = event->type() == QEvent::KeyPress ? static_cast<QKeyEvent*>(event)->key() : 0;
  if (key != Qt::Key_Return && key != Qt::Key_Enter)
    return QHeaderView::eventFilter(watched, event);
  FlushTyping();
  return true;
}

int TFilterHeader::FilterHeight() const {
  return FEdits.isEmpty() ? 0 : FEdits.first()->sizeHint().height();
}

QSize TFilterHeader::sizeHint() const {
  return QHeaderView::sizeHint() + QSize(0, FilterHeight());
}

void TFilterHeader::updateGeometries() {
  setViewportMargins(0, 0, 0, FilterHeight());
  QHeaderView::updateGeometries();
  PlaceFilters();
}

void TFilterHeader::PlaceFilters() {
  const int editHeight = FilterHeight();
  for (const auto [column, edit] : FEdits.asKeyValueRange()) {
    edit->setGeometry(sectionViewportPosition(column), height() - editHeight, sectionSize(column),
                      editHeight);
    edit->setVisible(column < count() && !isSectionHidden(column));
  }
}

}  // namespace orv
