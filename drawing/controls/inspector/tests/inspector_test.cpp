#include "drawing/controls/inspector/inspector.h"

#include <gtest/gtest.h>

#include <QApplication>
#include <QTest>

#include "common/testing/print_qt.h"
#include "drawing/controls/inspector/tests/sample_object.h"
#include "drawing/testing/editable_shapes.h"

namespace orv {
namespace {

using testing::TSide;

class Inspector : public ::testing::Test {
 protected:
  Inspector() {
    Crate.Inner = std::make_unique<testing::TCrate>();
    Tree.resize(300, 900);
    Tree.SetInspComp(&Crate);
    Tree.show();
    EXPECT_TRUE(QTest::qWaitForWindowActive(&Tree));
  }

  QString Shown(const QString& path) const { return Tree.FindNode(path).data().toString(); }
  QPoint Place(const QString& path) const {
    const QRect cell = Tree.visualRect(Tree.FindNode(path));
    return {cell.left() + 9, cell.center().y()};
  }
  void Click(const QString& path) {
    QTest::mouseClick(Tree.viewport(), Qt::LeftButton, {}, Place(path));
  }
  static void Press(Qt::Key key) { QTest::keyClick(QApplication::focusWidget(), key); }
  void Enter(const QString& path, const QString& text, Qt::Key end = Qt::Key_Return) {
    Click(path);
    QTest::keyClicks(QApplication::focusWidget(), text);
    Press(end);
  }

  testing::TLocaleInUse Locale{QLocale::German};
  testing::TCrate Crate;
  TzelInspector Tree;
};

TEST_F(Inspector, ShowsEveryKindOfValue) {
  const std::pair<QString, QString> cases[] = {{"Width", "2,35"},
                                               {"Serial", "18446744073709551613"},
                                               {"Open", ""},
                                               {"Locks", "[LeftTop,Right]"},
                                               {"Locks.Left", "False"},
                                               {"Locks.Right", "True"},
                                               {"Pen", "Click to modify"},
                                               {"Inner", "(TCrate)"},
                                               {"Inner.Name", "crate"},
                                               {"Inner.Inner", ""}};
  for (const auto& [path, text] : cases) EXPECT_EQ(Shown(path), text) << path.toStdString();
  EXPECT_FALSE(Tree.FindNode("Pen.Color").isValid());
  Crate.Pen.SetColor(clBlue);
  const QImage shown = Tree.viewport()->grab().toImage();
  EXPECT_EQ(shown.pixelColor(Place("Color")), Qt::red);
  EXPECT_EQ(shown.pixelColor(Place("Pen")), Qt::blue);
}

TEST_F(Inspector, WritesWhatTheUserEnters) {
  Tree.OnTranslate = [](const QString& text) { return '<' + text + '>'; };
  Enter("Width", "-500,25");
  Enter("Count", "999");
  Enter("Inner.Name", "nut");
  Enter("Name", "bolt", Qt::Key_Escape);
  Enter("Name", "taken");
  for (const char* const path : {"Handle", "Locks.Right"}) {
    Click(path);
    Press(Qt::Key_Down);
  }
  Click("Serial");
  Press(Qt::Key_Up);
  Click("Open");
  EXPECT_EQ(Tree.Editor(), nullptr);

  EXPECT_EQ(Crate.Width, -500.25f);
  EXPECT_EQ(Crate.Count, 255);
  EXPECT_EQ(Crate.Inner->Name, "nut");
  EXPECT_EQ(Crate.Name, "crate");
  EXPECT_EQ(Shown("Handle"), "<LeftTop>");
  EXPECT_EQ(Crate.Locks, TSet<TSide>{TSide::LeftTop});
  EXPECT_EQ(Crate.Serial, 18'446'744'073'709'551'614u);
  EXPECT_TRUE(Crate.Open);
}

TEST_F(Inspector, PassingThroughAllRowsWritesNothing) {
  QStringList withoutEditor;
  Tree.OnCreateEditor = [&](TzelVTCustomEditorLink* link, const TPublishedProperty& property) {
    if (!link) withoutEditor += property.Name;
  };
  Tree.OnSetEditorProperties = [](QWidget& editor, auto&) {
    if (auto* const number = dynamic_cast<Tzel_MFNumEdit*>(&editor)) number->SetMinValue(3);
  };
  Crate.Inner.reset();
  Tree.SetInspComp(&Crate);
  Click("Count");
  for (int i = 0; i < 20; ++i) Press(Tree.Editor() ? Qt::Key_Tab : Qt::Key_Down);
  EXPECT_EQ(Tree.currentIndex().data().toString(), "Writes");
  EXPECT_EQ(withoutEditor.join(' '), "Color Inner Pen");
  EXPECT_EQ(Crate.Writes, 0);
}

TEST_F(Inspector, ANumberStaysUntilAnotherIsTyped) {
  for (const char* const path : {"Width", "Count", "Serial"}) {
    for (const char* const typed : {"", "-"}) {
      Click(path);
      Press(Qt::Key_Delete);
      QTest::keyClicks(QApplication::focusWidget(), typed);
      Press(Qt::Key_Return);
    }
  }
  EXPECT_EQ(Crate.Writes, 0);
}

TEST_F(Inspector, TheOwnerConvertsAndStepsValuesWithoutRounding) {
  Tree.OnGetFloatValue = [](auto&, QString& text) { text = "0,25"; };
  Tree.OnSetFloatValue = [](auto&, QString& text) { text.prepend('-'); };
  Tree.OnSetEditorProperties = [](QWidget& editor, auto&) {
    static_cast<Tzel_MFNumEdit&>(editor).OnUpDownClick = [](TExtended& v, bool) { v += 0.125; };
  };
  Click("Width");
  Press(Qt::Key_Up);
  Press(Qt::Key_Return);
  EXPECT_EQ(Crate.Width, -0.375f);
}

TEST_F(Inspector, AnOpenFieldFollowsItsValueUntilTheUserTypes) {
  const auto shape = MakeShape<testing::TEditableBox>(TRectF(0, 0, 10, 10));
  Tree.SetInspComp(shape.get());
  Click("Left");
  auto* const field = qobject_cast<QLineEdit*>(Tree.Editor());
  ASSERT_TRUE(field);
  shape->SetLeft(12);
  EXPECT_EQ(field->selectedText(), "12");
  field->setCursorPosition(1);
  shape->SetLeft(34);
  QTest::keyClicks(field, "5");
  shape->SetLeft(6);
  EXPECT_EQ(field->text(), "354");
}

TEST_F(Inspector, GivesRegisteredClassesAButton) {
  int clicks = 0;
  Tree.RegisterClassForButtonEditor("TCrate");
  Tree.OnCreateEditor = [&](TzelVTCustomEditorLink* link, auto&) {
    static_cast<Tzel_MFButtonEdit&>(link->Edit()).OnButtonClick = [&] { ++clicks; };
  };
  Click("Inner");
  QTest::mouseClick(Tree.Editor()->findChild<QToolButton*>(), Qt::LeftButton);
  EXPECT_EQ(clicks, 1);
}

TEST_F(Inspector, LetsGoOfWhatIsDestroyed) {
  Crate.Inner.reset();
  EXPECT_EQ(Shown("Inner.Name"), "");
  Click("Inner.Name");
  EXPECT_EQ(Tree.Editor(), nullptr);

  auto shape = MakeShape<testing::TEditableBox>(TRectF(0, 0, 10, 10));
  Tree.SetInspComp(shape.get());
  Click("Left");
  ASSERT_TRUE(Tree.Editor());
  QTest::keyClicks(Tree.Editor(), "5");
  shape.reset();
  EXPECT_EQ(Tree.GetInspComp(), nullptr);
  EXPECT_EQ(Tree.model()->rowCount(), 0);
}

TEST_F(Inspector, AnOpenEditEndsWithTheInspector) {
  for (const bool commits : {false, true}) {
    {
      TzelInspector other;
      other.CommitEditOnDestroy = commits;
      other.SetInspComp(&Crate);
      other.EditNode(other.FindNode("Name"));
      QTest::keyClicks(other.Editor(), "last");
    }
    EXPECT_EQ(Crate.Name, commits ? "last" : "crate");
  }
}

}  // namespace
}  // namespace orv
