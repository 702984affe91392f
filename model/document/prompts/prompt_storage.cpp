// Saving, undo and published properties of prompts.
#include "drawing/shapes/shape_guards.h"
#include "model/base/stored_fields.h"
#include "model/document/parts/document.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "model/document/roots/common_properties.h"

namespace orv {

using enum TzelPromptCase;
using enum TzelPromptMaskAllowedChars;

namespace {

constexpr const char* kUseNames[] = {"zelpuStandAlone", "zelpuFormular"};
constexpr const char* kCaseNames[] = {"zelPromptCaseNo", "zelPromptCaseLower",
                                      "zelPromptCaseUpper"};
constexpr const char* kAllowedNames[] = {"zelPromptMCharsAll", "zelPromptMCharsDigits",
                                         "zelPromptMCharsAlpha"};

}  // namespace

void TzelPrompt::Fields(auto& self, auto field) {
  field("Active", self.FActive);
  field("Use", self.FPromptUse, TzelPromptUse::zelpuFormular);
  field("AmountRepeat", self.FAmountRepeat);
  field("DefText", self.FDefaultText);
  field.Optional("DispTxt", self.FDisplayText, self.FDefaultText);
  field("Prompt", self.FPrompt);
  field("DelPrev", self.FDeletePrevious);
  field("RepeatIfRecNotFound", self.FRepeatIfRecordNotFound);
  field("InputLen", self.FMask.Length);
  field("EnterCount", self.FEnterCount);
  field("SpaceCharacterAllowed", self.FMask.SpaceCharAllowed);
  field("LastValue", self.FLastValue);
  field("EditList", self.FEditList);
}

void TzelPrompt::LoadSettings(pugi::xml_node node) {
  Fields(*this, xml::TReader{node});
  FDisplayText = xml::ReadText(node, "DispTxt", FDefaultText);
  FMask.Length = std::clamp(FMask.Length, 0, kLongestInput);
  FMask.ToCase = xml::ReadOrdinal(node, "PromptCase", zelPromptCaseNo, zelPromptCaseUpper);
  FMask.AllowedChars =
      xml::ReadOrdinal(node, "MaskAllowedChars", zelPromptMCharsAll, zelPromptMCharsAlpha);
  FChoiceList.LoadFromXML(node.child("ChoiceList"));
}

void TzelPrompt::SaveSettings(pugi::xml_node node) const {
  const xml::TWriter field{node};
  Fields(*this, field);
  field.Optional("PromptCase", FMask.ToCase);
  field.Optional("MaskAllowedChars", FMask.AllowedChars);
  if (FChoiceList.Count() > 0) field.Part("ChoiceList", FChoiceList.ClassName(), FChoiceList);
}

void TzelPrompt::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelLinkedWidget::LoadFromXML(node, keepID);
  LoadSettings(node);
  FLookup.LoadFromXML(node.child("DataLink"));
  Changed(true);
}

void TzelPrompt::SaveToXML(pugi::xml_node node) const {
  TzelLinkedWidget::SaveToXML(node);
  // The display text must not be stored as the text. It would then be loaded as a value and
  // printed.
  if (EnteredText().isEmpty()) node.child("Text").remove_children();
  SaveSettings(node);
  xml::TWriter{node}.Part("DataLink", FLookup.ClassName(), FLookup);
}

void TzelPrompt::SaveCompoundPrompts(pugi::xml_node node) const {
  if (IzelDocument* const document = DocumentOf(*this))
    document->GetCompoundPrompts().SaveToXML(node);
}

void TzelPrompt::RestoreCompoundPrompts(pugi::xml_node node) {
  if (IzelDocument* const document = DocumentOf(*this))
    document->GetCompoundPrompts().LoadFromXML(node);
}

template <recorded::TName Name>
constexpr TPublishedProperty TzelPrompt::UndoableAsWhole() {
  return UndoableState<Name, &TzelPrompt::SaveToXML, &TzelPrompt::Restore>();
}

const TPublishedProperty* TzelPrompt::FindUndoProperty(QStringView name) const {
  using T = TzelPrompt;
  static constexpr TPublishedProperty kUndo[] = {
      Undoable<&T::EnteredText, &T::SetText>("Text"),
      Undoable<&T::PromptUse, &T::SetPromptUse>("Use"),
      Undoable<&T::Question, &T::SetPrompt>("Prompt"),
      Undoable<&T::DeletePrevious, &T::SetDeletePrevious>("DelPrev"),
      Undoable<&T::RepeatIfRecordNotFound, &T::SetRepeatIfRecordNotFound>("RepeatIfRecNotFound"),
      Undoable<&T::InputLength, &T::SetInputLength>("InputLen"),
      Undoable<&T::AllowedChars, &T::SetMaskAllowedChars>("MaskAllowedChars"),
      UndoableState<"CompoundPrompt", &T::SaveCompoundPrompts, &T::RestoreCompoundPrompts>(),
      // The setters of these properties refuse values or change other settings, so undo restores
      // the whole prompt.
      UndoableAsWhole<"DefText">(), UndoableAsWhole<"DispTxt">(), UndoableAsWhole<"PromptCase">(),
      UndoableAsWhole<"EditList">(), UndoableAsWhole<"ChoiceList">(),
      UndoableAsWhole<"DataBehavior">(), UndoableAsWhole<"Settings">()};
  return FindUndo(kUndo, name, TzelLinkedWidget::FindUndoProperty(name));
}

const TPropertyTable& TzelPrompt::Published() const {
  using T = TzelPrompt;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Active, &T::SetActive>("Active", "Boolean", "", kBooleanNames),
      Publish<&T::GetPrompt, &T::SetPrompt>("Prompt", "string"),
      Publish<&T::DefaultText, &T::SetDefaultText>("DefaultText", "string"),
      Publish<&T::DisplayText, &T::SetDisplayText>("DisplayText", "string"),
      Publish<&T::EnterCount, &T::SetEnterCount>("EnterCount", "Integer"),
      Publish<&T::DeletePrevious, &T::SetDeletePrevious>("DeletePrevious", "Boolean", "",
                                                         kBooleanNames),
      Publish<&T::InputLength, &T::SetInputLength>("InputLength", "Integer"),
      Publish<&T::InputMask>("InputMask", "string"),
      Publish<&T::RepeatIfRecordNotFound, &T::SetRepeatIfRecordNotFound>(
          "RepeatIfRecordNotFound", "Boolean", "", kBooleanNames),
      Publish<&T::AmountRepeat, &T::SetAmountRepeat>("AmountRepeat", "Boolean", "", kBooleanNames),
      Publish<&T::SpaceCharacterAllowed, &T::SetSpaceCharacterAllowed>(
          "SpaceCharacterAllowed", "Boolean", "", kBooleanNames),
      Publish<&T::PromptUse, &T::SetPromptUse>("PromptUse", "TzelPromptUse", "", kUseNames),
      Publish<&T::GetLookupDataLink>("LookupDataLink", "TzelLookupDatalink"),
      Publish<&T::ChoiceList>("ChoiceList", "TzelPromptChoiceList"),
      Publish<&T::GetDataBehavior, &T::SetDataBehavior>("DataBehavior", "TzelDataBehavior", "",
                                                        kDataBehaviorNames),
      Publish<&T::AllowedChars, &T::SetMaskAllowedChars>(
          "AllowedChars", "TzelPromptMaskAllowedChars", "", kAllowedNames),
      Publish<&T::PromptCase, &T::SetPromptCase>("PromptCase", "TzelPromptCase", "", kCaseNames),
      Publish<&T::EditList, &T::SetEditList>("EditList", "Boolean", "", kBooleanNames)};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelLinkedWidget::Published()};
  return kTable;
}

}  // namespace orv
