#include <QLineEdit>
#include <QPushButton>
#include <QTest>

#include "model/objects/text/text.h"
#include "plugins/designer/base/designer_edit.h"
#include "plugins/designer/properties/tests/dialog_fixture.h"
#include "plugins/designer/properties/text/text_frame_dialog.h"

namespace orv::testing {
namespace {

class TextPage : public PropertiesTest {
 protected:
  void EditMask(const TDialogUse& use) {
    WhenShown(use);
    QTest::keyClick(Labelled(*Dialog, "Mask").focusProxy(), Qt::Key_Space);
  }

  TzelText& Text = Put<TzelText>();
};

TEST_F(TextPage, ANewTextTakesTheTypingAtOnce) {
  const auto text = MakeShape<TzelText>();
  Edit(
      *text,
      [&] {
        QTest::keyClicks(Dialog->focusWidget(), "Hello");
        EXPECT_EQ(
            dynamic_cast<IZelDesignerEditInterface&>(*Dialog->focusWidget()).GetShapeFontName(),
            "Swiss 721");
      },
      true, sdpsText);
  EXPECT_EQ(text->GetText(), "Hello");
}

TEST_F(TextPage, LengthsOfAnInchDocumentAreConverted) {
  Document.LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  Edit(Text, [&] {
    Type("Size", 0.5);
    Type("Tracking", 0.1);
    Type("MaxWidth", 2);
  });
  EXPECT_FLOAT_EQ(Text.FontHeight(), 12.7f);
  EXPECT_FLOAT_EQ(Text.Tracking(), 2.54f);
  EXPECT_FLOAT_EQ(Text.MaxWidth(), 50.8f);
}

TEST_F(TextPage, TheBaseLineFollowsTheTopAndMovesATurnedTextSideways) {
  const float baseLine = Text.GetBaseLine();
  Edit(Text, [&] {
    EXPECT_FALSE(Field("RightPos").Control().isEnabled());
    Type("TopPos", 22);
    EXPECT_NEAR(Field("BaseLine").Value<double>(), baseLine + 2, 0.01);
  });
  EXPECT_NEAR(Text.GetBaseLine(), baseLine + 2, 0.01);
  Edit(Text, [&] {
    Type("LeftPos", 5);
    Type("BaseLine", 30);
  });
  EXPECT_NEAR(Text.GetBaseLine(), 30, 0.01);

  Text.SetRotation(90);
  const TRectF before = Text.GetRotatedMMBounds();
  Edit(Text, [&] { Type("BaseLine", Field("BaseLine").Value<double>() + 5); });
  EXPECT_NEAR(Text.GetRotatedMMBounds().Left, before.Left + 5, 0.01);
  EXPECT_NEAR(Text.GetRotatedMMBounds().Top, before.Top, 0.001);
}

TEST_F(TextPage, EnteredEdgesHoldForTheNewContentAndFont) {
  Edit(Text, [&] {
    Type("Your text", "A longer text");
    Type("Size", 9);
    Type("TopPos", 12);
    Type("Width", 40);
  });
  EXPECT_NEAR(Text.GetRotatedMMBounds().Top, 12, 0.02);
  EXPECT_NEAR(Text.GetWidth(), 40, 0.5);  // letters can only be widened by whole percents
}

TEST_F(TextPage, AMaskSwitchesToOneLineAndBack) {
  Edit(Text, [&] {
    EditMask([](QDialog& dialog) { Enter(Labelled(dialog, "Digits before the point"), 5); });
    EXPECT_TRUE(qobject_cast<QLineEdit*>(Field("Your text").Control().focusProxy()));
    Type("Your text", "4x2");
  });
  EXPECT_EQ(Text.GetText(), "00042");
  Edit(Text, [&] {
    EditMask([](QDialog& dialog) { Press(dialog, "Reset mask"); });
    EXPECT_EQ(Field("Your text").Value<QString>(), "00042");
    Type("Your text", "7");
  });
  EXPECT_EQ(Text.GetText(), "7");
}

TEST_F(TextPage, AMaskWithDecimalsTakesNumbersAsTheyAreTyped) {
  Edit(Text, [&] {
    EditMask([](QDialog& dialog) { Enter(Labelled(dialog, "Digits after the point"), 2); });
    Type("Your text", "12.509");
  });
  EXPECT_EQ(Text.GetText(), "12.50");
  Edit(Text, [&] {
    EditMask([](QDialog& dialog) { Enter(Labelled(dialog, "Digits before the point"), 3); });
    Type("Your text", "7.23");
  });
  EXPECT_EQ(Text.GetText(), "007.23");
}

TEST_F(TextPage, OnlyOneLineCanBeNegativeAndHaveAFrame) {
  Edit(
      Text,
      [&] {
        const auto& frame = *Dialog->findChild<QPushButton*>("Frame");
        Type("Your text", "one\ntwo");
        EXPECT_FALSE(Field("Negative").Control().isEnabled() || frame.isEnabled());
        Type("Your text", "one");
        Type("Negative", true);
        WhenShown([](QDialog& dialog) { Enter(Labelled(dialog, "Leftward"), 2); });
        Click("Frame");
      },
      true, sdpsText);
  EXPECT_TRUE(Text.Negative());
  EXPECT_EQ(Text.TextFrame(), (TzelTextFrame{.Left = 2}));

  for (TzelText* const text : {&Put<TzelText>(), &Text})
    Edit(*text,
         [&] { EXPECT_EQ(Dialog->findChild<QPushButton*>("Frame")->isEnabled(), text == &Text); });
}

TEST_F(TextPage, TheRightMarginOfAFrameGoesByTheAlignment) {
  using enum TAlignment;
  for (const auto& [alignment, right] :
       {std::pair{taLeftJustify, 4}, {taCenter, 7}, {taRightJustify, 0}}) {
    TzelTextFrame frame{1, 2, 3, 4};
    WhenShown([](QDialog& dialog) { Enter(Labelled(dialog, "Leftward"), 7); });
    ShowTextFrameDlg(&Editor, alignment, frame);
    EXPECT_EQ(frame.Right, right);
  }
}

TEST_F(TextPage, KeywordsInTheColorOfTheTextHaveNoneOfTheirOwn) {
  Text.SetTextLanguage("it-IT");
  Edit(Text, [&] {
    Type("Color", int(clRed));
    EXPECT_EQ(Field("Color", 2).Value<TColor>(), clRed);
    EXPECT_EQ(Field("Text language").Value<int>(), 0);
  });
  EXPECT_EQ(Text.KeyWordFormatting().Color, clNone);
  EXPECT_EQ(Text.TextLanguage(), "it-IT");
}

TEST_F(TextPage, ShowsTheLanguageThatATextHasFromItsLabel) {
  Text.SetTextLanguage("de_DE");
  Edit(Text, [&] {
    EXPECT_EQ(Field("Text language").Value<int>(), 2);
    Type("Text language", 0);
  });
  EXPECT_EQ(Text.TextLanguage(), "en-US");
}

}  // namespace
}  // namespace orv::testing
