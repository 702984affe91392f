#include "host/print_dialogs/prompts_dialog.h"

#include <QLabel>
#include <QLineEdit>
#include <QScrollArea>

#include "common/text/translate.h"
#include "drawing/surface/surface.h"
#include "host/controls/layouts.h"
#include "host/settings/host_settings.h"
#include "model/document/prompts/prompt.h"
#include "packages/aux/core/prompts/prompt_input.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

// The question of a prompt, its input and its summary.
class TPromptPanel : public QWidget {
 public:
  explicit TPromptPanel(TzelPrompt& prompt)
      : FPrompt(prompt), FInput(TPromptInput::Create(InputKindOf(prompt))) {
    FInput->Show(prompt);
    connect(FInput, &TPromptInput::Edited, this, [this] { FChanged = true; });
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

  // A value that the document proposes is taken as it is.
  bool IsComplete() const { return !FChanged || FInput->IsComplete(); }
  QString Question() const { return FPrompt.GetPrompt(); }

  void PromptUpdate() {
    const QString text = FInput->Text();
    if (FChanged || text != FPrompt.GetText()) EnterPromptValue(FPrompt, text);
    // The cursor may have moved on since the prompt got this text.
    if (FInput->Kind() == TPromptInputKind::DBLookup) FPrompt.GetLookupDataLink().DoLocate(text);
  }

 private:
  TzelPrompt& FPrompt;
  TPromptInput* FInput;
  bool FChanged = false;
};

class TfrmPrompts : public TzelOKCancelForm {
 public:
  TfrmPrompts(QWidget& owner, std::span<TzelPrompt* const> prompts)
      : TzelOKCancelForm("frmPrompts", N_("Prompts"), &owner) {
    auto* const content = new QWidget;
    auto* const column = new QVBoxLayout(content);
    column->setSpacing(12);
    for (TzelPrompt* const prompt : prompts)
      column->addWidget(FPanels.emplace_back(new TPromptPanel(*prompt)));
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
  }

  void UpdatePrompts() {
    for (TPromptPanel* const panel : FPanels) panel->PromptUpdate();
  }

 private:
  bool OnOKButtonClick() override {
    const auto lacking = std::ranges::find_if_not(FPanels, &TPromptPanel::IsComplete);
    if (lacking == FPanels.end()) return true;
    ShowError(this, Tr("The value for \"%1\" is incomplete.").arg((*lacking)->Question()));
    (*lacking)->setFocus();
    return false;
  }

  std::vector<TPromptPanel*> FPanels;
};

// 0 when the printer asks for none of them again.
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
  TfrmPrompts dialog(owner, prompts);
  dialog.GetjvFormStorage().AppStorage = &settings.Ini();
  const TModalResult result = dialog.ShowModal();
  if (result != TModalResult::mrOk) return result;
  if (qty) qty->PromptFrequency = SmallestEnterCount(prompts);
  const TSurfaceUpdate oneRepaint(document.ObjectsDB().GetSurface());
  const TDocumentUndoLock noEdit(document);
  dialog.UpdatePrompts();
  return result;
}

}  // namespace orv
