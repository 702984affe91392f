// The band of commands at the top of the main window: an application menu, tabs with a page each,
// and small buttons that are always at hand. Collapsed, it shows only the row of tabs, and a page
// while its tab is chosen.
#pragma once

#include <QWidget>

#include "packages/framework/ribbon/page.h"

class QMenu;
class QStackedWidget;
class QTabBar;
class QToolBar;

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelRibbonBar : public QWidget {
  Q_OBJECT

 public:
  explicit TzelRibbonBar(QWidget* parent = nullptr);

  QMenu& ApplicationMenu() const { return *FApplicationMenu; }
  // The small buttons left of the tabs.
  QToolBar& QuickAccess() const { return *FQuickAccess; }
  // The small buttons at the right end of the ribbon.
  QToolBar& Corner() const { return *FCorner; }

  // Adds a page, which the ribbon then owns. Deleting a page removes its tab.
  void AddPage(TzelPage* page);
  std::vector<TzelPage*> Pages() const;

  // The page whose tab is selected. SetActivePage ignores pages of another ribbon.
  TzelPage* ActivePage() const;
  void SetActivePage(TzelPage* page);
  // Shows or hides the page's tab. When the active page is hidden, the next one becomes active.
  void SetTabVisible(TzelPage* page, bool visible);

  bool Expanded() const { return FExpanded; }
  void SetExpanded(bool value);

 signals:
  void PageChanged(orv::TzelPage* page);

 private:
  void ShowPage(int index);
  void OpenCollapsedPage(int index);

  QMenu* FApplicationMenu;
  QToolBar* FQuickAccess;
  QToolBar* FCorner;
  QTabBar* FTabs;
  QStackedWidget* FPages;
  QAction* FCollapse;
  bool FExpanded = true;
};

}  // namespace orv
