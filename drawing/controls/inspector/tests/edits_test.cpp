#include <gtest/gtest.h>

#include <QClipboard>
#include <QMenu>
#include <QTest>

#include "common/testing/print_qt.h"
#include "drawing/controls/inspector/editor_link.h"
#include "drawing/controls/inspector/edits/date_time_edit.h"
#include "drawing/controls/inspector/tests/sample_object.h"

namespace orv {
namespace {

void Type(QLineEdit& edit, const QString& text) {
  edit.selectAll();
  QTest::keyClicks(&edit, text);
}

TEST(NumberFormat, ShowsTheDecimalsThatTheFormatAsksFor) {
  const testing::TLocaleInUse locale(QLocale::German);
  const std::tuple<QString, TExtended, QString> cases[] = {
      {"0.##", 2.5, "2,5"}, {"0.##", 100, "100"},  {"0.##", 0.125, "0,13"},
      {"0.0#", 3, "3,0"},   {"0.##", -0.001, "0"}, {"0", 10.5, "11"}};
  for (const auto& [format, value, text] : cases) EXPECT_EQ(FormatFloat(format, value), text);
}

TEST(NumEdit, StepsUpToItsLimits) {
  Tzel_MFNumEdit edit;
  edit.SetLimits(0, 10);
  const std::tuple<TExtended, Qt::Key, TExtended> cases[] = {
      {8, Qt::Key_Up, 9}, {9.5, Qt::Key_Up, 10}, {3, Qt::Key_Down, 2}, {0.5, Qt::Key_Down, 0}};
  for (const auto& [from, key, to] : cases) {
    edit.SetValue(from);
    QTest::keyClick(&edit, key);
    EXPECT_EQ(edit.Value(), to);
  }
}

TEST(NumEdit, ReadsTolerantlyAndFallsBackToTheLastValidValue) {
  const testing::TLocaleInUse locale(QLocale::German);
  Tzel_MFNumEdit edit;
  edit.SetLimits(-2000, 2000);
  const std::pair<QString, TExtended> cases[] = {
      {"1 234,5", 1234.5}, {"12x5", 12.5}, {",5", 0.5}, {"7,", 7},
      {"1-2", 7},          {"2001", 7},    {"-", 0}};
  for (const auto& [text, value] : cases) {
    edit.SetText(text);
    EXPECT_EQ(edit.Value(), value) << text.toStdString();
  }
  edit.SetValueUnit("mm");
  edit.SetText("12 mm");
  EXPECT_EQ(edit.Value(), 12);
  edit.SetLimits(0, 0);
  Type(edit, "1e6");
  EXPECT_EQ(edit.Value(), 1e6);
}

TEST(NumEdit, RefusesWhatIsNoPartOfItsNumbers) {
  Tzel_MFNumEdit edit;
  edit.SetValue(-2.9);
  edit.SetNoDecimal(true);
  EXPECT_EQ(edit.Value(), -2);
  Type(edit, "1.a e2");
  QGuiApplication::clipboard()->setText("9");
  QTest::keyClick(&edit, Qt::Key_V, Qt::ControlModifier);
  EXPECT_EQ(edit.text(), "12");
}

TEST(TextEdit, ShowsThatItIsRequiredAndHandsTheFocusOn) {
  QWidget form;
  Tzel_MFEdit edit(&form);
  Tzel_MFDateTimeEdit next(&form);
  edit.SetRequired(true);
  edit.Keys = {TKeySet::ksReturn};
  edit.FirstCharUpperCase = true;
  form.show();
  ASSERT_TRUE(QTest::qWaitForWindowActive(&form));
  const auto isYellow = [&] { return edit.palette().base().color() == Qt::yellow; };
  EXPECT_FALSE(isYellow());
  QTest::keyClick(&edit, Qt::Key_Return);
  EXPECT_TRUE(next.hasFocus());
  EXPECT_TRUE(isYellow());
  QTest::keyClicks(&edit, "ab");
  EXPECT_EQ(edit.text(), "Ab");
  EXPECT_FALSE(isYellow());
}

TEST(TextEdit, CompletesFromItsMenu) {
  QMenu menu;
  for (const char* const entry : {"Nut", "Bolt", "Box"}) menu.addAction(entry);
  Tzel_MFEdit edit;
  edit.SetPopupMenu(&menu);
  QTest::keyClicks(&edit, "bq");
  EXPECT_EQ(edit.selectedText(), "olt");
  QTest::keyClicks(&edit, "ox");
  EXPECT_EQ(edit.text(), "Box");
}

TEST(EditButton, HasAGlyphOfItsOwnForEveryStyle) {
  Tzel_MFButtonEdit edit;
  edit.resize(100, 24);
  QList<QImage> seen;
  for (int style = 1; style <= static_cast<int>(TGlyphStyle::gsTime); ++style) {
    edit.Button().SetGlyphStyle(static_cast<TGlyphStyle>(style));
    const QImage shown = edit.grab().toImage();
    EXPECT_FALSE(seen.contains(shown)) << style;
    seen += shown;
  }
}

TEST(PictureEdit, OpensItsDialogOnceWhenItAppears) {
  Tzel_MFPictureEdit edit;
  int clicks = 0;
  edit.OnButtonClick = [&] { clicks += edit.DroppedDown(); };
  edit.show();
  ASSERT_TRUE(QTest::qWaitFor([&] { return clicks > 0; }));
  edit.clearFocus();
  edit.setFocus();
  QCoreApplication::processEvents();
  EXPECT_EQ(clicks, 1);
}

TEST(EditorLink, WidensANarrowCell) {
  QWidget tree;
  tree.resize(100, 100);
  auto& link = *new TzelVTStringEditorLink(&tree);
  link.SetBounds({50, 0, 10, 20}, Qt::AlignRight);
  EXPECT_EQ(link.Edit().geometry(), QRect(30, 0, 30, 20));
  link.SetBounds({80, 0, 10, 20}, Qt::AlignLeft);
  EXPECT_EQ(link.Edit().geometry(), QRect(80, 0, 20, 20));
}

}  // namespace
}  // namespace orv
