// Tests the window that shows the active document in the printers' language.
#include <QClipboard>
#include <QDockWidget>
#include <QPlainTextEdit>
#include <QScrollBar>
#include <QShortcut>

#include "drawing/surface/surface.h"
#include "plugins/output/testing/native_fixture.h"

namespace orv::testing {
namespace {

class ViewerTest : public NativePrintingTest {
 protected:
  ViewerTest() : NativePrintingTest({"QuillanCommKernel", "QuillanEditor"}) {
    Label().SetSurface(&FSurface);  // without a surface, changes of objects are not reported
    FWindow.show();
  }
  ~ViewerTest() override {
    if (Documents().Count() > 0) Documents().Items().front()->ObjectsDB().SetSurface(nullptr);
  }

  bool ShowsBoxes(int count) {
    return Eventually([&] { return FText.toPlainText().count("\nG") == count; });
  }
  static void LetItIdle() { QTest::qWait(300); }

  TZWDeSurface FSurface{nullptr};
  QDockWidget& FWindow = *Host->findChild<QDockWidget*>("frmQuillanEditor");
  QPlainTextEdit& FText = *FWindow.findChild<QPlainTextEdit*>();
};

TEST_F(ViewerTest, ABurstOfChangesIsTranslatedOnceAndOnlyWhileItIsShown) {
  AddBox(Label(), {1, 1, 2, 2});
  ASSERT_TRUE(ShowsBoxes(1));
  int translations = 0;
  QObject::connect(&FText, &QPlainTextEdit::textChanged, &FSurface, [&] { ++translations; });
  for (int i = 0; i < 99; ++i) AddBox(Label(), {i / 2.0, 5, 2, 2});
  ASSERT_TRUE(ShowsBoxes(100));
  EXPECT_EQ(translations, 1);

  FText.verticalScrollBar()->setValue(30);
  FWindow.hide();
  AddBox(Label(), {1, 9, 2, 2});
  LetItIdle();
  EXPECT_EQ(translations, 1);
  FWindow.show();
  EXPECT_TRUE(ShowsBoxes(101));
  EXPECT_EQ(FText.verticalScrollBar()->value(), 30);
}

TEST_F(ViewerTest, ItStandsStillWhileTheUserWorksInIt) {
  AddBox(Label(), {1, 1, 2, 2});
  ASSERT_TRUE(ShowsBoxes(1));
  Host->activateWindow();
  FText.setFocus();
  ASSERT_TRUE(Eventually([&] { return FText.hasFocus(); }));
  AddBox(Label(), {5, 1, 2, 2});
  LetItIdle();
  EXPECT_TRUE(ShowsBoxes(1));
  FText.clearFocus();
  AddBox(Label(), {9, 1, 2, 2});
  EXPECT_TRUE(ShowsBoxes(3));
}

TEST_F(ViewerTest, ItsEditingKeysDoNotReachTheWindowsCommands) {
  AddBox(Label(), {1, 1, 2, 2});
  ASSERT_TRUE(ShowsBoxes(1));
  Host->activateWindow();
  FText.setFocus();
  ASSERT_TRUE(Eventually([&] { return FText.hasFocus(); }));
  for (const char* const keys : {"Ctrl+A", "Ctrl+C", "Ctrl+X", "Ctrl+V", "Del"}) {
    const QShortcut command(QKeySequence(keys), Host.get(), [keys] { ADD_FAILURE() << keys; });
    QTest::keySequence(&FText, command.key());
  }
  EXPECT_EQ(QGuiApplication::clipboard()->text(), FText.toPlainText());
}

TEST_F(ViewerTest, ItFollowsTheActiveDocumentAndKeepsNoneOpen) {
  AddBox(Label(), {1, 1, 2, 2});
  ASSERT_TRUE(ShowsBoxes(1));
  TzelDocument& withoutDevice = Documents().NewDocument();
  Documents().Register(withoutDevice, FHostMessages);
  LetItIdle();
  EXPECT_EQ(FText.toPlainText(), "");
  EXPECT_EQ(FDocument->RegisteredCount(), 1);

  Documents().Unregister(withoutDevice, FHostMessages);
  EXPECT_EQ(Documents().Count(), 1);
  Documents().SetActiveDocument(FDocument);
  EXPECT_TRUE(ShowsBoxes(1));
  Label().SetSurface(nullptr);
  EXPECT_TRUE(Documents().CloseQuery(*FDocument));
  EXPECT_EQ(FText.toPlainText(), "");
}

}  // namespace
}  // namespace orv::testing
