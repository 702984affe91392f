// The settings of a prompt.
#pragma once

#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "plugins/designer/properties/page/property_page.h"

class QPushButton;

namespace orv {

class TPromptGroup : public TPropertyPage {
 public:
  TPromptGroup();

  bool AppliesTo(const TZWDeShapeBase& object) const override {
    return IsOneOf<TzelPrompt>(object);
  }
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  bool IsTouched() const override;
  void Store(TZWDeShapeBase& object) override;
  TPageHelp Help() const override { return {N_("Prompt settings"), Tr("@Prompt help text")}; }

 protected:
  void Load(TZWDeShapeBase& object) override;
  void Unload() override;

 private:
  void AddTexts(QFormLayout& form);
  void AddRepetition(QFormLayout& form);
  void AddButtons(QBoxLayout& column);
  void DefaultTextEdited();
  void LimitDefaultText();
  void EnableFields();
  void AskForMask();
  void AskForChoices();
  void AskForCompoundPrompts();
  void StoreCompoundPrompts(TzelPrompt& prompt) const;

  TBinder<TzelPrompt> FBinder;
  TFormField* FUse = nullptr;
  TFormField* FDefaultText = nullptr;
  TFormField* FDisplayText = nullptr;
  TFormField* FInputLength = nullptr;
  TFormField* FDeletePrevious = nullptr;
  std::array<TFormField*, 3> FStandaloneFields{};
  QPushButton* FCompoundButton = nullptr;
  QString FLastDefaultText;

  TzelPrompt* FTmpPrompt = nullptr;  // the prompt whose settings are shown
  // Settings from other dialogs. Each is set once the user has changed it.
  std::optional<TzelPromptMaskRec> FPromptMask;
  std::unique_ptr<TzelPrompt, DestroyShape> FChoiceEditPrompt;
  std::unique_ptr<TzelCompoundPrompts> FCompoundPrompts;
};

}  // namespace orv
