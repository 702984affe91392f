#include "plugins/designer/properties/widgets/prompt_group.h"

#include <QBoxLayout>
#include <QLineEdit>
#include <QPushButton>

#include "drawing/shapes/shape_guards.h"
#include "model/document/objects_db.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/services.h"
#include "plugins/designer/properties/masks/mask_dialog.h"
#include "plugins/designer/properties/widgets/choice_list_editor.h"

namespace orv {
namespace {

using T = TzelPrompt;

void CopyChoices(T& from, T& to) {
  to.SetEditList(from.EditList());
  to.ChoiceList().Assign(from.ChoiceList());
  to.GetLookupDataLink().Assign(from.GetLookupDataLink());
}

}  // namespace

TPromptGroup::TPromptGroup() {
  auto* const column = new QVBoxLayout(this);
  QFormLayout& form = AddFormGroup(*column);
  FBinder.Add(form, {{N_("Active"),
                      controls::Check(),
                      {&T::Active, &T::SetActive},
                      {.Hint = N_("The computer does not ask for an inactive prompt")}},
                     {N_("PromptUse"),
                      controls::Choice({N_("zelpuStandAlone"), N_("zelpuFormular")}),
                      {&T::PromptUse, &T::SetPromptUse},
                      {.Field = &FUse, .OnEdit = [this] { EnableFields(); }}}});
  AddTexts(form);
  AddRepetition(form);
  AddButtons(*column);
  column->addStretch();
}

void TPromptGroup::AddTexts(QFormLayout& form) {
  FBinder.Add(
      form, {{N_("PromptText"),
              controls::Text(),
              {&T::GetPrompt, &T::SetPrompt},
              {.Hint = N_("This is the question who will be asked for"),
               .Placeholder = N_("Enter your prompt text here")}},
             {N_("DefaultText"),
              controls::Text(),
              {&T::DefaultText, &T::SetDefaultText},
              {.Hint = N_("Enter your default proposal text here"),
               .Field = &FDefaultText,
               .OnEdit = [this] { DefaultTextEdited(); },
               .Placeholder = N_("Enter your default proposal")}},
             {N_("DisplayText"),
              controls::Text(),
              {&T::DisplayText, &T::SetDisplayText},
              {.Hint = N_("In case of no default proposal, this text will be used in the designer"),
               .Field = &FDisplayText,
               .Placeholder = N_("Display text when default text empty")}},
             {N_("InputLength"),
              controls::Number({0, 99}),
              {&T::InputLength, &T::SetInputLength},
              {.Hint = N_("How many characters can be typed at most. 0 sets no limit."),
               .Field = &FInputLength,
               .OnEdit = [this] { LimitDefaultText(); }}}});
}

void TPromptGroup::AddRepetition(QFormLayout& form) {
  FBinder.Add(form,
              {{N_("EnterCount"),
                controls::Number({0, 999}, N_("label(s)")),
                {&T::EnterCount, &T::SetEnterCount},
                {.Field = &FStandaloneFields[0]}},
               {N_("DeletePrevious"),
                controls::Check(),
                {&T::DeletePrevious, &T::SetDeletePrevious},
                {.Hint = N_("Empty the input between repeated labels"),
                 .Field = &FDeletePrevious,
                 .OnEdit = [this] { EnableFields(); }}},
               {N_("RepeatIfRecordNotFound"),
                controls::Check(),
                {&T::RepeatIfRecordNotFound, &T::SetRepeatIfRecordNotFound},
                {.Hint = N_("Repeats the prompt if a record could not be found in the database"),
                 .Field = &FStandaloneFields[1]}},
               {N_("AmountRepeat"),
                controls::Check(),
                {&T::AmountRepeat, &T::SetAmountRepeat},
                {.Hint = N_("Repeats the prompt when the device asks for the amount of labels"),
                 .Field = &FStandaloneFields[2]}}});
}

void TPromptGroup::AddButtons(QBoxLayout& column) {
  FCompoundButton = MakePushButton(N_("Compound prompts"), N_("Edit the compound prompts list"),
                                   [this] { AskForCompoundPrompts(); });
  auto* const row = new QHBoxLayout;
  column.addLayout(row);
  row->addWidget(MakePushButton(N_("InputMask"), N_("Sets which characters can be typed"),
                                [this] { AskForMask(); }));
  row->addWidget(MakePushButton(N_("ChoiceList"),
                                N_("Sets the values that the operator can choose from"),
                                [this] { AskForChoices(); }));
  row->addWidget(FCompoundButton);
  row->addStretch();
}

void TPromptGroup::Load(TZWDeShapeBase& object) {
  FTmpPrompt = &static_cast<T&>(object);
  FBinder.Load(*FTmpPrompt);
  FLastDefaultText = FTmpPrompt->DefaultText();
  FCompoundButton->setVisible(services::CompoundPromptsPluginExists());
  LimitDefaultText();
  EnableFields();
}

void TPromptGroup::Unload() {
  FTmpPrompt = nullptr;
  // Otherwise the text of the next prompt could be cut.
  FDefaultText->Control<QLineEdit>().setMaxLength(INT_MAX);
  FPromptMask.reset();
  FChoiceEditPrompt.reset();
  FCompoundPrompts.reset();
}

void TPromptGroup::DefaultTextEdited() {
  const QString before = std::exchange(FLastDefaultText, FDefaultText->Value<QString>());
  if (FDisplayText->Value<QString>() == before) FDisplayText->Set(FLastDefaultText);
  LimitDefaultText();
}

// Limits the length of the default text while typing. A text that is already longer is not cut.
void TPromptGroup::LimitDefaultText() {
  auto& edit = FDefaultText->Control<QLineEdit>();
  const int length = FInputLength->Value<int>();
  const int limit = length > 0 ? std::max(length, static_cast<int>(edit.text().size())) : INT_MAX;
  if (limit == edit.maxLength()) return;
  const int position = edit.cursorPosition();
  edit.setMaxLength(limit);
  edit.setCursorPosition(position);
}

void TPromptGroup::EnableFields() {
  for (TFormField* const field : FStandaloneFields)
    field->SetEnabled(FUse->Value<TzelPromptUse>() == TzelPromptUse::zelpuStandAlone);
  FDefaultText->SetEnabled(!FDeletePrevious->Value<bool>());
}

void TPromptGroup::AskForMask() {
  TzelPromptMaskRec mask =
      FPromptMask.value_or(TzelPromptMaskRec{0, FTmpPrompt->SpaceCharacterAllowed(),
                                             FTmpPrompt->AllowedChars(), FTmpPrompt->PromptCase()});
  mask.Length = FInputLength->Value<int>();
  if (!ShowMaskDialog(this, mask)) return;
  FPromptMask = mask;
  FInputLength->Set(mask.Length);
  LimitDefaultText();
}

void TPromptGroup::AskForChoices() {
  auto edited = MakeShape<T>();
  CopyChoices(FChoiceEditPrompt ? *FChoiceEditPrompt : *FTmpPrompt, *edited);
  if (ShowChoiceList(this, Session().Document, *edited, FUse->Value<TzelPromptUse>()) ==
      TModalResult::mrOk)
    FChoiceEditPrompt = std::move(edited);
}

void TPromptGroup::AskForCompoundPrompts() {
  auto edited =
      std::make_unique<TzelCompoundPrompts>(static_cast<IzelDocument*>(&Session().Document));
  edited->DependenciesUpdate = false;
  edited->Assign(FCompoundPrompts ? *FCompoundPrompts : Session().Document.GetCompoundPrompts());
  if (services::RunCompoundPromptsWizard(*edited)) FCompoundPrompts = std::move(edited);
}

bool TPromptGroup::IsTouched() const {
  return TPropertyPage::IsTouched() || FPromptMask || FChoiceEditPrompt || FCompoundPrompts;
}

void TPromptGroup::Store(TZWDeShapeBase& object) {
  auto& prompt = static_cast<T&>(object);
  const TShapeUpdate update(prompt);
  StoreRows(FBinder, prompt);
  if (FPromptMask) {
    prompt.SetSpaceCharacterAllowed(FPromptMask->SpaceCharAllowed);
    // The allowed characters are set first, because a prompt that only accepts digits cannot have a
    // letter case.
    prompt.SetMaskAllowedChars(FPromptMask->AllowedChars);
    prompt.SetPromptCase(FPromptMask->ToCase);
  }
  if (FChoiceEditPrompt) {
    TzelLookupDatalink& link = prompt.GetLookupDataLink();
    const std::pair before(link.zelDatasource(), link.KeyField());
    CopyChoices(*FChoiceEditPrompt, prompt);
    // The text was set before the table in which it selects the record. An empty one selects none.
    const QString entry = prompt.GetSourceValue().toString();
    if (!entry.isEmpty() && before != std::pair(link.zelDatasource(), link.KeyField()))
      link.DoLocate(entry);
  }
  if (FCompoundPrompts) StoreCompoundPrompts(prompt);
}

void TPromptGroup::StoreCompoundPrompts(TzelPrompt& prompt) const {
  TzelCompoundPrompts& prompts = Session().Document.GetCompoundPrompts();
  const auto change = [&] { prompts.Assign(*FCompoundPrompts); };
  // A new prompt is not in the document yet, so it cannot record undo steps. Another prompt of the
  // document records the change.
  TzelPrompt* const recorder =
      IsNewObject(prompt) ? Session().Document.WidgetList().Find<T>() : &prompt;
  recorder ? recorder->IncludeCompoundPromptInActionHistory(change) : change();
}

}  // namespace orv
