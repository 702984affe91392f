#include "common/testing/print_qt.h"
#include "model/document/prompts/prompt.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/tools/compound_prompts/compound_prompts_plugin.h"
#include "plugins/tools/wizard_parts/testing/wizard_fixture.h"

namespace orv::multiprompts {
namespace {

using namespace testing;

class CompoundPromptsEditor : public WizardTest<TzelplgMultiPrompts> {
 protected:
  TzelPrompt& AddPrompt(const char* name, TzelPromptUse use = TzelPromptUse::zelpuFormular) {
    auto& prompt = AddObject<TzelPrompt>(TzelLayoutObject::zelPrompt, name);
    prompt.SetPromptUse(use);
    return prompt;
  }
  TzelCompoundPrompts& Copy() { return *std::get<TzelCompoundPrompts*>(Wizard.GetWizardParam()); }
};

TEST_F(CompoundPromptsEditor, EditsOnlyItsCopyAndOffersEachPromptOnce) {
  for (const char* const name : {"A", "B", "C"}) AddPrompt(name);
  AddPrompt("AtThePrinter", TzelPromptUse::zelpuStandAlone);
  const TModalResult result = Run(&Label().GetCompoundPrompts(), [](QDialog& window) {
    auto& tree = *window.findChild<QTreeWidget*>();
    auto& prompts = Control<QComboBox>(window, "Prompt name");
    EXPECT_FALSE(ActionOf(window, "actDelete").isEnabled());
    ActionOf(window, "actNewCompoundPrompt").trigger();
    Type(window, "PromptText", "Size");
    Type(window, "AdditionalText", "in mm");
    ActionOf(window, "actNewPromptAssociation").trigger();
    Choose(prompts, "A");
    Choose(prompts, "B");
    ActionOf(window, "actNewPromptAssociation").trigger();
    EXPECT_EQ(Rows(tree), (QStringList{"Size   in mm", "B", "Choose a prompt"}));
    EXPECT_EQ(Items(prompts), QStringList{"C"});
    Choose(prompts, "C");
    Type(window, "Suffix", "mm");
    Type(window, "Display width", "25");
    Click(window, "Top");
    EXPECT_FALSE(ActionOf(window, "actDown").isEnabled());
    ActionOf(window, "actUp").trigger();
    EXPECT_FALSE(ActionOf(window, "actUp").isEnabled());
    SelectRow(tree, "B");
    ActionOf(window, "actDelete").trigger();
    EXPECT_EQ(tree.currentItem()->text(0), "C");
    window.accept();
  });

  EXPECT_EQ(result, TModalResult::mrOk);
  EXPECT_EQ(Label().GetCompoundPrompts().Count(), 0);
  ASSERT_EQ(Copy().GetItem(0).Count(), 1);
  const TzelCompoundPromptItem& association = Copy().GetItem(0).PromptList().GetItem(0);
  EXPECT_EQ(association.FindPrompt()->Name() + association.Suffix(), "Cmm");
  EXPECT_EQ(association.Width(), 25);
  EXPECT_EQ(association.PrefixPosition(), TzelCompoundPromptPrefixPosition::zelcpppTop);
}

TEST_F(CompoundPromptsEditor, TheCopyBelongsToTheDocumentOfEachStart) {
  EXPECT_EQ(Wizard.StartWizard(), TModalResult::mrNone);
  Run(&Label().GetCompoundPrompts(), [](QDialog&) {});
  ASSERT_TRUE(Documents().CloseQuery(*Document));
  Document = &Documents().NewDocument();
  Label().GetCompoundPrompts().Add().Add().SetPromptID(AddPrompt("Lot").ID());
  Run(&Label().GetCompoundPrompts(),
      [](QDialog& window) { EXPECT_EQ(Rows(*window.findChild<QTreeWidget*>()).back(), "Lot"); });
  EXPECT_EQ(Copy().Document(), &Label());
}

TEST_F(CompoundPromptsEditor, EveryPageFitsASmallScreenAndCutsNoText) {
  AddPrompt("Lot");
  InEachLanguage([&] {
    Run(&Label().GetCompoundPrompts(), [](QDialog& window) {
      ActionOf(window, "actNewCompoundPrompt").trigger();
      LookAt("compound", window);
      ActionOf(window, "actNewPromptAssociation").trigger();
      Choose(window, "Prompt name", "Lot");
      Click(window, "Help");
      LookAt("association", window);
    });
  });
}

}  // namespace
}  // namespace orv::multiprompts
