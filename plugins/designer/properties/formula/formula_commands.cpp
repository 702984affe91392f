// The commands of the formula's settings, which stand in a tool bar and in the lists' menus.
#include <QToolBar>

#include "packages/framework/controls/command.h"
#include "plugins/designer/properties/formula/formula_group.h"
#include "plugins/designer/properties/formula/step_list.h"

namespace orv {

void TFormulaGroup::AddCommands(QToolBar& bar) {
  using TStep = TFormulaStep;
  const auto add = [&](TCommand command, std::function<bool(TStep&)> isEnabled,
                       const std::function<void(TStep&)>& run, int movesSelectionBy = 0) {
    command.Execute = [=, this] {
      Restructure([&] { run(*SelectedStep()); }, FSteps->currentRow() + movesSelectionBy);
    };
    FCommands.push_back({MakeAction(*this, command), std::move(isEnabled)});
    bar.addAction(FCommands.back().Action);
  };
  const auto addPreviousMove = [&](const char* name, const char* caption, const char* icon,
                                   int by) {
    add(
        {name, caption, N_("Position where the result from previous calculation will be used"),
         icon},
        [by](TStep& step) { return CanMovePreviousArgument(step, by); },
        [by](TStep& step) { MovePreviousArgument(step, by); });
  };
  const auto addStepMove = [&](const char* name, const char* caption, const char* icon, int by) {
    add(
        {name, caption, "", icon},
        [by](TStep& step) {
          return step.Index() + by >= 0 && step.Index() + by < step.Collection().Count();
        },
        [by](TStep& step) { step.SetIndex(step.Index() + by); }, by);
  };
  add({"actInsertNewParameter", N_("Add new parameter"), "", "list-add"}, CanAddParameter,
      AddParameter);
  add(
      {"actDeleteParameter", N_("Delete parameter"), "", "list-remove"},
      [this](TStep& step) { return CanDeleteParameter(step, FParameters->currentRow()); },
      [this](TStep& step) { DeleteParameter(step, FParameters->currentRow()); });
  bar.addSeparator();
  addPreviousMove("actPreviousParamMoveUp", N_("Move previous argument up"), "go-up-skip", -1);
  addPreviousMove("actPreviousParamMoveDown", N_("Move previous argument down"), "go-down-skip", 1);
  bar.addSeparator();
  add(
      {"actDeleteOperation", N_("Delete operation"), "", "edit-delete"},
      [](TStep&) { return true; }, [](TStep& step) { step.Construction().Delete(step.Index()); });
  addStepMove("actMoveOperationUp", N_("Move operation up"), "go-up", -1);
  addStepMove("actMoveOperationDown", N_("Move operation down"), "go-down", 1);

  bar.setIconSize({16, 16});
  for (QWidget* const list : std::array<QWidget*, 2>{FSteps, FParameters}) {
    list->addActions(bar.actions());
    list->setContextMenuPolicy(Qt::ActionsContextMenu);
  }
}

void TFormulaGroup::EnableCommands() {
  TFormulaStep* const step = SelectedStep();
  for (const TStepCommand& command : FCommands)
    command.Action->setEnabled(step && command.IsEnabled(*step));
}

}  // namespace orv
