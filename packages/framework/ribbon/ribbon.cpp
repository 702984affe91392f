#include "packages/framework/ribbon/ribbon.h"

#include <QBoxLayout>
#include <QMenu>
#include <QStackedWidget>
#include <QTabBar>
#include <QToolBar>
#include <QToolButton>

#include "packages/framework/controls/command.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

QToolBar* SmallToolBar() {
  auto* const toolBar = new QToolBar;
  toolBar->setIconSize({16, 16});
  toolBar->layout()->setContentsMargins({});
  return toolBar;
}

QToolButton* MenuButton(QMenu* menu) {
  auto* const button = new QToolButton;
  button->setAutoRaise(true);
  button->setFocusPolicy(Qt::NoFocus);
  button->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  button->setIcon(Icon("application-menu"));
  SetText(*button, N_("&File"));
  button->setPopupMode(QToolButton::InstantPopup);
  button->setMenu(menu);
  return button;
}

}  // namespace

TzelRibbonBar::TzelRibbonBar(QWidget* parent)
    : QWidget(parent),
      FApplicationMenu(new QMenu(this)),
      FQuickAccess(SmallToolBar()),
      FCorner(SmallToolBar()),
      FTabs(new QTabBar),
      FPages(new QStackedWidget),
      FCollapse(MakeAction(*this, {"actCollapseRibbon", N_("Collapse or expand the ribbon"), "",
                                   "arrow-up", "Ctrl+F1", [this] { SetExpanded(!FExpanded); }})) {
  FTabs->setExpanding(false);
  FTabs->setDrawBase(false);
  FTabs->setFocusPolicy(Qt::NoFocus);
  FTabs->setSelectionBehaviorOnRemove(QTabBar::SelectRightTab);
  FPages->setFrameShape(QFrame::StyledPanel);
  FPages->setBackgroundRole(QPalette::Button);
  FPages->setAutoFillBackground(true);
  FCorner->addAction(FCollapse);

  auto* const top = new QHBoxLayout;
  top->setContentsMargins(2, 2, 2, 0);
  top->setSpacing(6);
  top->addWidget(MenuButton(FApplicationMenu));
  top->addWidget(FQuickAccess);
  top->addWidget(FTabs, 0, Qt::AlignBottom);
  top->addStretch();
  top->addWidget(FCorner);
  auto* const layout = new QVBoxLayout(this);
  layout->setContentsMargins({});
  layout->setSpacing(0);
  layout->addLayout(top);
  layout->addWidget(FPages);
  setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);

  connect(FTabs, &QTabBar::currentChanged, this, &TzelRibbonBar::ShowPage);
  connect(FTabs, &QTabBar::tabBarClicked, this, &TzelRibbonBar::OpenCollapsedPage);
  connect(FTabs, &QTabBar::tabBarDoubleClicked, FCollapse, &QAction::trigger);
  connect(FPages, &QStackedWidget::widgetRemoved, FTabs, &QTabBar::removeTab);
}

void TzelRibbonBar::AddPage(TzelPage* page) {
  FPages->addWidget(page);
  FTabs->addTab(QString());
  KeepTranslated(*page, "tab",
                 [this, page] { FTabs->setTabText(FPages->indexOf(page), Tr(page->Caption())); });
}

std::vector<TzelPage*> TzelRibbonBar::Pages() const {
  std::vector<TzelPage*> pages;
  for (int i = 0; i < FPages->count(); ++i)
    pages.push_back(static_cast<TzelPage*>(FPages->widget(i)));
  return pages;
}

TzelPage* TzelRibbonBar::ActivePage() const {
  return static_cast<TzelPage*>(FPages->currentWidget());
}

void TzelRibbonBar::SetActivePage(TzelPage* page) {
  if (const int index = FPages->indexOf(page); index >= 0) FTabs->setCurrentIndex(index);
}

void TzelRibbonBar::SetTabVisible(TzelPage* page, bool visible) {
  if (const int index = FPages->indexOf(page); index >= 0) FTabs->setTabVisible(index, visible);
  FTabs->updateGeometry();  // otherwise, the tab bar would keep its old width
}

void TzelRibbonBar::SetExpanded(bool value) {
  FExpanded = value;
  FPages->setVisible(value);
  FCollapse->setIcon(Icon(value ? "arrow-up" : "arrow-down"));
}

void TzelRibbonBar::ShowPage(int index) {
  FPages->setCurrentIndex(index);
  emit PageChanged(ActivePage());
}

// Opens a page while the ribbon is collapsed. A second click on its tab closes it again.
void TzelRibbonBar::OpenCollapsedPage(int index) {
  if (FExpanded || index < 0) return;
  FPages->setVisible(FPages->isHidden() || index != FTabs->currentIndex());
}

}  // namespace orv
