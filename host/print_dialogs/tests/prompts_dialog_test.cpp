#include "host/print_dialogs/prompts_dialog.h"

#include <QAbstractItemView>

#include "host/print_dialogs/tests/dialogs_fixture.h"
#include "model/document/formulas/formula.h"
#include "model/document/operations/built_in_operations.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/text/text.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

class PromptsDialogTest : public PrintDialogsFixture {
 protected:
  TzelPrompt& AddPrompt(const QString& text) {
    auto& prompt = dynamic_cast<TzelPrompt&>(*FLabel.AddObject(TzelLayoutObject::zelPrompt));
    prompt.SetDefaultText(text);
    return prompt;
  }
  void Use(const std::function<void(QDialog&)>& use) {
    const std::vector<TzelPrompt*> prompts = FLabel.WidgetList().GetPromptList();
    UseDialog([&] { ShowPromptsDialog(FOwner, FSettings, FDocument, prompts, &FQty); }, use);
  }
  static bool IsRed(const QWidget& input) {
    return input.palette().color(QPalette::PlaceholderText) == Qt::red;
  }
  static void Retype(QLineEdit& edit, const QString& text) {
    edit.selectAll();
    QTest::keyClicks(&edit, text);
  }

  TzelPrintQty FQty;
};

TEST_F(PromptsDialogTest, WritesOnOKWhatWasTypedOrProposed) {
  TzelPrompt& typed = AddPrompt("a");
  TzelPrompt& untouched = AddPrompt("b");
  TzelPrompt& remembered = AddPrompt("c");
  remembered.SetLastValue("last");
  remembered.SetPromptUse(TzelPromptUse::zelpuFormular);
  typed.SetEnterCount(5);
  untouched.SetEnterCount(3);
  remembered.SetEnterCount(2);

  Use([](QDialog& dialog) { Retype(*dialog.findChild<QLineEdit*>(), "cancelled"); });
  EXPECT_EQ(typed.GetText() + remembered.GetText(), "ac");

  QStringList unrecorded;
  FDocument.OnBeginUndoLock = FDocument.OnEndUndoLock = [&] { unrecorded += typed.GetText(); };
  Use([](QDialog& dialog) {
    Retype(*dialog.findChild<QLineEdit*>(), "new");
    QTest::keyClick(dialog.findChild<QLineEdit*>(), Qt::Key_Return);
  });
  EXPECT_EQ(typed.GetText() + typed.LastValue(), "newnew");
  EXPECT_EQ(unrecorded, QStringList({"a", "new"}));
  EXPECT_EQ(untouched.LastValue(), "");
  EXPECT_EQ(remembered.GetText(), "last");
  EXPECT_EQ(FQty.PromptFrequency, 3);
}

TEST_F(PromptsDialogTest, StaysOpenWhileAMaskWantsMore) {
  TzelPrompt& prompt = AddPrompt("0000");
  prompt.SetInputLength(4);
  prompt.SetSpaceCharacterAllowed(false);
  prompt.SetPrompt("Year");
  Use([](QDialog& dialog) {
    Retype(*dialog.findChild<QLineEdit*>(), "20");
    EXPECT_TRUE(MessageOf([&] { dialog.accept(); }).contains("Year"));
    QTest::keyClicks(dialog.findChild<QLineEdit*>(), "315");
    dialog.accept();
  });
  EXPECT_EQ(prompt.GetText(), "2031");
}

TEST_F(PromptsDialogTest, AnEmptiedFieldStandsForTheDefaultTextThatItShows) {
  TzelDatasource& source = Connect();
  auto& shown = dynamic_cast<TzelText&>(*FLabel.AddObject(TzelLayoutObject::zelText));
  shown.GetDataLink()->SetZelDatasource(&source);
  shown.GetDataLink()->SetFieldName("name");
  TzelPrompt& year = AddPrompt("2031");
  year.SetInputLength(4);
  year.SetText("2030");
  TzelPrompt& article = AddPrompt("A-1");
  article.SetEditList(true);
  article.GetLookupDataLink().SetZelDatasource(&source);
  article.GetLookupDataLink().SetKeyField("code");
  article.SetText("007");
  Use([](QDialog& dialog) {
    for (QLineEdit* const field : dialog.findChildren<QLineEdit*>()) {
      Retype(*field, "");
      QTest::keyClick(field, Qt::Key_Backspace);
    }
    dialog.accept();
  });
  EXPECT_EQ(year.GetText(), "2031");
  EXPECT_EQ(article.GetText() + ' ' + shown.GetText(), "A-1 Pear");
}

TEST_F(PromptsDialogTest, StaysOpenForANumberThatAFormulaCannotRead) {
  TzelPrompt& price = AddPrompt("4");
  auto& formula = dynamic_cast<TzelFormula&>(*FLabel.AddObject(TzelLayoutObject::zelFormula));
  TzelFormulaConstructionItem& step = formula.GetFormulaConstruction().Add();
  step.SetOperation(&BuiltInOperation(TzelOperationType::optMultiplication));
  step.Operands().Add().GetDataLink()->SetVariable(&price);
  step.Operands().Add().SetConstValue("4");
  auto& shown = dynamic_cast<TzelText&>(*FLabel.AddObject(TzelLayoutObject::zelText));
  shown.GetDataLink()->SetVariable(&formula);
  FLabel.SetIsModified(false);
  Use([](QDialog& dialog) {
    Retype(*dialog.findChild<QLineEdit*>(), "5 EUR");
    EXPECT_TRUE(MessageOf([&] { dialog.accept(); }).contains("'5 EUR'"));
    EXPECT_TRUE(dialog.isVisible());
  });
  EXPECT_EQ(shown.GetText(), "16");
  EXPECT_FALSE(FLabel.IsModified());
}

TEST_F(PromptsDialogTest, TakesWhatWasTypedOnlyAsAWholeEntryOrWhereOthersAreAllowed) {
  TzelDatasource& source = Connect();
  auto& shown = dynamic_cast<TzelText&>(*FLabel.AddObject(TzelLayoutObject::zelText));
  const struct {
    bool LooksUp, IsShown, TakesOthers;
    const char* Typed;
    const char* Taken;
  } cases[] = {{false, false, false, "a-1", "A-1"}, {false, false, false, "08", nullptr},
               {false, false, true, "08", "08"},    {true, true, false, "0815", "0815"},
               {true, true, false, "08", nullptr},  {true, false, true, "08", "08"},
               {true, true, true, "08", nullptr},   {true, true, true, "0815", "0815"}};
  for (const auto& c : cases) {
    SCOPED_TRACE(&c - cases);
    TzelPrompt& prompt = AddPrompt("007");
    prompt.ChoiceList().SetStrings({"007", "0815", "A-1"});
    prompt.SetEditList(c.TakesOthers);
    if (c.LooksUp) {
      prompt.GetLookupDataLink().SetZelDatasource(&source);
      prompt.GetLookupDataLink().SetKeyField("code");
    }
    shown.GetDataLink()->SetZelDatasource(c.IsShown ? &source : nullptr);
    Use([&](QDialog& dialog) {
      auto& choices = *dialog.findChild<QComboBox*>();
      if (choices.isEditable()) choices.lineEdit()->selectAll();
      QTest::keyClicks(&choices, c.Typed);
      EXPECT_FALSE(IsRed(choices)) << "before the entry is complete";
      QTest::keyClick(&choices, Qt::Key_Tab);
      EXPECT_EQ(IsRed(choices), !c.Taken);
      if (c.Taken) return dialog.accept();
      EXPECT_TRUE(MessageOf([&] { dialog.accept(); }).contains("from its list"));
    });
    EXPECT_EQ(prompt.GetText(), c.Taken ? c.Taken : "007");
    prompt.Destroy();
  }
}

// The keys go to the list's window, as the platform sends them. Qt closes the list at the first
// event of a key, and the second one must not press OK or Cancel. Only a scanner's Enter does,
// because its first character has closed the list.
TEST_F(PromptsDialogTest, KeysInAnOpenListOnlyChooseFromIt) {
  TzelDatasource& source = Connect();
  const struct {
    std::vector<Qt::Key> Keys;
    const char* Shown;
    bool EntersValues;
  } cases[] = {{{Qt::Key_Down, Qt::Key_Return}, "0815", false},
               {{Qt::Key_Down, Qt::Key_Enter}, "0815", false},
               {{Qt::Key_Down, Qt::Key_F4}, "007", false},
               {{Qt::Key_Down, Qt::Key_Escape}, "007", false},
               {{Qt::Key_0, Qt::Key_8, Qt::Key_1, Qt::Key_5, Qt::Key_Return}, "0815", true}};
  for (const bool looksUp : {false, true}) {
    for (const bool takesOthers : {false, true}) {
      TzelPrompt& prompt = AddPrompt("007");
      prompt.ChoiceList().SetStrings({"007", "0815", "A-1"});
      prompt.SetEditList(takesOthers);
      if (looksUp) {
        prompt.GetLookupDataLink().SetZelDatasource(&source);
        prompt.GetLookupDataLink().SetKeyField("code");
      }
      for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        prompt.SetDefaultText("007");
        prompt.SetText("007");
        Use([&](QDialog& dialog) {
          auto& list = *dialog.findChild<QComboBox*>();
          list.showPopup();
          QCoreApplication::processEvents();  // gives the list the focus
          QWindow* const window = list.view()->window()->windowHandle();
          for (const Qt::Key key : c.Keys) QTest::keyClick(window, key);
          EXPECT_EQ(list.currentText(), c.Shown);
          EXPECT_EQ(dialog.isVisible(), !c.EntersValues);
        });
        EXPECT_EQ(prompt.GetText(), c.EntersValues ? c.Shown : "007");
      }
      prompt.Destroy();
    }
  }
}

TEST_F(PromptsDialogTest, LookupWinsOverChoicesAndMovesToItsRecord) {
  TzelDatasource& source = Connect();
  TzelPrompt& prompt = AddPrompt("x");
  prompt.ChoiceList().Add("x");
  prompt.GetLookupDataLink().SetZelDatasource(&source);
  prompt.GetLookupDataLink().SetKeyField("code");
  Use([](QDialog& dialog) {
    Choose(*dialog.findChild<QComboBox*>(), "A-1");
    dialog.accept();
  });
  EXPECT_EQ(prompt.GetText(), "A-1");
  EXPECT_EQ(source.Dataset().RecNo(), 3);

  prompt.SetLastValue("a-1");
  source.Dataset().First();
  Use([](QDialog& dialog) { dialog.accept(); });
  EXPECT_EQ(source.Dataset().RecNo(), 3);
}

TEST_F(PromptsDialogTest, OfTwoLookupsInOneTableTheLastChoiceCounts) {
  TzelDatasource& source = Connect();
  for (const auto& [field, value] : {std::pair("code", "007"), {"name", "Pear"}}) {
    TzelPrompt& prompt = AddPrompt(value);
    prompt.GetLookupDataLink().SetZelDatasource(&source);
    prompt.GetLookupDataLink().SetKeyField(field);
  }
  Use([](QDialog& dialog) {
    Choose(*dialog.findChild<QComboBox*>(), "0815");
    dialog.accept();
  });
  EXPECT_EQ(source.Dataset().RecNo(), 2);
}

TEST_F(PromptsDialogTest, ListsTheRecordsThatTheOtherPromptsSelect) {
  TzelDatasource& source = Connect("SELECT * FROM items WHERE qty >= :Least");
  source.DBParameters().Assign({{"Least", 0}});
  TzelPrompt& least = AddPrompt("1");
  least.SetName("Least");
  TzelPrompt& article = AddPrompt("A-1");
  article.GetLookupDataLink().SetZelDatasource(&source);
  article.GetLookupDataLink().SetKeyField("code");
  FLabel.GetDBConnections().CheckForDependencies();
  source.Dataset().SetRecNo(2);
  FLabel.SetIsModified(false);
  const auto enterLeast = [](QDialog& dialog) {
    auto& articles = *dialog.findChild<QComboBox*>();
    EXPECT_EQ(articles.count(), 3);
    Retype(*dialog.findChild<QLineEdit*>(), "3");
    QTest::keyClick(dialog.findChild<QLineEdit*>(), Qt::Key_Tab);
    EXPECT_EQ(articles.count(), 1);
    EXPECT_TRUE(IsRed(articles));
  };

  Use(enterLeast);
  EXPECT_EQ(least.GetText() + article.GetText(), "1A-1");
  EXPECT_EQ(source.Dataset().RecordCount(), 3);
  EXPECT_EQ(source.Dataset().RecNo(), 2);
  EXPECT_FALSE(FLabel.IsModified());

  Use([&](QDialog& dialog) {
    enterLeast(dialog);
    EXPECT_TRUE(MessageOf([&] { dialog.accept(); }).contains("from its list"));
    Choose(*dialog.findChild<QComboBox*>(), "007");
    dialog.accept();
  });
  EXPECT_EQ(source.Dataset().FieldByName("code").AsString(), "007");
}

}  // namespace
}  // namespace orv
