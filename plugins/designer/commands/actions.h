// All commands of the designer as one table of actions. Ribbon, menus and status bar refer to them
// by name. The rows of the table are in insert_, edit_, arrange_, format_ and view_actions.cpp.
#pragma once

#include <QAction>
#include <map>

#include "plugins/designer/commands/designer_state.h"
#include "plugins/designer/window/main_window.h"

namespace orv {

class TDesignerActions : public QObject {
  Q_OBJECT

 public:
  // Becomes a child of `window`, in which the actions' shortcuts work.
  explicit TDesignerActions(TfrmDesMain& window);

  // Returns the action with this name. Throws std::out_of_range if there is none.
  QAction* operator[](std::string_view name) const { return FByName.at(name); }
  TfrmDesMain& Window() const { return FWindow; }

  // Enables, checks and shows each action as its rules say. It runs by itself after a change.
  void Refresh();

 signals:
  // Passes `state` to controls that show more than an action can, such as number fields.
  void Refreshed(const orv::TDesignerState& state);

 private:
  using S = TDesignerState;
  using TRule = std::function<bool(const S&)>;
  // Runs the command. `checked` is the new state of a checkable action.
  using TExecute = std::function<void(bool checked)>;

  // An action without rules is visible and enabled. Enabled is called only for a visible action,
  // and Checked only for an enabled one.
  struct TRules {
    TRule Enabled = {};
    TRule Checked = {};
    TRule Visible = {};
  };

  struct TRow {
    const char* Name;
    const char* Caption;
    const char* Hint;
    const char* IconName;
    const char* Shortcut;
    TExecute Execute;  // none for an action that only opens a menu
    TRules Rules = {};
  };

  void Add(std::initializer_list<TRow> rows);
  // Adds a second action for each of these commands, for the editor's menu. It runs the same
  // command with other rules. It shows the shortcut of the original, but does not react to it.
  void AddTwins(std::initializer_list<std::pair<const char*, const char*>> twinsAndOriginals,
                const TRules& rules);
  QAction* Make(const TRow& row);

  // Runs `run` with the active label's frame; does nothing on the welcome page.
  TExecute OnFrame(std::function<void(TframeDesigner&)> run) const;
  // Runs `run` with the active label's editor; does nothing on the welcome page.
  TExecute OnEditor(std::function<void(TZWDeEditor&)> run) const;
  // Like OnFrame, but also passes whether the action is checked.
  TExecute Switching(std::function<void(TframeDesigner&, bool)> run) const;

  void AddObjectActions();
  void AddShapeActions();
  void AddWidgetActions();
  void AddToolActions();
  void AddClipboardActions();
  void AddHistoryActions();
  void AddPropertyActions();
  void AddDatabaseActions();
  void AddOrderActions();
  void AddGroupActions();
  void AddAlignActions();
  void AddFontActions();
  void AddStyleActions();
  void AddCodePositionActions();
  void AddZoomActions();
  void AddGridActions();
  void AddWindowActions();
  void ShowViewOptions(TframeDesigner& frame);

  TfrmDesMain& FWindow;
  std::map<std::string_view, QAction*> FByName;
  std::map<std::string_view, TRow> FRows;
};

// The names of the twelve fixed zooms, smallest first.
inline constexpr const char* kZoomActions[] = {"actViewZoom1",  "actViewZoom2",  "actViewZoom3",
                                               "actViewZoom4",  "actViewZoom5",  "actViewZoom6",
                                               "actViewZoom7",  "actViewZoom8",  "actViewZoom9",
                                               "actViewZoom10", "actViewZoom11", "actViewZoom12"};

}  // namespace orv
