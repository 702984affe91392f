// Follows one editor: all that a surface tells, and what the user does in the editor besides.
#pragma once

#include "drawing/changes/surface_client.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeEditorClient : public TZWDeSurfaceClient {
 public:
  // Called by the editor before its own event; each fires the client's.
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
  // Also fires OnSelectionChange: the selected shapes have other places now.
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
  // A step was undone or redone, so shapes may be new objects with their old identifiers. What the
  // handler changes, such as the links between them, is not recorded and keeps the redo steps.
  NotifyEvent OnAfterUndoRedo;
};

}  // namespace orv
