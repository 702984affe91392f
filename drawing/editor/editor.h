// The surface on which the user edits a drawing with mouse and keyboard. This class has the edit
// states, hit tests, new shapes, guides and rulers, and everything that is drawn over the shapes.
// The rest is in its base classes:
//   selection/editor_selection.h  its options and the selected shapes
//   undo/editor_undo.h            undo and redo
//   commands/editor_commands.h    deleting, stacking, grouping, locking and the clipboard
// For the user-interface thread only. Points are in internal units from the corner of the page
// unless a comment says otherwise.
#pragma once

#include "drawing/editor/commands/editor_commands.h"
#include "drawing/editor/guides/guides.h"
#include "drawing/editor/guides/rulers.h"
#include "drawing/editor/settings/mark_properties.h"
#include "drawing/editor/tools/tool.h"
#include "drawing/surface/shift_keys.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeCustomEditor : public TEditorCommands,
                                             public IzelOfficeHint,
                                             public TToolOwner {
 public:
  explicit TZWDeCustomEditor(QWidget* parent = nullptr);
  ~TZWDeCustomEditor() override;

  TZWDeGuides& Guides() { return FGuides; }
  TZWDeRulers& Rulers() { return FRulers; }
  TZWDeGuideProperties& Guide() { return FGuideProperties; }
  TZWDeGuideProperties& CursorGuide() { return FCursorGuideProperties; }
  TZWDeSelectionProps& Selection() { return FSelectionProps; }
  TZWDeHottrackProps& Hottrack() { return FHottrackProps; }
  TZWDeMoveSizeProps& MoveSize() { return FMoveSizeProps; }
  TZWDeSelectionRectProperties& SelectionRect() { return FSelectionRectProperties; }
  // The brush, pen and font that a shape gets when the user has drawn it.
  TZWDeShapeBrush& DefaultBrush() { return FDefaultBrush; }
  TZWDeShapePen& DefaultPen() { return FDefaultPen; }
  TZWDeShapeFont& DefaultFont() { return FDefaultFont; }

  // The keys with which the user draws from the centre and pulls a curve handle out of a point. An
  // empty set restores the default, Alt.
  TZWDeShiftKeys ControlKeys() const { return FControlKeys; }
  void SetControlKeys(TZWDeShiftKeys value);
  // The keys with which a click adds to the selection. An empty set restores the default, Ctrl.
  TZWDeShiftKeys MultiSelectKeys() const { return FMultiSelectKeys; }
  void SetMultiSelectKeys(TZWDeShiftKeys value);
  // The keys with which the user drags a selection rectangle. An empty set restores the default,
  // Shift.
  TZWDeShiftKeys SelectionRectKeys() const { return FSelectionRectKeys; }
  void SetSelectionRectKeys(TZWDeShiftKeys value);
  // The distance in pixels at which a shape or guide still counts as hit.
  int HitFuzz() const { return FHitFuzz; }
  void SetHitFuzz(int value) { FHitFuzz = std::clamp(value, 0, 255); }
  // The step in which the mouse drags, in internal units.
  int MouseSense() const { return FMouseSense; }
  void SetMouseSense(int value) { FMouseSense = std::clamp(value, 1, 255); }
  // The step of the arrow keys in millimetres.
  float KeyMoveSizeStep() const { return FKeyMoveSizeStep; }
  void SetKeyMoveSizeStep(float value) { FKeyMoveSizeStep = std::clamp(value, 0.0f, 100.0f); }
  bool ShowShapeHint() const { return FShowShapeHint; }
  void SetShowShapeHint(bool value) { FShowShapeHint = value; }
  TZWDeEditorOrient EditorOrientation() const { return FEditorOrient; }
  void SetEditorOrientation(TZWDeEditorOrient value);

  TZWDeEditState EditState() const { return FEditState; }
  void SetEditState(TZWDeEditState state);
  void SetSelecting() { SetEditState(TZWDeEditState::zwesNone); }
  // Lets the user drag a rectangle to zoom to.
  void SetPanView() { SetEditState(TZWDeEditState::zwesZoomRect); }
  void BeginPointAdd() { SetEditState(TZWDeEditState::zwesAddPoint); }
  void EndPointAdd() { LeaveState(TZWDeEditState::zwesAddPoint); }
  void BeginPointRemove() { SetEditState(TZWDeEditState::zwesRemovePoint); }
  void EndPointRemove() { LeaveState(TZWDeEditState::zwesRemovePoint); }
  TZWDeToolBase* CurrentTool() const { return FCurrentTool; }
  void SetCurrentTool(TZWDeToolBase* tool) override;

  // The class of the shapes that the user draws next. Null returns to selecting.
  const TZWDeShapeClass* NewShapeClass() const { return FNewShapeClass; }
  void SetNewShapeClass(const TZWDeShapeClass* value);
  // The shape that is being drawn, null for none. It is put on a layer only when it is finished.
  TZWDeShapeBase* NewShape() const { return FNewShape.get(); }
  TZWDeShapeBase* CreateNewShape();
  // Puts the new shape on the active layer and selects it. An empty shape is dropped.
  void EndNewShape();
  // Discard the new shape. CancelNewShape also returns to selecting.
  void CancelNewShape() { SetSelecting(); }
  void RestartNewShape();
  // Destroys the finished shape and replaces it by this one. Only for handlers of OnEndNewShape.
  void RedefineNewShape(ShapePtr shape);
  // The number of shapes begun since the editor was last in the state zwesNone.
  int ConsecutiveShapeCount() const { return FConsecutiveShapeCount; }

  // Finds the object at a point in the coordinates of ScreenToWorld. The member Test of the result
  // contains this point.
  TZWDeHitTest HitCase(TPointF world, TZWDeEditState withState, Qt::KeyboardModifiers shift) const;
  TZWDeHitTest HitTest(TPointF p) const override;
  // The unselected shape under the mouse, null for none.
  TZWDeShapeBase* HotShape() const { return FHotShape; }
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;

  // Adds the distance from (x, y) to the nearest grid lines to `delta`.
  void CalculateSnapRectangle(float x, float y, TPointF& delta) const;
  // With a negative `index`, sets the bounds of a shape that is drawn from `start` to `end`.
  // Otherwise drags one of its points or, with a `subIndex` of 0 or 1, a curve handle of that
  // point.
  virtual void ApplySizing(TZWDeShapeBase& shape, int index, int subIndex, TPointF start,
                           TPointF end, Qt::KeyboardModifiers shift);
  // Drags a free handle of the shape.
  virtual void ApplyControlMove(TZWDeShapeBase& shape, int index, TPointF start, TPointF end);

  // The client area without the rulers.
  TRect GetPaintRect() const override;
  TRectF GetNominalViewRect() const override;
  TRectF GetViewRect() const override;

  void LoadFromFile(const QString& fileName) override;
  const TPropertyTable& Published() const override;

  NotifyEvent OnEditStateChange;
  NotifyEvent OnNewShapeClass;
  // Fired before a shape is created. The handler may change the class, or set null to create none.
  std::function<void(TZWDeSurface& sender, const TZWDeShapeClass*& shapeClass)>
      OnBeforeCreateNewShape;
  ShapeEvent OnNewShape;
  // Fired before the finished shape is put on its layer. The handler may run a dialog and change
  // the edit state. To drop the shape, it clears `shape` or destroys it; to replace it, it calls
  // RedefineNewShape.
  std::function<void(TZWDeSurface& sender, TZWDeShapeBase*& shape)> OnEndNewShape;
  NotifyEvent OnDefBrushChange;
  NotifyEvent OnDefFontChange;
  NotifyEvent OnDefPenChange;
  NotifyEvent OnGuideChange;
  // Fired after a click on the icon in the corner of the rulers has changed the orientation.
  NotifyEvent OnOrientIconClick;
  // Fired when the wheel is turned with Ctrl held; the handler does the zooming. One notch is 120.
  std::function<void(TZWDeSurface& sender, int wheelDelta)> OnMouseWheelZoom;
  // `position` is relative to the zero of the rulers.
  std::function<void(TZWDeSurface& sender, TPointF position, double zoom)> OnCursorMove;
  // Lets the handler choose the cursor while shapes are drawn, points added, or a zoom rectangle
  // dragged.
  std::function<void(TZWDeSurface& sender, QCursor& cursor)> OnGetMouseCursor;

 protected:
  // Hooks for derived classes, called before the clients are notified and the events are fired.
  virtual void DoEditStateChanged() {}
  virtual void HotShapeChanged() {}
  virtual void DoGuideChanged(TZWDeGuide*) {}
  virtual void DoRulersChanged(bool /*forced*/) {}

  void Paint(QPainter& painter) override;
  bool DrawSelection(QPainter& canvas) override;
  void AfterUpdateBuffers() override { FollowMouse(); }
  void EditOptionsChanged() override;
  void DoShapeRemoved(TZWDeShapeBase& shape) override;
  void DoLayerRemoved(TZWDeLayer& layer) override;
  void DoMouseWheelZoom(int wheelDelta) override;
  void CursorChanged() override;
  void MouseInControlChanged() override;
  void StopTracking() override;

  void mousePressEvent(QMouseEvent* event) override;
  void mouseMoveEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  // Defined in editor.cpp:
  void LeaveState(TZWDeEditState state);
  void GuideChanged(TZWDeGuide* guide);
  void RulersChanged(bool forced);
  void ForgetRemovedShapes();

  // Defined in editor_hits.cpp: Finds the object at a point in client coordinates. The member Test
  // of the result contains the point on the page.
  TZWDeHitTest HitAt(TPointF client, TZWDeEditState withState, Qt::KeyboardModifiers shift) const;
  TZWDeHitType RulerAt(TPointF client) const;
  int GuideAt(TPointF p) const;
  void FindShape(TZWDeHitTest& hit) const;
  // Updates the hot shape, the cursor and the marks that are drawn over the shapes.
  void FollowMouse();
  QCursor GetCurrentCursor(const TZWDeHitTest& hit);

  // Defined in editor_mouse.cpp:
  // Handles a mouse event. Returns false when the editor ignores it.
  bool TakeMouse(const QMouseEvent& event);
  bool AreHeld(TZWDeShiftKeys keys) const { return TZWDeUtils::ShiftToZwShift(FShift) == keys; }
  void PressLeft(bool isDoubleClick);
  void PressWithRectKeys();
  void PressToSelect();
  void PressOnHandle();
  void AddPoint();
  void RemovePoint();
  void PullCurveHandle();
  void DropUnusedCurveHandle();
  void ReleaseLeft();
  void TellCursorMove();

  // Defined in editor_dragging.cpp:
  bool HasDragged() const { return FMousePoint != FHitRec.Test; }
  TPointF Snapped(TPointF p) const;
  // The distance that the mouse was dragged, in steps of MouseSense, and adjusted so that `from`
  // ends on the grid.
  TPointF SnappedDrag(TPointF from) const;
  // How far the selection (MoveOffset) or the pressed handle (HandleOffset) would move if the
  // button were released now.
  TPointF MoveOffset() const;
  TPointF HandleOffset() const;
  TRectF DraggedRect() const;
  // The guide that is being dragged or pulled from a ruler, at its current position.
  TZWDeGuide DraggedGuide() const;
  void ExecuteHitAction();
  void DragHandle();
  void DropGuide();
  // Moves each selected shape by `by` or, with `resize`, makes it larger by that.
  void ShiftSelection(TPointF by, bool resize);
  void PressArrow(TPoint direction);

  // Defined in editor_creation.cpp:
  void PressToCreate(bool isDoubleClick);
  void BeginNewShape(TPointF at);
  void ContinueNewLine();
  bool IsBendingNewShape() const;
  void MoveToCreate();
  void ReleaseToCreate();
  void SizeNewShape(TPointF to);
  void AssignDefaults(TZWDeShapeBase& shape) const;

  // Defined in editor_painting.cpp:
  void InvalidateOverlay();
  QRegion OverlayArea() const;
  // The area, in client coordinates, that the marks of the shapes cover when they are drawn moved
  // by `offset`.
  QRect MarksArea(TShapeSpan shapes, TPointF offset) const;
  void DrawMarks(QPainter& canvas, TShapeSpan shapes, const TMarkProperties& marks,
                 const TZWDeDragPoint& drag = {}, TPointF offset = {}) const;
  void DrawGesture(QPainter& canvas) const;
  void DrawGuide(QPainter& canvas, const TZWDeGuide& guide) const;
  void DrawGuides(QPainter& canvas) const;
  void DrawSelectionSize(QPainter& canvas) const;
  void DrawSelectionRect(QPainter& canvas) const;
  void DrawNewCreation(QPainter& canvas) const;
  void DrawCursorGuide(QPainter& canvas) const;
  void DrawRulers(QPainter& canvas);

  TZWDeGuides FGuides;
  TZWDeRulers FRulers;
  TZWDeGuideProperties FGuideProperties;
  TZWDeGuideProperties FCursorGuideProperties;
  TZWDeSelectionProps FSelectionProps;
  TZWDeHottrackProps FHottrackProps;
  TZWDeMoveSizeProps FMoveSizeProps;
  TZWDeSelectionRectProperties FSelectionRectProperties;
  TZWDeShapeBrush FDefaultBrush;
  TZWDeShapePen FDefaultPen;
  TZWDeShapeFont FDefaultFont;
  TZWDeShiftKeys FControlKeys{TZWDeShiftKey::zwskAlt};
  TZWDeShiftKeys FMultiSelectKeys{TZWDeShiftKey::zwskCtrl};
  TZWDeShiftKeys FSelectionRectKeys{TZWDeShiftKey::zwskShift};
  int FHitFuzz = 2;
  int FMouseSense = 1;
  float FKeyMoveSizeStep = 1;
  bool FShowShapeHint = true;
  TZWDeEditorOrient FEditorOrient = TZWDeEditorOrient::zwedtDesOrientPortrait;

  TZWDeEditState FEditState = TZWDeEditState::zwesNone;
  TZWDeToolBase* FCurrentTool = nullptr;

  // The position of the mouse at its last event.
  std::optional<TPoint> FCursorPos;  // in client coordinates; empty outside the editor
  TPointF FMousePoint;
  Qt::KeyboardModifiers FShift;
  TZWDeHitTest FHitRec;     // what was hit by the press, until the release
  bool FIsPulling = false;  // the user drags a new curve handle out of a point
  TZWDeShapeBase* FHotShape = nullptr;
  QCursor FDefaultCursor;
  bool FIsSettingCursor = false;

  const TZWDeShapeClass* FNewShapeClass = nullptr;
  ShapePtr FNewShape;
  ShapePtr FFinishedShape;               // while the handlers of OnEndNewShape run
  TZWDeShapeNotifier FNewShapeNotifier;  // tells when a handler destroys one of these shapes
  TPointF FCreationStart;                // where the shape, or the last piece of a line, starts
  int FConsecutiveShapeCount = 0;

  QRegion FOverlayArea;  // the area of the marks that follow the mouse
  QImage FOrientationIcon;
};

using TZWDeEditor = TZWDeCustomEditor;

}  // namespace orv
