// Tests the page "Datasource", and the settings of counters and prompts.
#include <QAction>
#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QMessageBox>
#include <QTest>

#include "model/objects/text/text.h"
#include "model/testing/full_label.h"
#include "plugins/designer/properties/tests/dialog_fixture.h"

namespace orv::testing {
namespace {

using enum TzelLayoutObject;

class Sources : public PropertiesTest {
 protected:
  void EditSource(const std::function<void()>& use, bool confirm = true) {
    Edit(Text, use, confirm, sdpsVariable);
  }

  TzelText& Text = Put<TzelText>();
  TzelCounter& Counter = Put<TzelCounter>();
  TzelPrompt& Prompt = Put<TzelPrompt>();
};

TEST_F(Sources, ATextAndItsCounterAreEditedInOneStep) {
  const QString before = Xml();
  EditSource([&] {
    ChooseSource("Counter1");
    Type("MaxValue", "999");
    Type("CurrentValue", "42");
  });
  EXPECT_EQ(Text.GetText(), "042");
  const QString after = Xml();
  ASSERT_EQ(UndoSteps(), 1);
  Editor.Undo();
  EXPECT_EQ(Xml().toStdString(), before.toStdString());
  Editor.Redo();
  EXPECT_EQ(Xml().toStdString(), after.toStdString());
}

TEST_F(Sources, ATextShowsEveryDigitOfItsCounterAsPrintersWriteThem) {
  Counter.SetCurrentValue(28);
  EditSource([&] { ChooseSource("Counter1"); });
  EXPECT_EQ(Text.GetText(), "000028");
}

TEST_F(Sources, ABarcodeTellsWhichZerosSomePrintersPutBeforeItsCounter) {
  Counter.SetCurrentValue(28);
  const auto isTold = [this] {
    return std::ranges::any_of(Dialog->findChildren<QLabel*>(), [](const QLabel* label) {
      return label->isVisible() && label->text().contains("000028");
    });
  };
  const auto link = [&] {
    ChooseSource("Counter1");
    EXPECT_TRUE(isTold());
    Type("CurrentValue", "100000");
    EXPECT_FALSE(isTold());
  };
  Edit(Put("TzelBC_Code39"), link, true, sdpsVariable);
}

TEST_F(Sources, SettingsGoOnlyToTheWidgetThatTheyWereReadFrom) {
  auto& other = Put<TzelCounter>();
  Text.DataLink().SetVariable(&Counter);
  EditSource([&] {
    ChooseSource("Counter2");
    Type("Increment", 7);
    ChooseSource("Counters");
  });
  EXPECT_EQ(Text.DataLink().Variable(), &Counter);
  EXPECT_EQ(Counter.Increment() * other.Increment(), 1);
  Edit(Text, [&] { Type("Increment", 3); });
  EXPECT_EQ(Counter.Increment(), 3);
}

TEST_F(Sources, LinksToFieldsAndVariablesButNotToItself) {
  AddItemsDatasource(Document, Folder.Path());
  EditSource([&] { ChooseSource("Name (Bolt)"); });
  EXPECT_EQ(Text.GetText(), "Bolt");
  EditSource([&] {
    ChooseSource("Text1");
    EXPECT_TRUE(Refusal().contains("itself"));
    ChooseSource("Sample");
  });
  EXPECT_EQ(Text.GetText(), "sample");
  EXPECT_EQ(Text.DataLink().Variable(), Document.ShapeByName("Variable1"));
  Editor.Undo();
  EXPECT_EQ(Text.GetText(), "Bolt");
  Editor.Redo();
  EXPECT_EQ(Text.GetText(), "sample");
}

TEST_F(Sources, ADeadDatabaseShowsNoFieldsAndNoneShowsWithoutThePlugin) {
  TzelDBConnection& connection = Document.CreateDBConnectionObject();
  connection.SetConnectionString("Provider=Nobody");
  TzelDatasource& datasource = connection.Datasources().Add();
  datasource.SetDatasourceName("Gone");
  EditSource([&] { ChooseSource("Gone (0)"); });
  Host.Plugin = nullptr;
  EditSource([&] { ChooseSource("Database (0)"); });
  EXPECT_EQ(UndoSteps(), 0);
}

TEST_F(Sources, RemovingALinkOutlastsCancelAndCanBeUndone) {
  Text.DataLink().SetVariable(&Counter);
  Edit(
      Text,
      [&] {
        EXPECT_FALSE(Field("Your text").Control().isEnabled());
        Click("Remove link");
        EXPECT_TRUE(Field("Your text").Control().isEnabled());
      },
      false, sdpsText);
  EXPECT_EQ(Text.DataLink().Variable(), nullptr);
  Editor.Undo();
  EXPECT_EQ(Text.DataLink().Variable(), &Counter);
}

TEST_F(Sources, ACountersMaximumIsWrittenBeforeItsValueAndKeptWhenUnlisted) {
  Counter.SetMaxValue(500);
  Edit(Counter, [&] { Type("CurrentValue", "250"); });
  EXPECT_EQ(Counter.GetMaxValue(), 500u);
  Edit(Counter, [&] {
    Type("MaxValue", "99");
    EXPECT_EQ(Field("CurrentValue").Value<int>(), 99);
    Type("MaxValue", "999999999999999");
    Type("CurrentValue", "12345");
  });
  Edit(Counter, [&] { Type("CurrentValue", ""); });
  EXPECT_EQ(Counter.GetCurrentValue(), 12345u);
  Edit(Counter, [&] {
    Type("StandaloneSave", true);
    Type("", "a name too long");
    EXPECT_EQ(Field("").Value<QString>(), "anametoo");
    Type("KindOfCounter", int(TzelNumberBase::zelnbAlpha));
    Type("CurrentValue", "ba");
  });
  EXPECT_EQ(TzelUtils::UIntToAlpha(Counter.GetMaxValue()), QString(12, 'Z'));
  EXPECT_EQ(Counter.GetText(), "BA");
  EXPECT_FALSE(Counter.StandaloneSave());
}

TEST_F(Sources, UndoingACountersSettingsRepeatsNoPrintedNumber) {
  Edit(Counter, [&] { Type("Increment", 5); });
  Document.PrepareForPrinting(-1);
  Document.ComputeNextValue(-1, 1, 1, 0);
  Document.AfterPrinting();
  Editor.Undo();
  EXPECT_EQ(Counter.Increment(), 1);
  EXPECT_EQ(Counter.GetCurrentValue(), 5u);
}

TEST_F(Sources, ANewCounterWithoutItsFileNameIsWarnedOf) {
  const TShapeDlgResult result = Make(zelCounter, [&] {
    EXPECT_EQ(Dialog->windowTitle(), "Counter variable properties");
    Type("Object name", "Serial");
    Type("SaveToFile", true);
    QString warning;
    WhenTold(warning, QMessageBox::Retry);
    Dialog->accept();
    EXPECT_TRUE(Dialog->isVisible());
    WhenTold(warning, QMessageBox::Ok);
    Dialog->accept();
  });
  ASSERT_TRUE(result.NewObject);
  EXPECT_EQ(static_cast<TzelCounter&>(*result.Object).GetQuillanName(), "Serial");
}

TEST_F(Sources, APromptsFieldsActOnEachOther) {
  Prompt.SetMaskAllowedChars(TzelPromptMaskAllowedChars::zelPromptMCharsDigits);
  Edit(Prompt, [&] {
    Type("DefaultText", "Name");
    EXPECT_EQ(Field("DisplayText").Value<QString>(), "Name");
    Type("DisplayText", "X");
    WhenShown([](QDialog& mask) {
      EXPECT_FALSE(Labelled(mask, "Force to uppercase").isEnabled());
      Enter(Labelled(mask, "Input length"), 5);
      Enter(Labelled(mask, "Alpha only"), true);
      Enter(Labelled(mask, "Force to uppercase"), true);
    });
    Click("InputMask");
    Type("DefaultText", "ABCDEFG");
    Type("PromptUse", int(TzelPromptUse::zelpuFormular));
    EXPECT_FALSE(Field("EnterCount").Control().isEnabled());
  });
  EXPECT_EQ(Prompt.DefaultText() + Prompt.DisplayText(), "ABCDEX");
  EXPECT_EQ(Prompt.PromptCase(), TzelPromptCase::zelPromptCaseUpper);

  // The limit of five characters belongs to the first prompt only.
  auto& other = Put<TzelPrompt>();
  other.SetDefaultText("Longer than five");
  Edit(other, [&] { EXPECT_EQ(Field("DefaultText").Value<QString>(), "Longer than five"); });
}

TEST_F(Sources, ChoicesAreTypedAndOutlastACancelledNewPrompt) {
  Edit(Prompt, [&] {
    WhenShown([](QDialog& editor) {
      auto& value = *editor.findChild<QLineEdit*>();
      Enter(Labelled(editor, "Sort list"), false);
      editor.findChild<QAction*>("actAllowDuplicates")->trigger();
      for (const char* const choice : {"C", "B", "C", "A"}) {
        value.setFocus();
        Enter(value, choice);
        QTest::keyClick(&value, Qt::Key_Return);
      }
      editor.findChild<QAction*>("actAllowDuplicates")->trigger();
      Press(editor, "Add");
      EXPECT_TRUE(editor.isVisible());
    });
    Click("ChoiceList");
  });
  EXPECT_FALSE(Make(
                   zelPrompt, [] {}, false)
                   .NewObject);
  Edit(Prompt, [&] { Type("PromptText", "Which?"); });
  EXPECT_EQ(Prompt.ChoiceList().Strings(), (QStringList{"C", "B", "A"}));
}

TEST_F(Sources, ChoicesAreLookedUpInADatasourceUntilTheyAreFixedAgain) {
  TzelDatasource& items = AddItemsDatasource(Document, Folder.Path());
  const auto editChoices = [&](const TDialogUse& use) {
    Edit(Prompt, [&] {
      Type("PromptUse", int(TzelPromptUse::zelpuFormular));
      WhenShown(use);
      Click("ChoiceList");
    });
  };
  editChoices([&](QDialog& editor) {
    Press(editor, "Dataset");
    ChooseSource("Code (");
    static_cast<QListWidget&>(Labelled(editor, "Select the fields to show")).selectAll();
  });
  editChoices([](QDialog&) {});
  const TzelLookupDatalink& link = Prompt.GetLookupDataLink();
  EXPECT_EQ(link.zelDatasource(), &items);
  EXPECT_EQ(link.KeyField() + ':' + link.ListFields(), "Code:Code;Name");
  items.DBConnection().SetConnectionString("Provider=SQLite;Data Source=/gone.db");
  editChoices([](QDialog&) {});
  EXPECT_EQ(link.zelDatasource(), &items);
  editChoices([](QDialog& editor) { Press(editor, "Fixed"); });
  EXPECT_EQ(link.zelDatasource(), nullptr);
}

TEST_F(Sources, APromptsTextSelectsItsRecordOnlyWhenItGetsTheTable) {
  TzelDatasource& items = AddItemsDatasource(Document, Folder.Path());
  auto& prompt = Put<TzelPrompt>();
  prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
  const auto editChoices = [&](const TDialogUse& use) {
    Edit(prompt, [&] {
      Type("DefaultText", "008");
      WhenShown(use);
      Click("ChoiceList");
    });
  };
  editChoices([&](QDialog& editor) {
    Press(editor, "Dataset");
    ChooseSource("Code (");
  });
  EXPECT_EQ(items.Dataset().RecNo(), 2);
  items.Dataset().SetRecNo(3);
  editChoices([](QDialog&) {});
  EXPECT_EQ(items.Dataset().RecNo(), 3);
}

TEST_F(Sources, AnEmptyDefaultTextSelectsNoRecordWithoutAKey) {
  TzelDatasource& items = AddItemsDatasource(Document, Folder.Path());
  base::WriteFileSafely(Folder / "items.csv", "Code;Name\n007;Bolt\n;Tools:\n");
  items.Read();
  Make(zelPrompt, [&] {
    Type("DefaultText", "");
    Type("PromptUse", int(TzelPromptUse::zelpuFormular));
    WhenShown([&](QDialog& editor) {
      Press(editor, "Dataset");
      ChooseSource("Code (");
    });
    Click("ChoiceList");
  });
  EXPECT_EQ(items.Dataset().RecNo(), 1);
}

TEST_F(Sources, CompoundPromptsReachTheDocumentOnlyOnOKAndCanBeUndone) {
  Host.Wizard = [&](TWizardParam prompts) {
    std::get<TzelCompoundPrompts*>(prompts)->Add().Add().SetPromptID(Prompt.ID());
  };
  for (const bool confirm : {false, true}) {
    Edit(
        Prompt, [&] { Click("Compound prompts"); }, confirm);
    EXPECT_EQ(Document.GetCompoundPrompts().Count(), confirm);
    EXPECT_EQ(Prompt.CompoundPromptItem() != nullptr, confirm);
  }
  Make(zelPrompt, [&] { Click("Compound prompts"); });
  for (const int count : {2, 1, 0}) {
    EXPECT_EQ(Document.GetCompoundPrompts().Count(), count);
    EXPECT_EQ(Prompt.CompoundPromptItem() != nullptr, count > 0);
    Editor.Undo();
  }
  Editor.Redo();
  ASSERT_EQ(Document.GetCompoundPrompts().Count(), 1);
  EXPECT_EQ(Prompt.CompoundPromptItem(),
            &Document.GetCompoundPrompts().GetItem(0).PromptList().GetItem(0));
}

}  // namespace
}  // namespace orv::testing
