#include "packages/framework/ribbon/page.h"

#include <QEvent>
#include <QPainter>

namespace orv {
namespace {

constexpr int kMargin = 4;
constexpr int kGap = 2 * kMargin + 1;  // with the line between two groups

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
  for (TzelToolBar* const toolBar : std::vector(toolBars.rbegin(), toolBars.rend())) {
    const int saved = toolBar->Width(false) - toolBar->Width(true);
    toolBar->SetFolded(lacking > 0 && saved > 0);
    if (toolBar->IsFolded()) lacking -= saved;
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
  // A group asks for a layout when it is shown or hidden, or its captions change.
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
