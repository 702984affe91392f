#include "plugins/designer/commands/actions.h"

#include "packages/framework/controls/command.h"
#include "packages/framework/controls/typed_text.h"
#include "packages/framework/forms/showing_errors.h"

namespace orv {

TDesignerActions::TDesignerActions(TfrmDesMain& window) : QObject(&window), FWindow(window) {
  AddObjectActions();
  AddShapeActions();
  AddWidgetActions();
  AddToolActions();
  AddClipboardActions();
  AddHistoryActions();
  AddPropertyActions();
  AddDatabaseActions();
  AddOrderActions();
  AddGroupActions();
  AddAlignActions();
  AddFontActions();
  AddStyleActions();
  AddCodePositionActions();
  AddZoomActions();
  AddGridActions();
  AddWindowActions();
  connect(&window, &TfrmDesMain::StateChanged, this, &TDesignerActions::Refresh);
}

QAction* TDesignerActions::Make(const TRow& row) {
  QAction* const action = MakeAction(*this, {row.Name,
                                             row.Caption,
                                             row.Hint,
                                             row.IconName,
                                             row.Shortcut,
                                             {},
                                             row.Rules.Checked != nullptr});
  action->setShortcutVisibleInContextMenu(true);
  if (row.Execute) {
    connect(action, &QAction::triggered, this, [this, execute = row.Execute](bool checked) {
      TakeOverTypedText();
      RunShowingErrors(&FWindow, [&] { execute(checked); });
      FWindow.RequestStateChange();
    });
  }
  FByName[row.Name] = action;
  FRows.emplace(row.Name, row);
  return action;
}

void TDesignerActions::Add(std::initializer_list<TRow> rows) {
  for (const TRow& row : rows) FWindow.addAction(Make(row));
}

void TDesignerActions::AddTwins(
    std::initializer_list<std::pair<const char*, const char*>> twinsAndOriginals,
    const TRules& rules) {
  for (const auto& [name, original] : twinsAndOriginals) {
    TRow row = FRows.at(original);
    row.Name = name;
    row.Rules = rules;
    // If two actions have the same global shortcut, Qt triggers neither of them.
    Make(row)->setShortcutContext(Qt::WidgetShortcut);
  }
}

TDesignerActions::TExecute TDesignerActions::Switching(
    std::function<void(TframeDesigner&, bool)> run) const {
  return [this, run = std::move(run)](bool checked) {
    if (TframeDesigner* const frame = FWindow.ActiveFrame()) run(*frame, checked);
  };
}

TDesignerActions::TExecute TDesignerActions::OnFrame(
    std::function<void(TframeDesigner&)> run) const {
  return Switching([run = std::move(run)](TframeDesigner& frame, bool) { run(frame); });
}

TDesignerActions::TExecute TDesignerActions::OnEditor(std::function<void(TZWDeEditor&)> run) const {
  return OnFrame([run = std::move(run)](TframeDesigner& frame) { run(frame.Editor()); });
}

void TDesignerActions::Refresh() {
  const TDesignerState state(FWindow.ActiveFrame());
  for (const auto& [name, row] : FRows) {
    QAction& action = *FByName[name];
    const TRules& rules = row.Rules;
    const bool isVisible = !rules.Visible || rules.Visible(state);
    const bool isEnabled = isVisible && (!rules.Enabled || rules.Enabled(state));
    action.setVisible(isVisible);
    action.setEnabled(isEnabled);
    if (rules.Checked) action.setChecked(isEnabled && rules.Checked(state));
  }
  emit Refreshed(state);
}

}  // namespace orv
