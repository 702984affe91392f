// The settings of a formula: its steps, the parameters of the selected one, the operations that can
// be added, and the result.
#pragma once

#include "plugins/designer/properties/formula/formula_draft.h"
#include "plugins/designer/properties/page/property_page.h"

class QLabel;
class QLineEdit;
class QToolBar;

namespace orv {

class TOperationTree;
class TReorderList;
class TStepList;
class TzelParamBox;

class TFormulaGroup : public TPropertyPage {
 public:
  TFormulaGroup();

  bool AppliesTo(const TZWDeShapeBase& object) const override {
    return IsOneOf<TzelFormula>(object);
  }
  std::vector<TFormField*> Fields() const override { return {}; }
  bool IsTouched() const override { return FIsEdited; }
  void Store(TZWDeShapeBase& object) override;
  TPageHelp Help() const override { return {N_("Formula settings"), Tr("@Formula help text")}; }

 protected:
  void Load(TZWDeShapeBase& object) override;
  void Unload() override;

 private:
  // A command on the selected step.
  struct TStepCommand {
    QAction* Action;
    std::function<bool(TFormulaStep&)> IsEnabled;
  };

  void Arrange(QToolBar& commands);
  void ConnectLists();
  void AddCommands(QToolBar& bar);
  // Returns null when the formula has no steps.
  TFormulaStep* SelectedStep() const;
  void AddStep(const TzelOperationClass& operation);
  // Runs `change`, which changes the steps or their number of parameters, and then updates the
  // shown steps.
  void Restructure(const std::function<void()>& change, int selected);
  void ShowSteps(int selected);
  void ShowParameters();
  void AddParameterItem(TzelOperandItem& operand);
  void ClearParameters();
  void UpdateFormulaItems();
  void EnableCommands();

  TStepList* FSteps;
  QLabel* FDescription;
  TReorderList* FParameters;
  TOperationTree* FOperations;
  QLineEdit* FResult;
  std::vector<TStepCommand> FCommands;
  std::vector<TzelParamBox*> FBoxes;

  std::optional<TFormulaDraft> FDraft;
  bool FIsEdited = false;
};

}  // namespace orv
