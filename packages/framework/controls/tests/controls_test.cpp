#include <gtest/gtest.h>

#include <QAbstractItemView>
#include <QLabel>
#include <QLineEdit>
#include <QTest>

#include "common/testing/print_qt.h"
#include "packages/framework/controls/choice_list.h"
#include "packages/framework/controls/mask_edit.h"
#include "packages/framework/controls/spin_edit.h"
#include "packages/framework/look/app_style.h"

namespace orv {
namespace {

TEST(AppStyle, ReachesTheLinksOfOpenWindows) {
  const QString text = QStringLiteral("<a href='#'>Write to us</a>");
  ApplyAppStyle(TzelAppStyle::Silver);
  QLabel open(text);
  open.grab();
  ApplyAppStyle(TzelAppStyle::Black);
  QApplication::processEvents();
  EXPECT_EQ(open.grab().toImage(), QLabel(text).grab().toImage());
  ApplyAppStyle(TzelAppStyle::Silver);
}

TEST(SpinEdit, TakesEitherDecimalSignInEveryLocale) {
  for (const auto language : {QLocale::English, QLocale::German}) {
    for (const char* const typed : {"1.5", "1,5"}) {
      TzelSpinEdit spin({0, 1000, 2});
      spin.setLocale(language);
      spin.ShowAsLength(true);
      spin.selectAll();
      QTest::keyClicks(&spin, typed);
      EXPECT_DOUBLE_EQ(spin.FloatValue(), 38.1) << typed;
    }
  }
}

TEST(SpinEdit, KeepsItsNumberUntilAnotherIsTyped) {
  for (const char* const typed : {"", "-", ",", "-."}) {
    TzelSpinEdit spin({-100, 300, 2});
    spin.ShowAsLength(false);
    spin.SetFloatValue(3.456);
    QObject::connect(&spin, &TzelSpinEdit::Edited, [&] { ADD_FAILURE() << typed; });
    QTest::keyClick(&spin, Qt::Key_Return);
    spin.findChild<QLineEdit*>()->selectAll();  // with the unit
    QTest::keyClick(&spin, Qt::Key_Delete);
    QTest::keyClicks(&spin, typed);
    QTest::keyClick(&spin, Qt::Key_Return);
    EXPECT_EQ(spin.FloatValue(), 3.456) << typed;
    EXPECT_EQ(spin.text(), QLocale().toString(3.46) + " mm") << typed;
  }
}

TEST(SpinEdit, KeepsItsNumberWhenItIsDeletedDigitByDigit) {
  TzelSpinEdit spin({0.1, 300, 2});
  spin.SetFloatValue(12.456);
  for (const double kept : {12.456, 13.46}) {
    spin.findChild<QLineEdit*>()->end(false);
    for (int key = 0; key < 5; ++key) QTest::keyClick(&spin, Qt::Key_Backspace);
    QTest::keyClick(&spin, Qt::Key_Return);
    EXPECT_EQ(spin.FloatValue(), kept);
    QTest::keyClick(&spin, Qt::Key_Up);
  }
}

TEST(SpinEdit, ADoubleOrTripleClickAnywhereSelectsTheNumber) {
  TzelSpinEdit spin({0, 500, 2, 0.1});
  spin.ShowAsLength(false);
  spin.show();
  auto& text = *spin.findChild<QLineEdit*>();
  for (const bool isTriple : {false, true}) {
    for (int x = 1; x < text.width(); x += 3) {
      const QPoint place(x, text.height() / 2);
      spin.SetFloatValue(123.45);
      QTest::mouseDClick(&text, Qt::LeftButton, {}, place);
      if (isTriple) QTest::mouseClick(&text, Qt::LeftButton, {}, place);
      QTest::keyClicks(&text, "60.5");
      EXPECT_EQ(spin.FloatValue(), 60.5) << x;
    }
  }
}

TEST(MaskEdit, TakesWhatFitsAndAddsTheLiterals) {
  const struct {
    const char* Mask;
    const char* Typed;
    const char* Text;
    bool IsComplete;
  } cases[] = {
      {"000", "1a2", "12", false},       {"099;1;_", "12345", "123", true},
      {">LL-00", "ab12", "AB-12", true}, {">LL-00", "ab-1", "AB-1", false},
      {"(00) 0", "123", "(12) 3", true}, {"", "any", "any", true},
      {">", "ab1", "AB1", true},
  };
  for (const auto& c : cases) {
    TzelMaskEdit edit;
    edit.SetEditMask("L");
    edit.SetEditMask(c.Mask);
    QTest::keyClicks(&edit, c.Typed);
    EXPECT_EQ(edit.text(), c.Text) << c.Mask;
    EXPECT_EQ(edit.hasAcceptableInput(), c.IsComplete) << c.Mask;
  }
}

TEST(MaskEdit, ACharacterInTheMiddleCanBeReplaced) {
  TzelMaskEdit edit;
  edit.SetEditMask("LL-00");
  edit.setText("AB-12");
  edit.setCursorPosition(1);
  QTest::keyClick(&edit, Qt::Key_Backspace);
  EXPECT_FALSE(edit.hasAcceptableInput());
  QTest::keyClicks(&edit, "7X");
  EXPECT_EQ(edit.text(), "XB-12");
}

TEST(CheckListEdit, StaysOpenWhileItemsAreTicked) {
  const char* const names[] = {"a", "b", "c"};
  TzelCheckListEdit list(names);
  list.SetChecked(0b001);
  list.show();
  list.showPopup();
  QAbstractItemView& view = *list.view();
  QTest::mouseClick(view.viewport(), Qt::LeftButton, {},
                    view.visualRect(list.model()->index(2, 0)).center());
  view.setCurrentIndex(list.model()->index(0, 0));
  QTest::keyClick(&view, Qt::Key_Space);
  EXPECT_EQ(list.Checked(), 0b100u);
  EXPECT_TRUE(view.isVisible());
}

}  // namespace
}  // namespace orv
