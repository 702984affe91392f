// The dialog in which a stored printer program is edited: its header, its binary data, which is
// only shown, and its layout.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/grid_layout_manager/editor/program_parts.h"

class QLabel;

namespace orv {

class TframeEditor;

namespace layouts {

class THexView;

class TfrmScriptEditor : public TzelOKCancelForm {
 public:
  explicit TfrmScriptEditor(QWidget* parent);

  TModalResult ShowScriptEditor(const QByteArray& program);
  // Returns whether the user has changed the program since it was loaded.
  bool IsModified() const;
  // Returns the program, joined from its parts.
  QByteArray ScriptStream() const;

 private:
  void SetUpEditor(TframeEditor& frame);
  void AddSearchCommands();
  QWidget* MakeStatusBar();

  TframeEditor* FHeaderEditor;
  THexView* FHexEditor;
  TframeEditor* FLayoutEditor;
  QLabel* FSizePanel;
  TProgramParts FParts;  // the parts as they were loaded
};

}  // namespace layouts
}  // namespace orv
