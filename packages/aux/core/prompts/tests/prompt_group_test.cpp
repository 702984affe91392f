#include "packages/aux/core/prompts/prompt_group.h"

#include <QAbstractItemView>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QTest>
#include <QWheelEvent>

#include "drawing/editor/editor.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "model/testing/widget_fixture.h"
#include "packages/framework/testing/window_review.h"

namespace orv::testing {
namespace {

class PromptGroupTest : public WidgetTest {
 protected:
  PromptGroupTest() {
    Group.SetObjectsDB(&Document);
    Group.OnPromptChange = [this](auto&, TzelPrompt& prompt) { Changes += prompt.GetText(); };
  }

  TzelPrompt& AddPrompt(const QString& name, const QString& text) {
    auto& prompt = Add<TzelPrompt>();
    prompt.SetName(name);
    prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
    prompt.SetDefaultText(text);
    return prompt;
  }

  TzelPrompt& AddLookup(TzelDatasource& source, const QString& listFields) {
    TzelPrompt& prompt = AddPrompt("Article", "007");
    TzelLookupDatalink& link = prompt.GetLookupDataLink();
    link.SetZelDatasource(&source);
    link.SetKeyField("code");
    link.SetListFields(listFields);
    link.SetSorted(true);
    return prompt;
  }

  static void Enter(TPromptInput& input, const QString& text) {
    input.LineEdit()->selectAll();
    QTest::keyClicks(&input.Control(), text);
    QFocusEvent leave(QEvent::FocusOut, Qt::TabFocusReason);
    QCoreApplication::sendEvent(&input.Control(), &leave);
  }
  static QComboBox& ComboOf(TzelCustomPromptBox& box) {
    return dynamic_cast<QComboBox&>(box.Edit()->Control());
  }

  TPromptListView List;
  TzelPromptGroupItem Group{List};
  QStringList Changes;
};

TEST_F(PromptGroupTest, TypedValueReachesTheLabelThroughTheMaskAndWithoutUndo) {
  TzelPrompt& prompt = AddPrompt("Price", "100");
  prompt.SetInputLength(3);
  prompt.SetMaskAllowedChars(TzelPromptMaskAllowedChars::zelPromptMCharsDigits);
  const TSampleText& text = Showing(prompt);
  TZWDeEditor editor;
  Document.SetSurface(&editor);
  TzelCustomPromptBox& box = Group.Add(MakePromptBox(prompt));
  EXPECT_EQ(box.findChild<QLabel*>()->text(), "Price");

  // The value that an empty entry stands for.
  EXPECT_EQ(box.Edit()->LineEdit()->placeholderText(), "100");
  Enter(*box.Edit(), "2x995");
  Enter(*box.Edit(), "299");
  EXPECT_EQ(text.GetText(), "299");
  EXPECT_EQ(prompt.LastValue(), "299");
  EXPECT_EQ(Changes, QStringList{"299"});
  EXPECT_FALSE(editor.CanUndo());
  Document.SetSurface(nullptr);
}

TEST_F(PromptGroupTest, SelectionBoxFollowsItsPromptAndGoesOnCommitting) {
  TzelPrompt& prompt = AddPrompt("Size", "L");
  prompt.ChoiceList().SetStrings({"L", "M"});
  TzelCustomPromptBox& box = Group.Add(MakePromptBox(prompt));
  QTest::keyClick(&ComboOf(box), Qt::Key_Down);

  prompt.SetEditList(true);
  prompt.ChoiceList().Add("S");
  box.DoDisplayUpdate();
  box.DoDisplayUpdate();
  EXPECT_EQ(ComboOf(box).count(), 3);
  Enter(*box.Edit(), "XL");
  EXPECT_EQ(Changes, (QStringList{"M", "XL"}));

  prompt.ChoiceList().Clear();
  EXPECT_FALSE(box.Suits(prompt));
}

TEST_F(PromptGroupTest, AWordThatAFixedListLacksStaysInSightUntilAnotherIsChosen) {
  TzelPrompt& prompt = AddPrompt("Size", "M");
  prompt.ChoiceList().SetStrings({"L", "M"});
  TzelCustomPromptBox& box = Group.Add(MakePromptBox(prompt));
  QTest::keyClicks(&ComboOf(box), "XL");
  QTest::keyClick(&ComboOf(box), Qt::Key_Return);
  for (TzelCustomPromptBox* const shown : {&box, &Group.Add(MakePromptBox(prompt))}) {
    EXPECT_EQ(ComboOf(*shown).currentIndex(), -1);
    EXPECT_EQ(ComboOf(*shown).placeholderText(), "XL");
    EXPECT_EQ(ComboOf(*shown).palette().color(QPalette::PlaceholderText), Qt::red);
  }
  QTest::keyClick(&ComboOf(box), 'l');
  QTest::keyClick(&ComboOf(box), Qt::Key_Return);
  EXPECT_EQ(prompt.GetText(), "L");
  EXPECT_NE(ComboOf(box).palette().color(QPalette::PlaceholderText), Qt::red);

  // The list of boxes is scrolled.
  QWheelEvent notch({5, 5}, {}, {}, {0, -120}, {}, {}, Qt::NoScrollPhase, false);
  QCoreApplication::sendEvent(&ComboOf(box), &notch);
  EXPECT_EQ(prompt.GetText(), "L");

  // An emptied list would print the entry of before.
  for (const Qt::Key key : {Qt::Key_M, Qt::Key_Backspace, Qt::Key_Backspace, Qt::Key_Delete})
    QTest::keyClick(&ComboOf(box), key);
  EXPECT_EQ(ComboOf(box).currentText(), "L");
}

TEST_F(PromptGroupTest, TypingIntoAnOpenListReplacesTheEntry) {
  for (const bool takesOthers : {false, true}) {
    TzelPrompt& prompt = AddPrompt(takesOthers ? "Any" : "Listed", "B2");
    prompt.ChoiceList().SetStrings({"A10", "A1", "B2"});
    prompt.SetEditList(takesOthers);
    TzelCustomPromptBox& box = Group.Add(MakePromptBox(prompt));
    List.show();
    List.activateWindow();
    QComboBox& combo = ComboOf(box);
    combo.setFocus();
    QTest::keyClick(&combo, 'a');  // does not count, because the list opens
    combo.showPopup();
    // The keys of a scanner still go to the list after it has closed.
    QTest::keyClicks(combo.view(), "a1");
    EXPECT_FALSE(combo.view()->isVisible());
    QTest::keyClick(combo.view(), Qt::Key_Return);
    EXPECT_EQ(prompt.GetText(), takesOthers ? "a1" : "A1");
    Group.Clear();
  }
}

TEST_F(PromptGroupTest, LookupGivesTheKeyOfTheChosenRecordAndMarksUnknownOnes) {
  const TSampleDatabase database(TDatabaseKind::SQLite);
  TzelDatasource& source = AddDatasource(database.ConnectionString(), "SELECT * FROM items");
  source.Open();
  TzelPrompt& prompt = AddLookup(source, "price;name");
  prompt.SetEditList(true);
  const TSampleText& name = Showing(source, "name");
  TzelCustomPromptBox& box = Group.Add(MakePromptBox(prompt));
  QComboBox& combo = ComboOf(box);

  // The list is sorted by price, so the first record is its second entry.
  EXPECT_EQ(combo.currentIndex(), 1);
  QTest::keyClick(&combo, Qt::Key_Up);
  EXPECT_EQ(prompt.GetText(), "A-1");
  EXPECT_EQ(name.GetText(), "Pear");
  EXPECT_NE(combo.palette().color(QPalette::Text), Qt::red);

  Enter(*box.Edit(), "nothing");
  EXPECT_EQ(prompt.GetText(), "nothing");
  EXPECT_EQ(combo.palette().color(QPalette::Text), Qt::red);
  EXPECT_NE(combo.view()->palette().color(QPalette::Text), Qt::red);

  int forced = 0;
  Group.OnForcePromptUpdate = [&](auto&, auto&) { ++forced; };
  prompt.SetDataBehavior(TzelDataBehavior::zeldbNone);
  EXPECT_EQ(combo.count(), 0);
  Enter(*box.Edit(), "007");
  EXPECT_EQ(forced, 1);
  EXPECT_EQ(prompt.GetText(), "nothing");
}

// The label would show the record of another article.
TEST_F(PromptGroupTest, AnEntryThatAnotherPromptTakesOffTheListCountsAsUnknown) {
  const TSampleDatabase database(TDatabaseKind::SQLite);
  TzelDatasource& source =
      AddDatasource(database.ConnectionString(), "SELECT * FROM items WHERE qty >= :Least");
  source.DBParameters().Assign({{"Least", 0}});
  TzelPrompt& least = AddPrompt("Least", "1");
  source.Open();
  TzelPrompt& article = AddLookup(source, "code");
  Document.GetDBConnections().CheckForDependencies();
  TPromptInput& input = *Group.Add(MakePromptBox(least)).Edit();
  const QComboBox& articles = ComboOf(Group.Add(MakePromptBox(article)));
  for (const bool isListed : {true, false, true}) {
    Enter(input, isListed ? "2" : "4");
    EXPECT_NE(HasUnlistedEntry(article), isListed);
    EXPECT_EQ(articles.palette().color(QPalette::PlaceholderText) == Qt::red, !isListed);
  }
}

TEST_F(PromptGroupTest, LookupThatCannotOpenIsReportedAndKeepsItsValue) {
  TzelDatasource& source = AddDatasource("", "SELECT 1");
  TzelPrompt& prompt = AddLookup(source, "code");
  prompt.SetEditList(true);
  Group.OnError = [&](auto&, TzelDBConnection& connection, auto&) {
    Errors += connection.ConnectionName();
  };
  TPromptInput& input = *Group.Add(MakePromptBox(prompt)).Edit();
  EXPECT_EQ(input.Text(), "007");
  EXPECT_EQ(Errors, QStringList{"Shop"});
  EXPECT_FALSE(source.IsOutdated());
  Enter(input, "0815");
  EXPECT_TRUE(source.IsOutdated()) << "the label shows the record of 007";
}

TEST_F(PromptGroupTest, CompoundBoxFindsEachInputByItsPrompt) {
  TzelPrompt& day = AddPrompt("Day", "1");
  TzelPrompt& month = AddPrompt("Month", "2");
  TzelPrompt& year = AddPrompt("Year", "3");
  day.SetActive(false);
  TzelCompoundPrompt& date = Document.GetCompoundPrompts().Add();
  for (const TzelPrompt* prompt : {&day, &month, &year}) date.Add().SetPromptID(prompt->ID());
  const TzelCompoundPromptItem& association = date.PromptList().GetItem(1);

  date.SetActive(false);
  EXPECT_EQ(Group.AddCompoundPrompt(association, -1), &date);
  EXPECT_EQ(Group.Count(), 0);
  date.SetActive(true);
  Group.AddCompoundPrompt(association, -1);
  Group.Insert(0, MakePromptBox(AddPrompt("Single", "")));
  EXPECT_EQ(Group.IndexOf(day), 1);
  EXPECT_EQ(Group.IndexOf("Year"), 1);
  EXPECT_EQ(Group.FindCompoundPrompt(association), &date);

  TzelCustomPromptBox& box = *Group.Get(1);
  month.SetLastValue("12");
  box.DoDisplayUpdate(month);
  box.SetText(year, "2031");
  EXPECT_EQ(box.Edit()->Text(), "12");
  EXPECT_EQ(box.FindEditBox(year)->Text(), "2031");

  Document.GetCompoundPrompts().Clear();
  EXPECT_EQ(Group.FindCompoundPrompt("Year"), nullptr);
  Group.Delete(year);
  EXPECT_EQ(Group.Count(), 1);
}

TEST_F(PromptGroupTest, BoxMayBeDeletedWhileItCommitsAndIsSilentAfterwards) {
  TzelPrompt& prompt = AddPrompt("Text", "a");
  TPromptInput& input = *Group.Add(MakePromptBox(prompt)).Edit();
  Group.OnPromptChange = [&](auto&, auto&) { Group.SetObjectsDB(nullptr); };
  Enter(input, "b");
  EXPECT_EQ(Group.Count(), 0);
  Enter(input, "c");
  EXPECT_EQ(prompt.GetText(), "b");
}

TEST_F(PromptGroupTest, BoxesFitASmallScreenAndCutNoText) {
  Group.Add(MakePromptBox(AddPrompt("Price", "100")));
  TzelPrompt& size = AddPrompt("Size", "L");
  size.ChoiceList().SetStrings({"L", "M"});
  Group.Add(MakePromptBox(size));
  TzelCompoundPrompt& period = Document.GetCompoundPrompts().Add();
  period.SetTitle("in days");
  for (const char* const name : {"From", "To"}) {
    TzelCompoundPromptItem& item = period.Add();
    item.SetPromptID(AddPrompt(name, "1").ID());
    item.SetPrefix(name);
    item.SetSuffix("d");
  }
  period.PromptList().GetItem(1).SetPrefixPosition(TzelCompoundPromptPrefixPosition::zelcpppTop);
  Group.AddCompoundPrompt(period.PromptList().GetItem(0), -1);
  List.resize(420, 320);
  List.show();
  InEachLanguage([&] { LookAt("boxes", List); });
}

}  // namespace
}  // namespace orv::testing
