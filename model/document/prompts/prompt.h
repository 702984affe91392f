// The data widget whose value the operator enters when the label is printed. The dialogs that ask
// belong to the host; the prompt holds what they show and what they may accept.
#pragma once

#include "model/document/links/linked_client.h"
#include "model/document/prompts/choice_list.h"
#include "model/document/prompts/lookup_link.h"
#include "model/document/roots/widget.h"
#include "model/document/text/prompt_mask.h"

namespace orv {

// Who asks for the value: the printer while it prints, or the computer before.
enum class TzelPromptUse { zelpuStandAlone, zelpuFormular };

class TzelCompoundPromptItem;

class ZELOBJECTSDB_EXPORT TzelPrompt : public TzelLinkedWidget, public IzelLinkedClient {
 public:
  static const TZWDeShapeClass kClass;
  static constexpr int kLongestInput = 200;

  TzelPrompt();

  // The text that was entered, else the default text, else, unless the document is printing, the
  // display text. With a lookup link, setting the text also looks up the record.
  QString GetText() const override;
  void SetText(const QString& value) override;
  bool LocateResult() const { return FLocateResult; }

  bool Active() const { return FActive; }
  void SetActive(bool value);
  TzelPromptUse PromptUse() const { return FPromptUse; }
  void SetPromptUse(TzelPromptUse value);
  // The question, or the object's name when there is none.
  QString GetPrompt() const { return FPrompt.isEmpty() ? Name() : FPrompt; }
  void SetPrompt(const QString& value);

  // Setting the default text clears the last value. The text and the display text change too if
  // they were equal to it.
  const QString& DefaultText() const { return FDefaultText; }
  void SetDefaultText(const QString& value);
  const QString& DisplayText() const { return FDisplayText; }
  void SetDisplayText(const QString& value);
  const QString& LastValue() const { return FLastValue; }
  void SetLastValue(const QString& value);
  // The value that a dialog proposes.
  QString DefaultValue() const { return FLastValue.isEmpty() ? FDefaultText : FLastValue; }
  // Whether the last value is forgotten after each run.
  bool DeletePrevious() const { return FDeletePrevious; }
  void SetDeletePrevious(bool value);

  // This setting and the next two are only stored here, for the dialogs that ask.
  bool RepeatIfRecordNotFound() const { return FRepeatIfRecordNotFound; }
  void SetRepeatIfRecordNotFound(bool value);
  bool AmountRepeat() const { return FAmountRepeat; }
  void SetAmountRepeat(bool value);
  int EnterCount() const { return FEnterCount; }
  void SetEnterCount(int value);

  // The mask for TEditMask, made from the four settings below.
  QString InputMask() const;
  // The length of the input, 0 for any.
  int InputLength() const { return FMask.Length; }
  void SetInputLength(int value);
  bool SpaceCharacterAllowed() const { return FMask.SpaceCharAllowed; }
  void SetSpaceCharacterAllowed(bool value);
  TzelPromptMaskAllowedChars AllowedChars() const { return FMask.AllowedChars; }
  void SetMaskAllowedChars(TzelPromptMaskAllowedChars value);
  // The letter case of the input. Refused while only digits are allowed.
  TzelPromptCase PromptCase() const { return FMask.ToCase; }
  void SetPromptCase(TzelPromptCase value);

  TzelPromptChoiceList& ChoiceList() { return FChoiceList; }
  // Whether other values than the choices may be typed.
  bool EditList() const { return FEditList; }
  void SetEditList(bool value);
  TzelLookupDatalink& GetLookupDataLink() { return FLookup; }
  // zeldbOLEDatabase with a lookup link, zeldbVariable with choices, else zeldbNone.
  TzelDataBehavior GetDataBehavior() const override;
  void SetDataBehavior(TzelDataBehavior value) override;

  // The prompt's association with a compound prompt. Null for none, and as soon as that is
  // destroyed. The document's compound prompts set it.
  TzelCompoundPromptItem* CompoundPromptItem() const { return FCompoundPromptItem.lock().get(); }
  void SetCompoundPromptItem(TzelCompoundPromptItem* value);
  // Runs a change of the document's compound prompts so that undo takes it back. The prompt must
  // lie in that document.
  void IncludeCompoundPromptInActionHistory(const std::function<void()>& change);

  void AfterPrinting() override;
  void Update() override {}
  TzelDatalink* GetDataLink() override { return nullptr; }
  void OnLinkedSourceDataChange() override {}
  void CheckForDependencies() override;
  QString GetSourceText() const override;
  QVariant GetSourceValue() const override { return EnteredText(); }

  void Assign(const TZWDeShapeBase& source) override;
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelPrompt() override = default;

 private:
  static void Fields(auto& self, auto field);
  void LoadSettings(pugi::xml_node node);
  void SaveSettings(pugi::xml_node node) const;
  void Restore(pugi::xml_node node) { LoadFromXML(node, true); }
  void SaveCompoundPrompts(pugi::xml_node node) const;
  void RestoreCompoundPrompts(pugi::xml_node node);
  template <recorded::TName Name>
  static constexpr TPublishedProperty UndoableAsWhole();
  // What GetText returns, except for the display text.
  QString EnteredText() const;
  const QString& Question() const { return FPrompt; }
  void CheckValueAgainstEditList();

  bool FActive = true;
  TzelPromptUse FPromptUse = TzelPromptUse::zelpuStandAlone;
  QString FPrompt;
  QString FDefaultText = QStringLiteral("Prompt");
  QString FDisplayText = FDefaultText;
  QString FLastValue;
  bool FDeletePrevious = false;
  bool FRepeatIfRecordNotFound = true;
  bool FAmountRepeat = false;
  int FEnterCount = 0;
  TzelPromptMaskRec FMask;
  bool FEditList = false;
  bool FLocateResult = false;
  TzelPromptChoiceList FChoiceList{this};
  TzelLookupDatalink FLookup{this};
  std::weak_ptr<TzelCompoundPromptItem> FCompoundPromptItem;
};

}  // namespace orv
