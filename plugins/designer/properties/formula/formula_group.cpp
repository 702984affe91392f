#include "plugins/designer/properties/formula/formula_group.h"

#include <QApplication>
#include <QFormLayout>
#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>
#include <QToolBar>

#include "model/document/objects_db.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/forms/task_dialog.h"
#include "plugins/designer/properties/formula/operation_tree.h"
#include "plugins/designer/properties/formula/param_box.h"
#include "plugins/designer/properties/formula/step_list.h"

namespace orv {

TFormulaGroup::TFormulaGroup()
    : FSteps(new TStepList),
      FDescription(NewPlainLabel()),
      FParameters(new TReorderList),
      FOperations(new TOperationTree),
      FResult(new QLineEdit) {
  auto* const commands = new QToolBar;
  AddCommands(*commands);
  Arrange(*commands);
  ConnectLists();
}

void TFormulaGroup::Arrange(QToolBar& commands) {
  FDescription->setWordWrap(true);
  FParameters->setObjectName("ParametersList");
  FParameters->setFocusPolicy(Qt::ClickFocus);
  FParameters->setMinimumWidth(fontMetrics().averageCharWidth() * 48);
  // In a dark style, the edges of the edit fields would be invisible on the ordinary background of
  // a list.
  FParameters->viewport()->setBackgroundRole(QPalette::Window);
  // The selection is pale, because the captions in the rows do not change their colour.
  QPalette colors = FParameters->palette();
  QColor highlight = colors.color(QPalette::Highlight);
  highlight.setAlpha(60);
  colors.setColor(QPalette::Highlight, highlight);
  FParameters->setPalette(colors);
  FResult->setObjectName("edtFormulaResult");
  FResult->setReadOnly(true);
  const auto captioned = [](const char* caption, QWidget* buddy) {
    QLabel* const label = NewLabel(caption);
    label->setBuddy(buddy);
    return label;
  };
  auto* const grid = new QGridLayout(this);
  grid->addWidget(captioned(N_("Available operations"), FOperations), 0, 0);
  grid->addWidget(FOperations, 1, 0, 4, 1);
  grid->addWidget(captioned(N_("Steps"), FSteps), 0, 1);
  grid->addWidget(FSteps, 1, 1);
  grid->addWidget(&commands, 2, 1);
  grid->addWidget(FDescription, 3, 1);
  grid->addWidget(FParameters, 4, 1);
  auto* const result = new QFormLayout;
  grid->addLayout(result, 5, 0, 1, 2);
  result->addRow(captioned(N_("Result"), FResult), FResult);
  for (QWidget* const list : std::array<QWidget*, 3>{FOperations, FSteps, FParameters})
    list->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
  grid->setColumnStretch(0, 2);
  grid->setColumnStretch(1, 3);
  grid->setRowStretch(1, 4);
  grid->setRowStretch(4, 5);
}

void TFormulaGroup::ConnectLists() {
  FOperations->OnChoose = [this](const TzelOperationClass& operation) { AddStep(operation); };
  FSteps->OnMove = [this](int from, int to) {
    Restructure([&] { FDraft->Steps().GetItem(from).SetIndex(to); }, to);
  };
  FParameters->OnMove = [this](int from, int to) {
    Restructure([&] { SelectedStep()->ExchangeItems(from, to); }, FSteps->currentRow());
  };
  connect(FSteps, &QListWidget::currentRowChanged, this, &TFormulaGroup::ShowParameters);
  connect(FSteps, &QListWidget::itemChanged, this, [this](const QListWidgetItem* item) {
    FDraft->Steps().GetItem(FSteps->row(item)).SetActive(item->checkState() == Qt::Checked);
    FIsEdited = true;
    UpdateFormulaItems();
  });
  connect(FParameters, &QListWidget::currentRowChanged, this, &TFormulaGroup::EnableCommands);
  // Selects the parameter that the user is editing, because the commands refer to the selected one.
  connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, QWidget* focused) {
    for (int row = 0; row < std::ssize(FBoxes); ++row)
      if (FBoxes[row]->isAncestorOf(focused)) FParameters->setCurrentRow(row);
  });
}

void TFormulaGroup::Load(TZWDeShapeBase& object) {
  FDraft.emplace(static_cast<const TzelFormula&>(object), Session().Document.WidgetList());
  FIsEdited = false;
  ShowSteps(FDraft->Steps().Count() - 1);
}

void TFormulaGroup::Unload() {
  ClearParameters();
  const QSignalBlocker quiet(FSteps);
  FSteps->clear();
  FDraft.reset();
}

TFormulaStep* TFormulaGroup::SelectedStep() const {
  return FSteps->currentRow() < 0 ? nullptr : &FDraft->Steps().GetItem(FSteps->currentRow());
}

void TFormulaGroup::AddStep(const TzelOperationClass& operation) {
  const int count = FDraft->Steps().Count();
  if (count < TFormulaDraft::kMostSteps)
    return Restructure([&] { FDraft->AddStep(operation); }, count);
  ShowTaskDialog(this,
                 {.Title = Tr("Information"),
                  .Content = Tr("Limit reached, no more items can be added in this formula")});
}

void TFormulaGroup::Restructure(const std::function<void()>& change, int selected) {
  change();
  FIsEdited = true;
  ShowSteps(selected);
}

void TFormulaGroup::ShowSteps(int selected) {
  ClearParameters();
  FSteps->Fill(FDraft->Steps(), selected);
  FOperations->Fill(
      [this](const TzelOperationClass& operation) { return FDraft->CanUse(operation); });
  ShowParameters();
}

void TFormulaGroup::ClearParameters() {
  const QSignalBlocker quiet(FParameters);
  for (TzelParamBox* const box : std::exchange(FBoxes, {})) box->Retire();
  FParameters->clear();
}

void TFormulaGroup::ShowParameters() {
  ClearParameters();
  TFormulaStep* const step = SelectedStep();
  FDescription->setText(step ? Tr(qUtf8Printable(step->Operation()->GetDescription()))
                             : Tr("Double-click an operation to add it as a step."));
  if (step) {
    FParameters->setDragEnabled(step->Operation()->CanReorderParameters());
    for (TzelOperandItem& operand : step->Operands().All()) AddParameterItem(operand);
  }
  UpdateFormulaItems();
  EnableCommands();
}

void TFormulaGroup::AddParameterItem(TzelOperandItem& operand) {
  auto* const box = FBoxes.emplace_back(new TzelParamBox(operand, Session().Linker));
  box->OnEdit = [this] {
    FIsEdited = true;
    UpdateFormulaItems();
  };
  auto* const item = new QListWidgetItem(FParameters);
  item->setSizeHint({0, box->sizeHint().height()});
  if (operand.GetFormulaItem().Operation()->GetAlternateColor(operand.Index()))
    item->setBackground(palette().midlight());
  FParameters->setItemWidget(item, box);
  // The parameter boxes are created last, so they must be moved to their place in the tab order.
  setTabOrder(FBoxes.size() > 1 ? FBoxes[FBoxes.size() - 2] : static_cast<QWidget*>(FSteps), box);
}

void TFormulaGroup::UpdateFormulaItems() {
  FDraft->Steps().Recompute();
  FSteps->ShowResults(FDraft->Steps());
  for (TzelParamBox* const box : FBoxes) box->DoStateChange();
  FResult->setText(FDraft->Steps().GetAsString());
}

void TFormulaGroup::Store(TZWDeShapeBase& object) {
  if (FIsEdited) static_cast<TzelFormula&>(object).AssignFormulaContruction(FDraft->Formula());
}

}  // namespace orv
