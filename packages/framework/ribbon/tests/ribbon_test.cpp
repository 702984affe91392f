#include "packages/framework/ribbon/ribbon.h"

#include <gtest/gtest.h>

#include <QTabBar>
#include <QTest>
#include <QToolButton>

#include "packages/framework/controls/command.h"
#include "packages/framework/look/app_style.h"

namespace orv {
namespace {

class Ribbon : public ::testing::Test {
 protected:
  Ribbon() {
    ApplyAppStyle(TzelAppStyle::Silver);
    for (const char* const caption : {"One", "Two", "Three"})
      FRibbon.AddPage(new TzelPage(caption));
    FAction = MakeAction(FRibbon, {"a", "Open", "", "document-open", "", [this] { ++FRuns; }});
    for (TzelToolBar*& group : FGroups) {
      group = &FRibbon.Pages()[0]->AddToolBar("Group");
      for (int i = 0; i < 5; ++i) FButton = &group->AddLargeButton(*FAction);
    }
    FRibbon.show();
  }

  void Resize(int width) {
    FRibbon.resize(width, FRibbon.sizeHint().height());
    QApplication::processEvents();
  }

  TzelRibbonBar FRibbon;
  QAction* FAction;
  TzelToolBar* FGroups[3];
  QToolButton* FButton;
  int FRuns = 0;
};

TEST_F(Ribbon, GroupsFoldFromTheRightAndStayUsable) {
  const int whole = FRibbon.Pages()[0]->sizeHint().width();
  Resize(whole - 50);
  EXPECT_FALSE(FGroups[1]->IsFolded());
  ASSERT_TRUE(FGroups[2]->IsFolded());
  EXPECT_LE(FGroups[2]->geometry().right(), whole - 50);
  EXPECT_FALSE(FButton->isVisible());

  QTest::mouseClick(FGroups[2]->childAt(FGroups[2]->rect().center()), Qt::LeftButton);
  ASSERT_TRUE(FButton->isVisible());
  QTest::mouseClick(FButton, Qt::LeftButton);
  EXPECT_EQ(FRuns, 1);
  EXPECT_FALSE(FButton->isVisible());

  FGroups[0]->hide();
  QApplication::processEvents();
  EXPECT_FALSE(FGroups[2]->IsFolded());
  EXPECT_TRUE(FButton->isVisible());
  FAction->setVisible(false);
  EXPECT_FALSE(FButton->isVisible());
}

TEST_F(Ribbon, AGroupThatFitsBesideAFoldedWideOneStaysOpen) {
  for (int i = 0; i < 15; ++i) FGroups[1]->AddLargeButton(*FAction);
  QApplication::processEvents();
  Resize(FRibbon.Pages()[0]->sizeHint().width() - FGroups[2]->Width(false) - 20);
  EXPECT_TRUE(FGroups[1]->IsFolded());
  EXPECT_FALSE(FGroups[2]->IsFolded());
}

TEST_F(Ribbon, TheNextPageFollowsOneThatIsHiddenOrDeleted) {
  const std::vector<TzelPage*> pages = FRibbon.Pages();
  TzelPage* told = nullptr;
  QObject::connect(&FRibbon, &TzelRibbonBar::PageChanged, [&](TzelPage* page) { told = page; });
  FRibbon.SetTabVisible(pages[0], false);
  EXPECT_EQ(told, pages[1]);
  delete pages[1];
  EXPECT_EQ(FRibbon.ActivePage(), pages[2]);
  EXPECT_EQ(FRibbon.findChild<QTabBar*>()->count(), 2);
}

TEST_F(Ribbon, CollapsedItShowsAPageWhileItsTabIsChosen) {
  FRibbon.SetExpanded(false);
  QTabBar& tabs = *FRibbon.findChild<QTabBar*>();
  for (const bool isShown : {true, false}) {
    QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.tabRect(1).center());
    EXPECT_EQ(FRibbon.Pages()[1]->isVisible(), isShown);
  }
}

}  // namespace
}  // namespace orv
