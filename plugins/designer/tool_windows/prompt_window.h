// The tool window "Prompt list": a box for each prompt that is asked in the form before printing,
// in which the user tries a value. It follows the surface of its document.
#pragma once

#include "drawing/changes/surface_client.h"
#include "packages/aux/core/prompts/prompt_group.h"
#include "plugins/designer/tool_windows/designer_tool.h"

namespace orv {

class TfrmPromptDialog : public TfrmDesignerTool {
  Q_OBJECT

 public:
  explicit TfrmPromptDialog(QWidget* parent);

  // The document has to have its surface by now, and to be taken away before it goes.
  void SetObjectsDB(TzelObjectsDB* value);
  TzelObjectsDB* GetObjectsDB() const { return FPromptList.ObjectsDB(); }
  void ClearPrompts() { FPromptList.Clear(); }
  // The menu of what can be typed into, for boxes that are made afterwards.
  void SetEditPopup(QMenu* menu);
  const TzelPromptGroupItem& PromptList() const { return FPromptList; }

 signals:
  // Also for "Edit prompt".
  void PromptDblClick(orv::TZWDeShapeBase& prompt);

 private:
  void FollowSurface();
  void MakeMenu();
  void DoUpdatePrompts();
  void DoPromptUpdate(TzelPrompt& prompt);
  // At the end for an index below 0.
  void AddPrompt(TZWDeShapeBase& shape, int index = -1);
  void RemovePrompt(const TzelPrompt& prompt);

  TPromptListView* FView = new TPromptListView;
  TzelPromptGroupItem FPromptList{*FView};
  TZWDeSurfaceClient FEventClient;
  bool FAlreadyChanging = false;
};

}  // namespace orv
