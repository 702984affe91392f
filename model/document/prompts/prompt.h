// A data widget whose value the user enters when the label is printed. The prompt contains the
// texts and rules for the dialogs, which are implemented in the host.
#pragma once

#include "model/document/links/linked_client.h"
#include "model/document/prompts/choice_list.h"
#include "model/document/prompts/lookup_link.h"
#include "model/document/roots/widget.h"
#include "model/document/text/prompt_mask.h"

namespace orv {

// Whether the printer asks for the value during printing, or the computer before it.
enum class TzelPromptUse { zelpuStandAlone, zelpuFormular };

class TzelCompoundPromptItem;

class ZELOBJECTSDB_EXPORT TzelPrompt : public TzelLinkedWidget, public IzelLinkedClient {
 public:
  static const TZWDeShapeClass kClass;
  static constexpr int kLongestInput = 200;

  TzelPrompt();

  // Returns the text that was entered, or else the default text. If both are empty and the document
  // is not being printed, returns the display text. With a lookup link, setting the text also
  // searches the record.
  QString GetText() const override;
  void SetText(const QString& value) override;
  bool LocateResult() const { return FLocateResult; }

  bool Active() const { return FActive; }
  void SetActive(bool value);
  TzelPromptUse PromptUse() const { return FPromptUse; }
  void SetPromptUse(TzelPromptUse value);
  // Returns the question, or the object's name if there is no question.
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
  // Whether the last value is cleared after each print run.
  bool DeletePrevious() const { return FDeletePrevious; }
  void SetDeletePrevious(bool value);

  // This setting and the two following ones are not used here, but in the dialogs that ask for the
  // value.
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
  // Whether the user can also type values that are not in the list of choices.
  bool EditList() const { return FEditList; }
  void SetEditList(bool value);
  TzelLookupDatalink& GetLookupDataLink() { return FLookup; }
  // Returns zeldbOLEDatabase for a lookup link, zeldbVariable for a list of choices, and otherwise
  // zeldbNone.
  TzelDataBehavior GetDataBehavior() const override;
  void SetDataBehavior(TzelDataBehavior value) override;

  // The prompt's association with a compound prompt. Null for none, and as soon as that is
  // destroyed. The document's compound prompts set it.
  TzelCompoundPromptItem* CompoundPromptItem() const { return FCompoundPromptItem.lock().get(); }
  void SetCompoundPromptItem(TzelCompoundPromptItem* value);
  // Executes a change of the document's compound prompts in such a way that it can be undone. The
  // prompt must be in that document.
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
  // Returns the same text as GetText, but never the display text.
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
