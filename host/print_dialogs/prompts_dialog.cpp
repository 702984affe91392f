#include "host/print_dialogs/prompts_dialog.h"

#include <QLabel>
#include <QLineEdit>
#include <QScrollArea>

#include "common/text/translate.h"
#include "drawing/surface/surface.h"
#include "host/controls/layouts.h"
#include "host/settings/host_settings.h"
#include "model/document/datasources/connections.h"
#include "model/document/formulas/formula.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/sources/printed_data.h"
#include "packages/aux/core/prompts/prompt_input.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

// A panel with the prompt's question, its input field and a summary.
class TPromptPanel : public QWidget {
 public:
  // `isPrinted` tells whether the label shows the table in which the prompt looks up its entry.
  TPromptPanel(TzelPrompt& prompt, bool isPrinted)
      : FPrompt(prompt), FIsPrinted(isPrinted), FInput(TPromptInput::Create(InputKindOf(prompt))) {
    FInput->Show(prompt);
    MarkUnlisted();
    connect(FInput, &TPromptInput::Edited, this, [this] { FChanged = true; });
    connect(FInput, &TPromptInput::Finished, this, &TPromptPanel::MarkUnlisted);
    connect(FInput, &TPromptInput::ListChanged, this, &TPromptPanel::MarkUnlisted);
    setFocusProxy(FInput);

    auto* const column = new QVBoxLayout(this);
    column->setContentsMargins({});
    column->setSpacing(3);
    column->addWidget(NewWrappedLabel(prompt.GetPrompt()));
    column->addWidget(FInput);
    if (prompt.Summary().isEmpty()) return;
    QLabel* const summary = NewWrappedLabel(prompt.Summary());
    QFont italic;
    italic.setItalic(true);
    summary->setFont(italic);
    summary->setForegroundRole(QPalette::Link);
    column->addWidget(summary);
  }

  const TPromptInput& Input() const { return *FInput; }
  bool Asks(const TZWDeShapeBase* prompt) const { return prompt == &FPrompt; }
  bool IsComplete() const { return FHasRecord && HasWholeValue(); }
  QString WhatIsLacking() const {
    const QString text = IsLookup() && !FPrompt.GetLookupDataLink().GetActive()
                             ? Tr("The table in which \"%1\" is looked up could not be read.")
                         : FInput->Kind() == TPromptInputKind::Edit
                             ? Tr("The value for \"%1\" is incomplete.")
                             : Tr("Choose a value for \"%1\" from its list.");
    return text.arg(FPrompt.GetPrompt());
  }

  void PromptUpdate() {
    if (!HasWholeValue()) return;
    const QString text = FInput->Text();
    if (FChanged || text != FPrompt.GetText()) EnterPromptValue(FPrompt, text);
    if (!IsLookup()) return;
    // The dataset may have moved to another record since the prompt got this text.
    TzelLookupDatalink& link = FPrompt.GetLookupDataLink();
    const bool isFound = link.DoLocate(EnteredValue());
    // Otherwise the label would show the record of another entry.
    const bool needsRecord =
        link.GetActive() ? FIsPrinted || !FPrompt.EditList() : FIsPrinted && text != FTextBefore;
    FHasRecord = isFound || !needsRecord;
  }
  // A list that can be edited takes other values, unless the label shows the table.
  void MarkUnlisted() {
    const QString value = EnteredValue();
    FInput->MarkNotFound((FIsPrinted || !FPrompt.EditList()) && !value.isEmpty() &&
                         IsUnlisted(FPrompt, value));
  }
  void Restore() {
    FPrompt.SetText(FTextBefore);
    FPrompt.SetLastValue(FLastValueBefore);
  }

 private:
  bool IsLookup() const { return FInput->Kind() == TPromptInputKind::DBLookup; }
  bool HasWholeValue() const {
    // The document's default value is accepted although its mask may require more.
    const bool isDefault = !FChanged || (FInput->Text().isEmpty() && !EnteredValue().isEmpty());
    return (isDefault && FInput->Kind() == TPromptInputKind::Edit) || FInput->IsComplete();
  }
  // An emptied field stands for the default text, which it shows in grey.
  QString EnteredValue() const {
    const QString text = FInput->Text();
    return text.isEmpty() ? FPrompt.DefaultText() : text;
  }

  TzelPrompt& FPrompt;
  const bool FIsPrinted;
  const QString FTextBefore = FPrompt.GetSourceValue().toString();
  const QString FLastValueBefore = FPrompt.LastValue();
  TPromptInput* FInput;
  bool FHasRecord = true;
  bool FChanged = false;
};

class TfrmPrompts : public TzelOKCancelForm {
 public:
  TfrmPrompts(QWidget& owner, TzelDocument& document, std::span<TzelPrompt* const> prompts)
      : TzelOKCancelForm("frmPrompts", N_("Prompts"), &owner), FDocument(document) {
    auto* const content = new QWidget;
    auto* const column = new QVBoxLayout(content);
    column->setSpacing(12);
    for (TzelPrompt* const prompt : prompts) {
      const IzelDatasource* const table = prompt->GetLookupDataLink().zelDatasource();
      TPromptPanel* const panel = FPanels.emplace_back(
          new TPromptPanel(*prompt, table && IsPrinted(*table, document.ObjectsDB())));
      column->addWidget(panel);
      connect(&panel->Input(), &TPromptInput::Edited, this, [=, this] { FLastEdited = panel; });
    }
    column->addStretch();
    auto* const scrollBox = new QScrollArea;
    scrollBox->setWidget(content);
    scrollBox->setWidgetResizable(true);
    scrollBox->setFocusPolicy(Qt::NoFocus);
    scrollBox->setFrameShape(QFrame::NoFrame);
    Content().addWidget(scrollBox);
    constexpr int kWidth = 380;
    constexpr int kMostHeight = 400;
    scrollBox->setMinimumHeight(std::min(column->heightForWidth(kWidth), kMostHeight));
    resize(kWidth, 0);
    if (!FPanels.empty()) FPanels.front()->setFocus(Qt::TabFocusReason);
    if (std::ranges::none_of(prompts, [](auto* prompt) { return HasDependentList(*prompt); }))
      return;
    // The database returns the right records only after the other prompts have their values.
    EnterValues();
    for (TPromptPanel* const panel : FPanels)
      connect(&panel->Input(), &TPromptInput::Finished, this,
              [this] { RunShowingErrors(this, [this] { EnterValues(); }); });
  }

  // Restores the prompts' values after the dialog was cancelled.
  void TakeBackValues() {
    if (!FHasEntered) return;
    // Closing the dialog takes the focus away from an input field. The field must not store its
    // value then.
    for (TPromptPanel* const panel : FPanels) panel->Input().disconnect(this);
    Change([this] {
      for (TPromptPanel* const panel : FPanels) panel->Restore();
      for (const auto& [dataset, record] : FRecordsBefore)
        if (dataset->Active() && dataset->RecNo() != record) dataset->SetRecNo(record);
    });
    FDocument.ObjectsDB().SetIsModified(FWasModified);
  }

 private:
  using TRecords = std::vector<std::pair<TDataSet*, int>>;

  static TRecords CurrentRecords(TzelDocument& document) {
    TRecords records;
    for (TzelDBConnection& connection : document.ObjectsDB().GetDBConnections().All()) {
      for (TzelDatasource& source : connection.Datasources().All())
        records.emplace_back(&source.Dataset(), source.Dataset().RecNo());
    }
    return records;
  }

  void Change(const std::function<void()>& change) {
    const TSurfaceUpdate oneRepaint(FDocument.ObjectsDB().GetSurface());
    const TDocumentUndoLock noEdit(FDocument);
    change();
  }

  void EnterValues() {
    FHasEntered = true;
    Change([this] {
      for (TPromptPanel* const panel : FPanels) panel->PromptUpdate();
      // Other prompts may look up records in the same datasource, and have moved it away from the
      // chosen record.
      if (FLastEdited) FLastEdited->PromptUpdate();
    });
  }

  // Throws when a formula cannot calculate with an entry, because that would stop the print later.
  void CheckFormulas() const {
    // Values from records are checked when they are printed.
    const auto isEntered = [this](TzelOperandItem* operand) {
      const TzelDatalink& link = *operand->GetDataLink();
      return link.GetDataBehavior() == TzelDataBehavior::zeldbNone ||
             std::ranges::any_of(
                 FPanels, [&](const TPromptPanel* panel) { return panel->Asks(link.Variable()); });
    };
    for (TzelFormula* const formula : FDocument.ObjectsDB().WidgetList().GetFormulasList()) {
      if (formula->GetClientCount() > 0 &&
          std::ranges::all_of(formula->GetOperandDatalinkEnum(), isEntered))
        formula->CheckNumbers();
    }
  }

  bool OnOKButtonClick() override {
    EnterValues();
    const auto lacking = std::ranges::find_if_not(FPanels, &TPromptPanel::IsComplete);
    if (lacking == FPanels.end()) {
      CheckFormulas();
      return true;
    }
    ShowError(this, (*lacking)->WhatIsLacking());
    (*lacking)->setFocus();
    return false;
  }

  TzelDocument& FDocument;
  std::vector<TPromptPanel*> FPanels;
  TPromptPanel* FLastEdited = nullptr;
  const bool FWasModified = FDocument.IsModified();
  const TRecords FRecordsBefore = CurrentRecords(FDocument);
  bool FHasEntered = false;
};

// Returns the number of labels after which a prompt is asked again for the first time, or 0 if none
// is asked again.
int SmallestEnterCount(std::span<TzelPrompt* const> prompts) {
  int smallest = 0;
  for (const TzelPrompt* const prompt : prompts) {
    const int count = prompt->EnterCount();
    if (prompt->PromptUse() != TzelPromptUse::zelpuStandAlone || count <= 0) continue;
    smallest = smallest == 0 ? count : std::min(smallest, count);
  }
  return smallest;
}

}  // namespace

TModalResult ShowPromptsDialog(QWidget& owner, THostSettings& settings, TzelDocument& document,
                               std::span<TzelPrompt* const> prompts, TzelPrintQty* qty) {
  TfrmPrompts dialog(owner, document, prompts);
  dialog.GetjvFormStorage().AppStorage = &settings.Ini();
  const TModalResult result = dialog.ShowModal();
  if (result != TModalResult::mrOk)
    dialog.TakeBackValues();
  else if (qty)
    qty->PromptFrequency = SmallestEnterCount(prompts);
  return result;
}

}  // namespace orv
