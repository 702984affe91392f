// An observer of an editor. It receives all notifications of the surface, and those about the
// user's actions in the editor.
#pragma once

#include "drawing/changes/surface_client.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeEditorClient : public TZWDeSurfaceClient {
 public:
  // The editor calls these before its own event. Each fires the event of the same name.
  virtual void DoClipboardChange() { Fire(OnClipboardChange); }
  virtual void DoEditStateChange() { Fire(OnEditStateChange); }
  virtual void DoEndNewShape(TZWDeShapeBase& shape) { Fire(OnEndNewShape, shape); }
  virtual void DoNewShape(TZWDeShapeBase& shape) { Fire(OnNewShape, shape); }
  virtual void DoNewShapeClass() { Fire(OnNewShapeClass); }
  virtual void DoSelectionChange() { Fire(OnSelectionChange); }
  virtual void DoDefBrushChange() { Fire(OnDefBrushChange); }
  virtual void DoDefFontChange() { Fire(OnDefFontChange); }
  virtual void DoDefPenChange() { Fire(OnDefPenChange); }
  virtual void DoGuideChange() { Fire(OnGuideChange); }
  virtual void DoOrientChange() { Fire(OnOrientChange); }
  virtual void DoAfterUndoRedo() { Fire(OnAfterUndoRedo); }
  // Also fires OnSelectionChange, since the selected shapes may have new positions.
  void DoReorderShape(TZWDeLayer& layer, int curIndex, int newIndex) override;

  NotifyEvent OnClipboardChange;
  NotifyEvent OnEditStateChange;
  ShapeEvent OnEndNewShape;
  ShapeEvent OnNewShape;
  NotifyEvent OnNewShapeClass;
  NotifyEvent OnSelectionChange;
  NotifyEvent OnDefBrushChange;
  NotifyEvent OnDefFontChange;
  NotifyEvent OnDefPenChange;
  NotifyEvent OnGuideChange;
  NotifyEvent OnOrientChange;
  // Fired after a step was undone or redone. Shapes may be new objects with their old identifiers.
  // Changes that the handler makes, such as links between shapes, are not recorded and do not clear
  // the redo steps.
  NotifyEvent OnAfterUndoRedo;
};

}  // namespace orv
