#include "model/document/prompts/prompt.h"

#include "drawing/shapes/shape_guards.h"
#include "model/document/parts/document.h"
#include "model/document/prompts/compound_prompt.h"

namespace orv {

using enum TzelDataBehavior;

const TZWDeShapeClass TzelPrompt::kClass{"TzelPrompt",
                                         [] { return ShapePtr(MakeShape<TzelPrompt>()); }};

TzelPrompt::TzelPrompt() {
  FChoiceList.OnChange = [this] { CheckValueAgainstEditList(); };
}

QString TzelPrompt::EnteredText() const {
  const QString text = TzelLinkedWidget::GetText();
  return text.isEmpty() ? FDefaultText : text;
}

QString TzelPrompt::GetText() const {
  const QString text = EnteredText();
  const IzelDocument* const document = text.isEmpty() ? DocumentOf(*this) : nullptr;
  return document && !document->GetDBState().Contains(DBState::odbInPrinting) ? FDisplayText : text;
}

void TzelPrompt::SetText(const QString& value) {
  if (value == TzelLinkedWidget::GetText()) return;
  if (GetDataBehavior() == zeldbOLEDatabase)
    FLocateResult = FLookup.DoLocate(value.isEmpty() ? FDefaultText : value);
  TzelLinkedWidget::SetText(value);
}

void TzelPrompt::SetActive(bool value) {
  SetRecorded(*this, FActive, value, "Active");
}

void TzelPrompt::SetPromptUse(TzelPromptUse value) {
  SetRecorded(*this, FPromptUse, value, "Use", [&] {
    if (value == TzelPromptUse::zelpuStandAlone) SetCompoundPromptItem(nullptr);
  });
}

void TzelPrompt::SetPrompt(const QString& value) {
  SetRecorded(*this, FPrompt, value, "Prompt");
}

void TzelPrompt::SetDefaultText(const QString& value) {
  if (value == FDefaultText && FLastValue.isEmpty()) return;
  RecordChange(*this, "DefText", [&] {
    FLastValue.clear();
    if (!value.isEmpty() && FDisplayText == FDefaultText) SetDisplayText(value);
    if (GetText() == FDefaultText) SetText(value);
    FDefaultText = value;
  });
}

void TzelPrompt::SetDisplayText(const QString& value) {
  const QString text = GetText();
  const bool showsDisplayText = text.isEmpty() || (text == FDisplayText && text != FDefaultText);
  SetRecorded(*this, FDisplayText, value, "DispTxt", [&] {
    if (showsDisplayText) SetText(value);
  });
}

void TzelPrompt::SetLastValue(const QString& value) {
  SetRecorded(*this, FLastValue, value, "LastValue");
}

void TzelPrompt::SetDeletePrevious(bool value) {
  SetRecorded(*this, FDeletePrevious, value, "DelPrev");
}

void TzelPrompt::SetRepeatIfRecordNotFound(bool value) {
  SetRecorded(*this, FRepeatIfRecordNotFound, value, "RepeatIfRecNotFound");
}

void TzelPrompt::SetAmountRepeat(bool value) {
  SetRecorded(*this, FAmountRepeat, value, "AmountRepeat");
}

void TzelPrompt::SetEnterCount(int value) {
  SetRecorded(*this, FEnterCount, value, "EnterCount");
}

QString TzelPrompt::InputMask() const {
  // The mask characters. The first two lists are indexed by the allowed characters, the prefixes by
  // the letter case.
  constexpr QStringView kRequiring = u"C0L";
  constexpr QStringView kAllowing = u"c9l";
  constexpr const char* kPrefixes[] = {"", "<", ">"};
  const QChar position =
      (SpaceCharacterAllowed() ? kAllowing : kRequiring)[static_cast<int>(AllowedChars())];
  return kPrefixes[static_cast<int>(PromptCase())] + QString(InputLength(), position);
}

void TzelPrompt::SetInputLength(int value) {
  SetRecorded(*this, FMask.Length, std::clamp(value, 0, kLongestInput), "InputLen");
}

void TzelPrompt::SetSpaceCharacterAllowed(bool value) {
  SetRecorded(*this, FMask.SpaceCharAllowed, value, "SpaceCharacterAllowed");
}

void TzelPrompt::SetMaskAllowedChars(TzelPromptMaskAllowedChars value) {
  SetRecorded(*this, FMask.AllowedChars, value, "MaskAllowedChars");
}

void TzelPrompt::SetPromptCase(TzelPromptCase value) {
  if (value == TzelPromptCase::zelPromptCaseNo ||
      AllowedChars() != TzelPromptMaskAllowedChars::zelPromptMCharsDigits)
    SetRecorded(*this, FMask.ToCase, value, "PromptCase");
}

void TzelPrompt::SetEditList(bool value) {
  SetRecorded(*this, FEditList, value, "EditList", [this] { CheckValueAgainstEditList(); });
}

void TzelPrompt::CheckValueAgainstEditList() {
  if (FEditList || GetDataBehavior() != zeldbVariable) return;
  if (FChoiceList.IndexOf(DefaultValue()) < 0) SetDefaultText(FChoiceList[0]);
  if (FChoiceList.IndexOf(GetText()) < 0) SetText(FChoiceList[0]);
}

TzelDataBehavior TzelPrompt::GetDataBehavior() const {
  if (FLookup.GetDataBehavior() != zeldbNone) return FLookup.GetDataBehavior();
  return FChoiceList.Count() > 0 ? zeldbVariable : zeldbNone;
}

void TzelPrompt::SetDataBehavior(TzelDataBehavior value) {
  if (value == zeldbOLEDatabase || value == GetDataBehavior()) return;
  RecordChange(*this, "DataBehavior", [&] {
    FLookup.ClearLink();
    if (value != zeldbVariable) FChoiceList.Clear();
  });
}

void TzelPrompt::SetCompoundPromptItem(TzelCompoundPromptItem* value) {
  FCompoundPromptItem = value ? value->Reference() : std::weak_ptr<TzelCompoundPromptItem>();
}

void TzelPrompt::IncludeCompoundPromptInActionHistory(const std::function<void()>& change) {
  RecordChange(*this, "CompoundPrompt", change);
}

void TzelPrompt::AfterPrinting() {
  if (!FDeletePrevious) return;
  const TNotifyLock lock(*this);
  // Windows are told once. Otherwise the box of a compound prompt would be rebuilt and lose the
  // focus.
  const TShapeUpdate batch(*this);
  SetLastValue({});
  SetText(FDefaultText);
}

void TzelPrompt::CheckForDependencies() {
  const TNotifyLock lock(*this);
  SetText(EnteredText());
  FLookup.CheckForDependencies();
}

QString TzelPrompt::GetSourceText() const {
  return GetDataBehavior() == zeldbNone ? GetText() : QString();
}

void TzelPrompt::Assign(const TZWDeShapeBase& source) {
  const auto* const prompt = dynamic_cast<const TzelPrompt*>(&source);
  if (!prompt) return TzelLinkedWidget::Assign(source);
  // This is assigned before the undo step, because the step's record of the whole prompt could not
  // remove a summary again.
  TzelVariableObject::Assign(source);
  RecordChange(*this, "Settings", [&] {
    TzelLinkedWidget::Assign(source);
    pugi::xml_document settings;
    prompt->SaveSettings(settings);
    LoadSettings(settings);
    FLookup.Assign(prompt->FLookup);
    FCompoundPromptItem = prompt->FCompoundPromptItem;
    SetText(prompt->EnteredText());
    FLocateResult = prompt->FLocateResult;
  });
}

}  // namespace orv
