// The tool window "Prompt list". It has a box for each prompt that the user answers in a form
// before printing, and the user can try values in these boxes. It follows the surface of its
// document.
#pragma once

#include "drawing/changes/surface_client.h"
#include "packages/aux/core/prompts/prompt_group.h"
#include "plugins/designer/tool_windows/designer_tool.h"

namespace orv {

class TfrmPromptDialog : public TfrmDesignerTool {
  Q_OBJECT

 public:
  explicit TfrmPromptDialog(QWidget* parent);

  // Shows the document's prompts, or none for null. The document must already have its surface.
  // Must be called with null before the document is destroyed.
  void SetObjectsDB(TzelObjectsDB* value);
  TzelObjectsDB* GetObjectsDB() const { return FPromptList.ObjectsDB(); }
  void ClearPrompts() { FPromptList.Clear(); }
  // Sets the context menu of the text fields in the boxes.
  void SetEditPopup(QMenu* menu);
  const TzelPromptGroupItem& PromptList() const { return FPromptList; }

 signals:
  // The user has double-clicked a prompt's box, or chosen "Edit prompt".
  void PromptDblClick(orv::TZWDeShapeBase& prompt);

 private:
  void FollowSurface();
  void MakeMenu();
  void DoUpdatePrompts();
  void DoPromptUpdate(TzelPrompt& prompt);
  // Adds a box for the prompt at `index`, or at the end when that is below 0.
  void AddPrompt(TZWDeShapeBase& shape, int index = -1);
  void RemovePrompt(const TzelPrompt& prompt);

  TPromptListView* FView = new TPromptListView;
  TzelPromptGroupItem FPromptList{*FView};
  TZWDeSurfaceClient FEventClient;
  bool FAlreadyChanging = false;
};

}  // namespace orv
