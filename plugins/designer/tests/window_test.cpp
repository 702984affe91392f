// Tests the tabs, closing, drag and drop, the tool windows and the welcome page.
#include <QDockWidget>
#include <QDropEvent>
#include <QLabel>
#include <QMimeData>

#include "base/installed_folder.h"
#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "common/computer/system_folders.h"
#include "common/files/ini_file.h"
#include "packages/framework/look/app_style.h"
#include "packages/framework/look/icons.h"
#include "plugins/designer/tests/designer_fixture.h"
#include "plugins/designer/welcome/file_preview.h"
#include "plugins/designer/welcome/recent_files.h"
#include "plugins/designer/window/tool_windows.h"

namespace orv::testing {
namespace {

TEST_F(DesignerTest, TabsAndTheActiveDocumentFollowEachOther) {
  TzelDocument& first = NewLabel();
  TzelDocument& second = NewLabel();
  Documents().SetActiveDocument(&first);
  EXPECT_EQ(&Frame().Document(), &first);
  Tabs().setCurrentIndex(2);
  EXPECT_EQ(Documents().ActiveDocument(), &second);

  ASSERT_TRUE(first.SaveAs(PathOf("R&D.zel")));
  EXPECT_EQ(Tabs().tabText(1), "R&&D.zel");
  emit Tabs().tabCloseRequested(1);
  EXPECT_EQ(Documents().Count(), 1);
  EXPECT_EQ(&Frame().Document(), &second);
}

TEST_F(DesignerTest, ALabelThatCannotBeSavedStopsTheShutDown) {
  std::filesystem::create_directory(Folder / "gone");
  TzelDocument& stranded = NewLabel();
  ASSERT_TRUE(stranded.SaveAs(PathOf("gone/label.zel")));
  stranded.ObjectsDB().SetIsModified(true);
  std::filesystem::remove_all(Folder / "gone");
  base::WriteFileSafely(Folder / "gone", "no folder");
  Answers.Press("Yes");
  Answers.Press("OK");
  EXPECT_FALSE(Host->close());

  NewLabel();
  Answers.Press("Yes");
  Answers.Press("Cancel");  // the dialog that asks for a file name
  EXPECT_FALSE(Host->close());
  EXPECT_EQ(Tabs().count(), 3);

  Answers.Press("No to All");
  EXPECT_TRUE(Host->close());
  EXPECT_EQ(Answers.Cancelled, 0);
}

TEST_F(DesignerTest, CancelKeepsTheLabelsBeforeItToo) {
  for (int i = 0; i < 2; ++i) NewLabel().ObjectsDB().AddObject(TzelLayoutObject::zelRectangle);
  NewLabel();
  Answers.Press("No");
  Answers.Press("Cancel");
  EXPECT_FALSE(Host->close());
  EXPECT_EQ(Tabs().count(), 4);
  EXPECT_EQ(Answers.Cancelled, 0);
}

TEST_F(DesignerTest, ClosingATabBehindAnotherSavesItsOwnLabel) {
  TzelDocument& behind = NewLabel();
  ASSERT_TRUE(behind.SaveAs(PathOf("behind.zel")));
  behind.ObjectsDB().AddObject(TzelLayoutObject::zelRectangle);
  NewLabel();
  Answers.Press("Yes");
  emit Tabs().tabCloseRequested(1);
  EXPECT_EQ(Documents().LoadDocument(PathOf("behind.zel"))->ObjectsDB().GetObjectDBCount(), 2);
  EXPECT_FALSE(Frame().Document().IsModified());
}

TEST_F(DesignerTest, OnlyOfReadOnlyLabelsASampleAsksWhenItCloses) {
  const QString samples = TzelSystemFolders().GetZelSamplePath();
  QDir().mkpath(samples);
  for (const char* const name : {"Counter.zel", "mine.zel"}) {
    const QString file = samples + name;
    ASSERT_TRUE(QFile::copy(FromHostPath(base::InstalledFolder() / "Samples/Counter.zel"), file));
    QFile::setPermissions(file, QFile::ReadOwner);
    Documents().LoadDocument(file)->ObjectsDB().AddObject(TzelLayoutObject::zelRectangle);
    emit Tabs().tabCloseRequested(1);
    EXPECT_EQ(Answers.Cancelled, 1) << name;
    if (Tabs().count() > 1) Frame().Document().ObjectsDB().SetIsModified(false);
    emit Tabs().tabCloseRequested(1);
  }
}

TEST_F(DesignerTest, ClosingAfterAPrintWarnsOfNumbersThatWouldComeAgain) {
  const QString file = PathOf("label.zel");
  TzelDocument& document = NewLabel();
  document.ObjectsDB().AddObject(TzelLayoutObject::zelCounter);
  ASSERT_TRUE(document.SaveAs(file));
  emit Tabs().tabCloseRequested(1);
  // Other changes of a read-only label are dropped without a question.
  QFile::setPermissions(file, QFile::ReadOwner);
  TzelObjectsDB& label = Documents().LoadDocument(file)->ObjectsDB();
  label.PrepareForPrinting(-1);
  label.ComputeNextValue(-1, 1, 3, 0);
  label.AfterPrinting();
  const auto expectWarning = [this](const char* text) {
    Answers.Add([text](QDialog& question) {
      EXPECT_TRUE(std::ranges::any_of(
          question.findChildren<QLabel*>(),
          [text](const QLabel* label) { return label->text().contains(text); }));
    });
  };
  expectWarning("the old numbers again");
  emit Tabs().tabCloseRequested(1);

  NewLabel();
  expectWarning("without saving, these labels print their old numbers again:\nlabel.zel");
  EXPECT_FALSE(Host->close());
  EXPECT_EQ(Answers.Cancelled, 0);
}

TEST_F(DesignerTest, TakesDroppedLabelsAndTexts) {
  const auto drop = [&](const QString& file, const QString& text) {
    QMimeData data;
    file.isEmpty() ? data.setText(text) : data.setUrls({QUrl::fromLocalFile(file)});
    QDragEnterEvent enter({9, 9}, Qt::CopyAction, &data, {}, {});
    QDropEvent drop({9, 9}, Qt::CopyAction, &data, {}, {});
    QApplication::sendEvent(&Window(), &enter);
    if (enter.isAccepted()) QApplication::sendEvent(&Window(), &drop);
    Settle();
    return enter.isAccepted();
  };
  EXPECT_FALSE(drop({}, "on the welcome page"));
  ASSERT_TRUE(NewLabel().SaveAs(PathOf("a.zel")));
  QFile::copy(PathOf("a.zel"), PathOf("b.zel"));
  EXPECT_FALSE(drop(PathOf("b.ZEL"), {}));
  EXPECT_TRUE(drop(PathOf("b.zel"), {}));
  EXPECT_EQ(Frame().Document().DisplayName(), "b.zel");
  EXPECT_TRUE(drop({}, "Fragile"));
  EXPECT_TRUE(Action("actInsertText").isChecked());
}

TEST_F(DesignerTest, ToolWindowsComeBackUnlessTheirLayoutIsDamaged) {
  const QString file = Plugin->GetPluginUserIniFileName();
  const auto restart = [&](const std::function<void()>& between) {
    ASSERT_TRUE(Host->close());
    Create();
    between();
    StartDesigner();
    Documents().NewDocument();
  };
  Documents().NewDocument();
  Action("actInspectorForm").trigger();
  Action("actLayersForm").trigger();
  Window().ToolWindows().Inspector().setFloating(true);
  Tabs().setCurrentIndex(0);
  EXPECT_FALSE(Window().ToolWindows().Inspector().isVisible());
  restart([] {});
  EXPECT_TRUE(Window().ToolWindows().Inspector().isVisible());
  EXPECT_FALSE(Action("actLayersForm").isChecked());
  restart([&] {
    TzelIniFile ini(file);
    ini.WriteString("DesignMain", "Forms", ini.ReadString("DesignMain", "Forms").left(60));
    ini.UpdateFile();
  });
  EXPECT_TRUE(Window().ToolWindows().Layers().isVisible());
}

TEST_F(DesignerTest, AllButTheLabelFollowsADarkStyle) {
  const auto disabledIcon = [] { return Icon("label-pack").pixmap(16, QIcon::Disabled).toImage(); };
  const QImage lightIcon = disabledIcon();
  NewLabel().ObjectsDB().UserSettings().SetGridType(TZWDeGridType::zwgtNone);
  ApplyAppStyle(TzelAppStyle::Black);
  const base::ScopeGuard restore([] { ApplyAppStyle(TzelAppStyle::Silver); });
  Settle();
  EXPECT_NE(disabledIcon(), lightIcon);
  TZWDeEditor& editor = Frame().Editor();
  // Returns the darkest and the lightest pixel of the area.
  const auto range = [](QWidget& widget, const QRect& area) {
    const QImage image = widget.grab(area).toImage();
    std::vector<int> grays;
    for (int y = 0; y < image.height(); ++y)
      for (int x = 0; x < image.width(); ++x) grays.push_back(qGray(image.pixel(x, y)));
    return std::ranges::minmax(grays);
  };
  const QRect ruler(60, 3, 400, 18);
  QWidget& layers = Window().ToolWindows().Layers();
  EXPECT_LT(range(editor, {ruler.topLeft(), QSize(400, 1)}).max, 80);
  EXPECT_GT(range(editor, ruler).max, 150);
  EXPECT_LT(range(layers, {20, 200, 100, 100}).max, 80);
  EXPECT_EQ(range(editor, {editor.rect().center(), QSize(5, 5)}).min, 255);

  // If the user has chosen a colour for the rulers, their numbers stay black.
  Frame().Model().UserSettings().SetRulersColor(clWhite);
  EXPECT_LT(range(editor, ruler).min, 80);
}

TEST_F(DesignerTest, RecentFilesArePreviewedPinnedOpenedAndDropped) {
  ASSERT_TRUE(NewLabel().SaveAs(PathOf("good.zel")));
  Action("actFileClose").trigger();
  base::WriteFileSafely(Folder / "damaged.zel", "no label");
  TzelMRUFiles& files = Documents().MRUFiles();
  files.Add(PathOf("damaged.zel"), {});
  files.Add(PathOf("deleted.zel"), {});
  auto& list = Named<TRecentFiles>("plRecentFiles");
  for (const int left : {2, 1}) {
    list.setCurrentRow(0);
    ASSERT_TRUE(QTest::qWaitFor([&] { return list.count() == left; }));
  }
  list.setCurrentRow(0);
  EXPECT_TRUE(QTest::qWaitFor([&] {
    const auto labels = Window().findChild<TFilePreview*>()->findChildren<QLabel*>();
    return std::ranges::count(labels, "good.zel", &QLabel::text) == 1 &&
           std::ranges::count(labels, "1", &QLabel::text) == 1;
  }));

  const QRect row = list.visualItemRect(list.item(0));
  QTest::mouseClick(list.viewport(), Qt::LeftButton, {}, row.topRight() + QPoint(-10, 10));
  Settle();
  EXPECT_EQ(files.GetKeepCount(), 1);
  EXPECT_EQ(Documents().Count(), 0);
  QTest::mouseClick(list.viewport(), Qt::LeftButton, {}, row.center());
  Settle();
  EXPECT_EQ(Documents().Count(), 1);
}

}  // namespace
}  // namespace orv::testing
