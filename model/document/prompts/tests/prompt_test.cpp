#include "model/document/prompts/prompt.h"

#include "model/document/database/testing/sample_databases.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

using enum TzelDataBehavior;
using ::testing::ElementsAre;

class Prompt : public WidgetTest {
 protected:
  TzelPrompt& prompt = Add<TzelPrompt>();
};

TEST_F(Prompt, ShowsItsDisplayTextOnlyInTheDesigner) {
  EXPECT_EQ(prompt.GetPrompt(), "Prompt1");
  EXPECT_FALSE(XmlOf(prompt).contains("DispTxt"));
  Showing(prompt).SetName("Shown");
  prompt.SetDefaultText("");
  const auto loaded = Reload();
  const auto& copy = Named<TzelPrompt>(*loaded, "Prompt1");
  const auto& shown = Named<TSampleText>(*loaded, "Shown");
  EXPECT_EQ(shown.GetText(), "Prompt");
  loaded->SetDBState(DBState::odbInPrinting);
  EXPECT_EQ(copy.GetText(), "");
  EXPECT_THAT(Print(*loaded, shown, 1), ElementsAre(""));
  loaded->SetDBState({});
  EXPECT_EQ(shown.GetText(), "Prompt");
}

TEST_F(Prompt, ForgetsWhatWasEnteredAfterARun) {
  const auto& text = Showing(prompt);
  prompt.SetDefaultText("A1");
  EXPECT_EQ(prompt.DisplayText(), "A1");
  prompt.SetDeletePrevious(true);
  Document.SetShapeTextByName("Prompt1", "B2", true);
  EXPECT_EQ(prompt.DefaultValue(), "B2");
  EXPECT_THAT(Print(Document, text, 2), ElementsAre("B2", "B2"));
  EXPECT_EQ(prompt.DefaultValue(), "A1");
  EXPECT_EQ(text.GetText(), "A1");
}

TEST_F(Prompt, BuildsItsInputMask) {
  prompt.SetInputLength(5);
  prompt.SetMaskAllowedChars(TzelPromptMaskAllowedChars::zelPromptMCharsDigits);
  prompt.SetPromptCase(TzelPromptCase::zelPromptCaseUpper);
  EXPECT_EQ(prompt.InputMask(), "00000");
  prompt.SetMaskAllowedChars(TzelPromptMaskAllowedChars::zelPromptMCharsAlpha);
  prompt.SetPromptCase(TzelPromptCase::zelPromptCaseUpper);
  prompt.SetSpaceCharacterAllowed(true);
  EXPECT_EQ(prompt.InputMask(), ">lllll");
  prompt.SetInputLength(250);
  EXPECT_EQ(prompt.InputLength(), 200);
}

TEST_F(Prompt, KeepsToItsChoicesInAnyScript) {
  prompt.ChoiceList().SetStrings({"Ã¤", "Blue"});
  EXPECT_EQ(prompt.GetText(), "Blue");
  prompt.SetEditList(true);
  prompt.SetText("Green");
  prompt.SetEditList(false);
  EXPECT_EQ(prompt.GetText(), "Blue");
  EXPECT_THAT(Named<TzelPrompt>(*Reload(), "Prompt1").ChoiceList().Strings(),
              ElementsAre("Blue", "Ã¤"));
  prompt.ChoiceList().Add("红");
  EXPECT_THAT(Named<TzelPrompt>(*Reload(), "Prompt1").ChoiceList().Strings(),
              ElementsAre("Blue", "Ã¤", "红"));
  prompt.SetDataBehavior(zeldbNone);
  EXPECT_EQ(prompt.ChoiceList().Count(), 0);
}

TEST_F(Prompt, LooksItsEntryUpInADatasource) {
  const TSampleDatabase sample(TDatabaseKind::SQLite);
  TzelDatasource& items = AddDatasource(sample.ConnectionString(), "SELECT * FROM items");
  const auto& name = Showing(items, "name");
  TzelLookupDatalink& lookup = prompt.GetLookupDataLink();
  lookup.SetZelDatasource(&items);
  EXPECT_FALSE(lookup.DoLocate("007"));
  items.Open();
  lookup.SetKeyField("missing");
  lookup.SetActive(true);
  EXPECT_FALSE(lookup.GetActive());

  const std::tuple<QString, QString, QString> cases[] = {{"code", "a-1", "Pear"},
                                                         {"price", "1000000", "It's"},
                                                         {"price", "19,990", "Äpfel"},
                                                         {"packed", "24.12.31", "It's"},
                                                         {"id", "03", "Pear"}};
  for (const auto& [key, entry, found] : cases) {
    lookup.SetKeyField(key);
    prompt.SetText(entry);
    EXPECT_TRUE(prompt.LocateResult());
    EXPECT_EQ(name.GetText(), found);
  }
  prompt.SetText("4");
  EXPECT_FALSE(prompt.LocateResult());
  prompt.SetDefaultText("2");
  prompt.SetText("");
  EXPECT_EQ(name.GetText(), "It's") << "shows the default text";

  lookup.SetActive(true);
  items.SetSQLText("SELECT * FROM items WHERE id > 1");
  EXPECT_EQ(lookup.GetDataset().RecordCount(), 2);
  const auto loaded = Reload();
  EXPECT_EQ(Named<TzelPrompt>(*loaded, "Prompt1").GetLookupDataLink().zelDatasource(),
            loaded->FindDatasourceByID(items.ID()));

  prompt.SetActive(false);
  Document.GetDBConnections().Clear();
  EXPECT_EQ(lookup.zelDatasource(), nullptr);
  EXPECT_EQ(prompt.GetDataBehavior(), zeldbNone);
}

TEST_F(Prompt, KnowsItsPlaceInACompoundPrompt) {
  TzelCompoundPrompts& compounds = Document.GetCompoundPrompts();
  compounds.Add().SetName("CompoundPrompt2");
  TzelCompoundPrompt& compound = compounds.Add();
  EXPECT_EQ(compound.Name(), "CompoundPrompt1");
  compound.SetActive(false);
  compound.Add();
  compound.Add().SetPromptID(prompt.ID());
  EXPECT_EQ(prompt.CompoundPromptItem(), &compound.PromptList().GetItem(1));

  const auto loaded = Reload();
  EXPECT_EQ(loaded->GetCompoundPrompts().GetItem(1).Count(), 1);
  EXPECT_EQ(loaded->GetCompoundPrompts().IndexOfAssociation(
                *Named<TzelPrompt>(*loaded, "Prompt1").CompoundPromptItem()),
            1);
  {
    TzelCompoundPrompts copy(&Document);
    copy.DependenciesUpdate = false;
    copy.Assign(compounds);
    EXPECT_FALSE(copy.GetItem(1).Active());
    EXPECT_EQ(copy.IndexOfPrompt("Prompt1"), 1);
    compounds.Assign(copy);
  }
  EXPECT_EQ(compounds.IndexOfAssociation(*prompt.CompoundPromptItem()), 1);

  prompt.SetActive(false);
  compounds.GetItem(1).PromptList().GetItem(1).SetPromptID(0);
  EXPECT_EQ(prompt.CompoundPromptItem(), nullptr);
}

}  // namespace
}  // namespace orv::testing
