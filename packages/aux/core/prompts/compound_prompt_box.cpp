#include "packages/aux/core/prompts/compound_prompt_box.h"

#include <QFormLayout>
#include <QLabel>
#include <QScrollArea>
#include <QScrollBar>

#include "model/document/prompts/compound_prompt.h"
#include "model/document/prompts/prompt.h"
#include "packages/aux/core/prompts/prompt_group.h"
#include "packages/aux/core/records/combo_box.h"
#include "packages/framework/controls/labels.h"

namespace orv {
namespace {

constexpr int kTopRow = 0;
constexpr int kInputRow = 1;
constexpr int kMaxLookupListWidth = 400;

}  // namespace

TzelCompoundPromptEdit::TzelCompoundPromptEdit(TzelCompoundPrompt& compoundPrompt)
    : FCompoundPrompt(&compoundPrompt) {
  setBackgroundRole(QPalette::Midlight);
  for (const TzelCompoundPromptItem& association : compoundPrompt.PromptList().All())
    FAssociations.push_back(association.Reference());
}

TzelCompoundPrompt* TzelCompoundPromptEdit::CompoundPrompt() const {
  const bool isGone = std::ranges::all_of(FAssociations, [](auto& item) { return item.expired(); });
  return isGone ? nullptr : FCompoundPrompt;
}

void TzelCompoundPromptEdit::Init(QFormLayout& rows, const TzelPromptGroupItem& group) {
  auto* const content = new QWidget;
  auto* const grid = new QGridLayout(content);
  grid->setContentsMargins({});
  grid->setSpacing(3);
  grid->addWidget(NewCaption(group.ValueCaption), kInputRow, 0);
  for (const TzelCompoundPromptItem& association : FCompoundPrompt->PromptList().All()) {
    TzelPrompt* const prompt = association.FindPrompt();
    if (prompt && prompt->Active()) AddSubBox(*grid, association, *prompt);
  }
  grid->setColumnStretch(grid->columnCount(), 1);
  grid->setRowStretch(kInputRow + 1, 1);

  auto* const scrollBox = new QScrollArea;
  scrollBox->setFrameShape(NoFrame);
  scrollBox->setFocusPolicy(Qt::NoFocus);
  scrollBox->setBackgroundRole(backgroundRole());
  scrollBox->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
  scrollBox->setWidget(content);
  scrollBox->setWidgetResizable(true);
  // Without this policy, the form could give the box more room than its fixed height.
  scrollBox->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
  scrollBox->setFixedHeight(content->sizeHint().height() +
                            scrollBox->horizontalScrollBar()->sizeHint().height());
  rows.addRow(scrollBox);
}

void TzelCompoundPromptEdit::AddSubBox(QGridLayout& grid, const TzelCompoundPromptItem& association,
                                       TzelPrompt& prompt) {
  const bool prefixIsOnTop =
      association.PrefixPosition() == TzelCompoundPromptPrefixPosition::zelcpppTop;
  if (!association.Prefix().isEmpty() && !prefixIsOnTop)
    grid.addWidget(NewPlainLabel(association.Prefix()), kInputRow, grid.columnCount());

  TPromptInput& input = AddInput(prompt, InputKindOf(prompt));
  input.SetWidthInCharacters(association.Width());
  if (input.Kind() == TPromptInputKind::DBLookup)
    static_cast<TAdvComboBox&>(input.Control()).MaxDropWidth = kMaxLookupListWidth;
  const int column = grid.columnCount();
  grid.addWidget(&input, kInputRow, column, Qt::AlignLeft);

  if (!association.Prefix().isEmpty() && prefixIsOnTop)
    grid.addWidget(NewPlainLabel(association.Prefix()), kTopRow, column);
  if (!association.Suffix().isEmpty())
    grid.addWidget(NewPlainLabel(association.Suffix()), kInputRow, column + 1);
}

void TzelCompoundPromptEdit::UpdateTexts() {
  if (const TzelCompoundPrompt* const compound = CompoundPrompt())
    SetHeader(compound->Name(), compound->Title());
}

}  // namespace orv
