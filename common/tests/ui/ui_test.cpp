#include <gmock/gmock.h>

#include <QAbstractFileIconProvider>
#include <QClipboard>
#include <QContextMenuEvent>
#include <QCoreApplication>
#include <QFileDialog>
#include <QGroupBox>
#include <QImage>
#include <QMimeData>
#include <QMimeDatabase>
#include <QPlainTextEdit>
#include <QPointer>
#include <QPushButton>
#include <QTest>

#include "base/testing/temporary_root.h"
#include "common/app_name.h"
#include "common/files/host_path.h"
#include "common/resource_texts.h"
#include "common/testing/print_qt.h"
#include "common/tests/computer/system_tree.h"
#include "common/ui/dialog_filter.h"
#include "common/ui/dock_tree.h"
#include "common/ui/enum_controls.h"
#include "common/ui/file_dialog.h"
#include "common/ui/file_icons.h"
#include "common/ui/redraw.h"

namespace orv::TzelUtils {
namespace {

using testing::ElementsAre;

TEST(EnumControls, GivesTheDirectChildrenOfAClass) {
  QGroupBox panel;
  EXPECT_TRUE(EnumControls(panel).isEmpty());
  QPushButton first(&panel);
  QGroupBox group(&panel);
  QPushButton inner(&group);
  QPushButton second(&panel);
  EXPECT_THAT(EnumControls<QAbstractButton>(panel), ElementsAre(&first, &second));
  EXPECT_EQ(EnumControls(panel).size(), 3);
}

class PaintCounter : public QWidget {
 public:
  int Paints = 0;

 private:
  void paintEvent(QPaintEvent*) override { ++Paints; }
};

TEST(Redraw, IsHeldBackAndMadeUpFor) {
  PaintCounter control;
  control.show();
  QCoreApplication::processEvents();
  const int before = control.Paints;
  DisableRedraw({&control});
  control.repaint();
  EXPECT_EQ(control.Paints, before);
  EnableRedraw({&control}, true);
  EXPECT_GT(control.Paints, before);
}

TEST(FileIcons, HaveOneIndexForAKindOfFile) {
  EXPECT_EQ(GetIconIndex(""), -1);
  EXPECT_EQ(GetIconIndex("no-such-kind"), 0);
  EXPECT_GT(GetIconIndex("txt"), 0);
  EXPECT_EQ(GetIconIndex("txt"), GetIconIndex(".TXT"));
  EXPECT_NE(GetIconIndex("txt"), GetIconIndex("png"));
}

TEST(AppName, IsOursForOurOwnWord) {
  EXPECT_EQ(GetAppCommercialName("orv", true), "Orvlabel Q4");
  EXPECT_EQ(GetAppCommercialName("other", true), "label Q4");
  EXPECT_EQ(GetAppCommercialName("other", false), "Orvlabel Q4");
}

TEST(DialogFilter, BecomesOneEntryForEachType) {
  EXPECT_THAT(DialogNameFilters("Images (*.jpg;*.png)|*.jpg;*.png|All files|*"),
              ElementsAre("Images (*.jpg *.png)", "All files (*)"));
  EXPECT_EQ(DialogNameFilters(rsPictureDialogFilter).size(), 20);
}

TEST(DockTree, ListsTheStoredForms) {
  SystemTree folder;
  folder.Write("zel.ini", "[Main\\Forms]\nFormNames=Tools;Layers;cut off\n");
  const TzelIniFile storage(folder.Path() + "/zel.ini");
  EXPECT_THAT(GetFormListFromDockTree(storage, "Main"), ElementsAre("Layers", "Tools"));
  EXPECT_TRUE(GetFormListFromDockTree(storage, "Other").isEmpty());
}

TEST(FileDialog, DoesNotReadTheListedFiles) {
  const base::testing::TemporaryFolder folder;
  const QFileInfo file(FromHostPath(folder / "picture.zel"));
  QImage(1, 1, QImage::Format_Mono).save(file.filePath(), "PNG");
  const QString byContent = QMimeDatabase().mimeTypeForFile(file).comment();
  ASSERT_TRUE(byContent.contains("PNG"));

  QFileDialog dialog;
  PrepareFileDialog(dialog);
  EXPECT_NE(dialog.iconProvider()->type(file), byContent);
  EXPECT_FALSE(dialog.iconProvider()->icon(file).isNull());
}

TEST(TextFieldFixes, ClicksArriveAfterATextWasDraggedOutOfItsField) {
  QWidget window;
  window.setGeometry(100, 100, 300, 300);  // away from the cursor of the offscreen platform
  QPlainTextEdit field("some text", &window);
  field.resize(300, 100);
  field.selectAll();
  QPushButton button(&window);
  button.move(0, 200);
  int clicks = 0;
  QObject::connect(&button, &QPushButton::clicked, [&] { ++clicks; });
  window.show();
  QWindow* const handle = window.windowHandle();
  QTest::mousePress(handle, Qt::LeftButton, {}, {20, 12});
  QTest::mouseMove(handle, {20, 150});
  QTest::mouseRelease(handle, Qt::LeftButton, {}, {20, 150});

  constexpr int kLongerThanTheTimerOfTheField = 250;
  QTest::qWait(kLongerThanTheTimerOfTheField);
  QTest::mousePress(handle, Qt::LeftButton, {}, {5, 205});
  QTest::qWait(kLongerThanTheTimerOfTheField);
  QTest::mouseRelease(handle, Qt::LeftButton, {}, {5, 205});
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(field.textCursor().selectedText(), "some text");
}

TEST(TextFieldFixes, AnEmptyClipboardCanBePasted) {
  QPlainTextEdit field("text");
  field.show();
  field.activateWindow();
  ASSERT_TRUE(QTest::qWaitFor([&] { return field.hasFocus(); }));
  QClipboard& clipboard = *QGuiApplication::clipboard();
  const auto openMenu = [&] {
    QContextMenuEvent event(QContextMenuEvent::Keyboard, {}, {});
    QCoreApplication::sendEvent(field.viewport(), &event);
    return QPointer(QApplication::activePopupWidget());
  };
  clipboard.setText("a ");
  const QPointer menu = openMenu();
  ASSERT_TRUE(menu);
  clipboard.setMimeData(new QMimeData);
  QTest::keyClick(menu, Qt::Key_P);
  menu->close();
  QTest::keyClick(&field, Qt::Key_V, Qt::ControlModifier);
  EXPECT_EQ(field.toPlainText(), "text");

  clipboard.setText("a ");
  QTest::keyClick(&field, Qt::Key_V, Qt::ControlModifier);
  QTest::keyClick(openMenu(), Qt::Key_P);
  EXPECT_EQ(field.toPlainText(), "a a text");
}

}  // namespace
}  // namespace orv::TzelUtils
