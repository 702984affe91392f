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
  // Left of the tabs, and at the right end.
  QToolBar& QuickAccess() const { return *FQuickAccess; }
  QToolBar& Corner() const { return *FCorner; }

  // The ribbon owns the page. Deleting a page takes its tab away.
  void AddPage(TzelPage* page);
  std::vector<TzelPage*> Pages() const;

  // Pages of another ribbon are ignored.
  TzelPage* ActivePage() const;
  void SetActivePage(TzelPage* page);
  // When the active page goes, the next one takes its place.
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
