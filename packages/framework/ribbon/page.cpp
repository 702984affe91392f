#include "packages/framework/ribbon/page.h"

#include <QEvent>
#include <QPainter>

namespace orv {
namespace {

constexpr int kMargin = 4;
constexpr int kGap = 2 * kMargin + 1;  // includes the line between two groups

}  // namespace

TzelPage::TzelPage(const char* caption, QWidget* parent) : QWidget(parent), FCaption(caption) {}

TzelToolBar& TzelPage::AddToolBar(const char* title) {
  auto* const toolBar = new TzelToolBar(title, this);
  toolBar->show();
  return *toolBar;
}

std::vector<TzelToolBar*> TzelPage::ShownToolBars() const {
  std::vector<TzelToolBar*> shown;
  for (TzelToolBar* const toolBar : findChildren<TzelToolBar*>(Qt::FindDirectChildrenOnly))
    if (!toolBar->isHidden()) shown.push_back(toolBar);
  return shown;
}

QSize TzelPage::sizeHint() const {
  QSize size(0, 0);
  for (const TzelToolBar* const toolBar : ShownToolBars()) {
    size.rwidth() += toolBar->Width(false) + kGap;
    size.setHeight(std::max(size.height(), toolBar->UnfoldedHeight() + kMargin));
  }
  return size;
}

void TzelPage::Arrange() {
  const std::vector<TzelToolBar*> toolBars = ShownToolBars();
  int lacking = sizeHint().width() - width();
  const auto saving = [&](size_t i) {
    return std::max(toolBars[i]->Width(false) - toolBars[i]->Width(true), 0);
  };
  size_t firstFolded = toolBars.size();
  while (lacking > 0 && firstFolded > 0) lacking -= saving(--firstFolded);
  for (size_t i = 0; i < toolBars.size(); ++i) {
    // Folding a wide group may have left enough room for a narrow one to the right of it.
    const bool fits = i < firstFolded || lacking + saving(i) <= 0;
    if (fits && i >= firstFolded) lacking += saving(i);
    toolBars[i]->SetFolded(!fits && saving(i) > 0);
  }
  int x = kMargin;
  for (TzelToolBar* const toolBar : toolBars) {
    const int width = toolBar->Width(toolBar->IsFolded());
    toolBar->setGeometry(x, kMargin / 2, width, height() - kMargin);
    x += width + kGap;
  }
  update();
}

bool TzelPage::event(QEvent* event) {
  // A group sends this event when it is shown or hidden, or when its captions change.
  if (event->type() == QEvent::LayoutRequest) updateGeometry();
  if (event->type() == QEvent::LayoutRequest || event->type() == QEvent::Resize ||
      event->type() == QEvent::Show)
    Arrange();
  return QWidget::event(event);
}

void TzelPage::paintEvent(QPaintEvent*) {
  QPainter painter(this);
  QColor line = palette().color(QPalette::PlaceholderText);
  line.setAlphaF(0.5f);
  for (const TzelToolBar* const toolBar : ShownToolBars())
    painter.fillRect(toolBar->x() + toolBar->width() + kMargin, kMargin, 1, height() - 2 * kMargin,
                     line);
}

}  // namespace orv
