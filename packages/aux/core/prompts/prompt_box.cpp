#include "packages/aux/core/prompts/prompt_box.h"

#include <QContextMenuEvent>
#include <QFormLayout>
#include <QLabel>
#include <QLineEdit>
#include <QMenu>

#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "packages/aux/core/prompts/prompt_group.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/translation/texts.h"

namespace orv {

TzelCustomPromptBox::TzelCustomPromptBox()
    : FCaption(NewPlainLabel()), FDescription(NewPlainLabel()), FRows(new QFormLayout) {
  setFrameShape(StyledPanel);
  setBackgroundRole(QPalette::Window);
  setAutoFillBackground(true);
  QFont bold;
  bold.setBold(true);
  FCaption->setFont(bold);
  FCaption->setWordWrap(true);
  FDescription->setWordWrap(true);

  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins(6, 6, 6, 6);
  column->setSpacing(4);
  column->addWidget(FCaption);
  column->addWidget(FDescription);
  column->addLayout(FRows);
}

QLabel* TzelCustomPromptBox::NewCaption(const char* key) {
  QLabel* const label = NewPlainLabel();
  KeepTranslated(*label, "text", [label, key] { label->setText(Tr(key) + u':'); });
  return label;
}

void TzelCustomPromptBox::SetHeader(const QString& caption, const QString& description) {
  FCaption->setText(caption);
  FDescription->setText(description);
  FDescription->setHidden(description.isEmpty());
}

TzelPrompt* TzelCustomPromptBox::GetPrompt() const {
  return FEntries.empty() ? nullptr : FEntries.front().Prompt;
}

bool TzelCustomPromptBox::IsCompound(const TzelCompoundPrompts* compoundPrompts) const {
  const TzelCompoundPrompt* const compound = CompoundPrompt();
  return compound && (!compoundPrompts || compoundPrompts->IndexOf(compound) >= 0);
}

bool TzelCustomPromptBox::Suits(const TzelPrompt& prompt) const {
  const TPromptInput* const input = FindEditBox(prompt);
  return input && input->Kind() == InputKindOf(prompt) &&
         IsCompound(nullptr) == (prompt.CompoundPromptItem() != nullptr);
}

TPromptInput* TzelCustomPromptBox::FindEditBox(const TzelPrompt& prompt) const {
  for (const TEntry& entry : FEntries)
    if (entry.Prompt->ID() == prompt.ID()) return entry.Input;
  return nullptr;
}

TPromptInput& TzelCustomPromptBox::AddInput(TzelPrompt& prompt, TPromptInputKind kind) {
  const TEntry entry = FEntries.emplace_back(&prompt, TPromptInput::Create(kind, this));
  connect(entry.Input, &TPromptInput::Finished, this, [this, entry] { Commit(entry); });
  connect(entry.Input, &TPromptInput::ListChanged, this, [this, entry] {
    if (FPromptGroup) entry.Input->MarkNotFound(HasUnlistedEntry(*entry.Prompt));
  });
  connect(entry.Input, &TPromptInput::LookupFailed, this, [this, &prompt](const QString& message) {
    if (FPromptGroup) FPromptGroup->ReportLookupError(prompt, message);
  });
  return *entry.Input;
}

void TzelCustomPromptBox::Join(TzelPromptGroupItem& group) {
  FPromptGroup = &group;
  Init(*FRows, group);
  DoDisplayUpdate();
}

void TzelCustomPromptBox::Leave() {
  FPromptGroup = nullptr;
  FEntries.clear();
}

void TzelCustomPromptBox::DoDisplayUpdate() {
  if (!FPromptGroup) return;
  UpdateTexts();
  for (const TEntry& entry : FEntries) ShowEntry(entry);
}

void TzelCustomPromptBox::DoDisplayUpdate(const TzelPrompt& prompt) {
  if (!FPromptGroup) return;
  UpdateTexts();
  for (const TEntry& entry : FEntries)
    if (entry.Prompt->ID() == prompt.ID()) ShowEntry(entry);
}

void TzelCustomPromptBox::ShowEntry(const TEntry& entry) {
  entry.Input->Show(*entry.Prompt);
  entry.Input->MarkNotFound(HasUnlistedEntry(*entry.Prompt));
  if (!entry.Input->LineEdit()) return;
  entry.Input->LineEdit()->installEventFilter(this);
  entry.Input->Control().installEventFilter(this);
}

void TzelCustomPromptBox::SetText(const TzelPrompt& prompt, const QString& text) {
  if (TPromptInput* const input = FindEditBox(prompt)) input->SetText(text);
}

void TzelCustomPromptBox::Commit(TEntry entry) {
  if (!FPromptGroup) return;
  TzelPrompt& prompt = *entry.Prompt;
  const QString before = prompt.GetSourceValue().toString();
  QString text = entry.Input->Text();
  // An emptied field stands for the default text. If the label shows the table, that has to be an
  // entry of it, too.
  if (text.isEmpty() && !ShownValue(prompt).isEmpty() && FPromptGroup->ShowsTableOf(prompt))
    text = prompt.DefaultText().isEmpty() ? kNoEntry.toString() : prompt.DefaultText();
  if (text == before) return entry.Input->MarkNotFound(HasUnlistedEntry(prompt));
  const bool isLookup = entry.Input->Kind() == TPromptInputKind::DBLookup;
  if (isLookup && InputKindOf(prompt) != TPromptInputKind::DBLookup) {
    if (FPromptGroup->OnForcePromptUpdate) FPromptGroup->OnForcePromptUpdate(*FPromptGroup, prompt);
    return;
  }
  FPromptGroup->Commit(prompt, text);
  entry.Input->MarkNotFound(isLookup ? !prompt.LocateResult() : HasUnlistedEntry(prompt));
}

void TzelCustomPromptBox::mouseDoubleClickEvent(QMouseEvent* /*event*/) {
  if (FPromptGroup && FPromptGroup->OnItemDblClick && GetPrompt())
    FPromptGroup->OnItemDblClick(*this, *GetPrompt());
}

void TzelCustomPromptBox::contextMenuEvent(QContextMenuEvent* event) {
  if (!FPromptGroup || !FPromptGroup->PopupMenu) return event->ignore();
  FPromptGroup->PopupMenu->popup(event->globalPos());
}

// Handles the Enter key after the input widget has processed it.
void TzelCustomPromptBox::keyPressEvent(QKeyEvent* event) {
  const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
  if (!isEnter || !FocusNextOnEnter || !isVisible()) return QFrame::keyPressEvent(event);
  focusNextChild();
}

bool TzelCustomPromptBox::eventFilter(QObject* watched, QEvent* event) {
  // Esc drops what was typed. The key also moves the focus, which would store it.
  if (event->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(event)->key() == Qt::Key_Escape)
    DoDisplayUpdate();
  if (event->type() != QEvent::ContextMenu || !FPromptGroup || !FPromptGroup->EditPopup)
    return false;
  static_cast<QWidget*>(watched)->setFocus();
  FPromptGroup->EditPopup->popup(static_cast<QContextMenuEvent*>(event)->globalPos());
  return true;
}

TSinglePromptBox::TSinglePromptBox(TzelPrompt& prompt, TPromptInputKind kind)
    : FInput(AddInput(prompt, kind)) {
  FocusNextOnEnter = kind != TPromptInputKind::Edit;
}

void TSinglePromptBox::Init(QFormLayout& rows, const TzelPromptGroupItem& group) {
  FDisplayTextLabel = NewPlainLabel();
  QFont italic;
  italic.setItalic(true);
  FDisplayTextLabel->setFont(italic);
  FDisplayTextLabel->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
  rows.addRow(NewCaption(group.ValueCaption), &FInput);
  rows.addRow(NewCaption(group.DisplayTextCaption), FDisplayTextLabel);
}

void TSinglePromptBox::UpdateTexts() {
  const TzelPrompt& prompt = *GetPrompt();
  SetHeader(prompt.GetPrompt(), prompt.Summary());
  FDisplayTextLabel->setText(prompt.DefaultText().isEmpty() ? prompt.DisplayText()
                                                            : prompt.DefaultText());
}

std::unique_ptr<TzelCustomPromptBox> MakePromptBox(TzelPrompt& prompt) {
  const TPromptInputKind kind = InputKindOf(prompt);
  if (kind == TPromptInputKind::Selection) return std::make_unique<TzelPromptSelectionBox>(prompt);
  if (kind == TPromptInputKind::DBLookup) return std::make_unique<TzelPromptDBLookupBox>(prompt);
  return std::make_unique<TzelPromptEditBox>(prompt);
}

}  // namespace orv
