// The surface on which the user edits a drawing with mouse and keyboard: what it is doing, what
// lies under the mouse, new shapes, guides and rulers, and all that it draws over the shapes. Its
// other sides stand in the classes below it:
//   selection/editor_selection.h  its options and the selected shapes
//   undo/editor_undo.h            undo and redo
//   commands/editor_commands.h    deleting, stacking, grouping, locking and the clipboard
// For the user interface's thread only. Points are in internal units from the corner of the page,
// unless it says otherwise.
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
  // What a shape takes over when the user has drawn it.
  TZWDeShapeBrush& DefaultBrush() { return FDefaultBrush; }
  TZWDeShapePen& DefaultPen() { return FDefaultPen; }
  TZWDeShapeFont& DefaultFont() { return FDefaultFont; }

  // The keys that draw from the centre and pull a curve out of a point, that add to the selection,
  // and that drag a selection rectangle. No keys at all stand for Alt, Ctrl and Shift.
  TZWDeShiftKeys ControlKeys() const { return FControlKeys; }
  void SetControlKeys(TZWDeShiftKeys value);
  TZWDeShiftKeys MultiSelectKeys() const { return FMultiSelectKeys; }
  void SetMultiSelectKeys(TZWDeShiftKeys value);
  TZWDeShiftKeys SelectionRectKeys() const { return FSelectionRectKeys; }
  void SetSelectionRectKeys(TZWDeShiftKeys value);
  // How many pixels beside a shape or guide still hit it.
  int HitFuzz() const { return FHitFuzz; }
  void SetHitFuzz(int value) { FHitFuzz = std::clamp(value, 0, 255); }
  // The step in which the mouse drags.
  int MouseSense() const { return FMouseSense; }
  void SetMouseSense(int value) { FMouseSense = std::clamp(value, 1, 255); }
  // That of the arrow keys, in millimetres.
  float KeyMoveSizeStep() const { return FKeyMoveSizeStep; }
  void SetKeyMoveSizeStep(float value) { FKeyMoveSizeStep = std::clamp(value, 0.0f, 100.0f); }
  bool ShowShapeHint() const { return FShowShapeHint; }
  void SetShowShapeHint(bool value) { FShowShapeHint = value; }
  TZWDeEditorOrient EditorOrientation() const { return FEditorOrient; }
  void SetEditorOrientation(TZWDeEditorOrient value);

  TZWDeEditState EditState() const { return FEditState; }
  void SetEditState(TZWDeEditState state);
  void SetSelecting() { SetEditState(TZWDeEditState::zwesNone); }
  // The user drags a rectangle to zoom to.
  void SetPanView() { SetEditState(TZWDeEditState::zwesZoomRect); }
  void BeginPointAdd() { SetEditState(TZWDeEditState::zwesAddPoint); }
  void EndPointAdd() { LeaveState(TZWDeEditState::zwesAddPoint); }
  void BeginPointRemove() { SetEditState(TZWDeEditState::zwesRemovePoint); }
  void EndPointRemove() { LeaveState(TZWDeEditState::zwesRemovePoint); }
  TZWDeToolBase* CurrentTool() const { return FCurrentTool; }
  void SetCurrentTool(TZWDeToolBase* tool) override;

  // The class of the shapes that the user draws from now on. Null returns to selecting.
  const TZWDeShapeClass* NewShapeClass() const { return FNewShapeClass; }
  void SetNewShapeClass(const TZWDeShapeClass* value);
  // The shape that is being drawn, null for none. It lies on no layer before it is finished.
  TZWDeShapeBase* NewShape() const { return FNewShape.get(); }
  TZWDeShapeBase* CreateNewShape();
  // Puts it on the active layer and selects it, unless it came out empty.
  void EndNewShape();
  // Both discard it; only the first returns to selecting.
  void CancelNewShape() { SetSelecting(); }
  void RestartNewShape();
  // For a handler of OnEndNewShape: destroys the finished shape and takes this one instead.
  void RedefineNewShape(ShapePtr shape);
  // The shapes that were begun since the editor was selecting last.
  int ConsecutiveShapeCount() const { return FConsecutiveShapeCount; }

  // What lies under a point as ScreenToWorld gives it, which the result keeps in Test.
  TZWDeHitTest HitCase(TPointF world, TZWDeEditState withState, Qt::KeyboardModifiers shift) const;
  TZWDeHitTest HitTest(TPointF p) const override;
  // The unselected shape under the mouse, null for none.
  TZWDeShapeBase* HotShape() const { return FHotShape; }
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;

  // Adds to `delta` what brings the point onto the grid.
  void CalculateSnapRectangle(float x, float y, TPointF& delta) const;
  // With an index below 0, gives a shape the bounds that are drawn from `start` to `end`. Otherwise
  // drags one of its points or, with a `subIndex` of 0 or 1, a curve handle of that point.
  virtual void ApplySizing(TZWDeShapeBase& shape, int index, int subIndex, TPointF start,
                           TPointF end, Qt::KeyboardModifiers shift);
  // Drags one of its free handles.
  virtual void ApplyControlMove(TZWDeShapeBase& shape, int index, TPointF start, TPointF end);

  // The client area without the rulers.
  TRect GetPaintRect() const override;
  TRectF GetNominalViewRect() const override;
  TRectF GetViewRect() const override;

  void LoadFromFile(const QString& fileName) override;
  const TPropertyTable& Published() const override;

  NotifyEvent OnEditStateChange;
  NotifyEvent OnNewShapeClass;
  // May choose another class, or none.
  std::function<void(TZWDeSurface& sender, const TZWDeShapeClass*& shapeClass)>
      OnBeforeCreateNewShape;
  ShapeEvent OnNewShape;
  // Before the shape is put on its layer. The handler may run a dialog and change the edit state.
  // It drops the shape by clearing `shape` or destroying it, and replaces it by RedefineNewShape.
  std::function<void(TZWDeSurface& sender, TZWDeShapeBase*& shape)> OnEndNewShape;
  NotifyEvent OnDefBrushChange;
  NotifyEvent OnDefFontChange;
  NotifyEvent OnDefPenChange;
  NotifyEvent OnGuideChange;
  // The orientation has changed already.
  NotifyEvent OnOrientIconClick;
  // The handler decides whether to zoom. A notch of the wheel is 120.
  std::function<void(TZWDeSurface& sender, int wheelDelta)> OnMouseWheelZoom;
  // From the zero of the rulers.
  std::function<void(TZWDeSurface& sender, TPointF position, double zoom)> OnCursorMove;
  // While shapes are drawn, points added or a rectangle dragged to zoom to.
  std::function<void(TZWDeSurface& sender, QCursor& cursor)> OnGetMouseCursor;

 protected:
  // Hooks, run before anybody else hears of it.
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
  // editor.cpp
  void LeaveState(TZWDeEditState state);
  void GuideChanged(TZWDeGuide* guide);
  void RulersChanged(bool forced);
  void ForgetRemovedShapes();

  // editor_hits.cpp
  // From client coordinates. Test is the point on the page.
  TZWDeHitTest HitAt(TPointF client, TZWDeEditState withState, Qt::KeyboardModifiers shift) const;
  TZWDeHitType RulerAt(TPointF client) const;
  int GuideAt(TPointF p) const;
  void FindShape(TZWDeHitTest& hit) const;
  // Brings the hot shape, the cursor and what is drawn over the shapes up to date.
  void FollowMouse();
  QCursor GetCurrentCursor(const TZWDeHitTest& hit);

  // editor_mouse.cpp
  // False when the editor leaves the event alone.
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

  // editor_dragging.cpp
  bool HasDragged() const { return FMousePoint != FHitRec.Test; }
  TPointF Snapped(TPointF p) const;
  // The way of the mouse since the press, in its steps, so that `from` ends on the grid.
  TPointF SnappedDrag(TPointF from) const;
  // How far the selection, or the handle that was pressed, goes when the button is released now.
  TPointF MoveOffset() const;
  TPointF HandleOffset() const;
  TRectF DraggedRect() const;
  // The guide that is pulled from a ruler or dragged, as it lies now.
  TZWDeGuide DraggedGuide() const;
  void ExecuteHitAction();
  void DragHandle();
  void DropGuide();
  // Moves each selected shape, or grows it.
  void ShiftSelection(TPointF by, bool resize);
  void PressArrow(TPoint direction);

  // editor_creation.cpp
  void PressToCreate(bool isDoubleClick);
  void BeginNewShape(TPointF at);
  void ContinueNewLine();
  bool IsBendingNewShape() const;
  void MoveToCreate();
  void ReleaseToCreate();
  void SizeNewShape(TPointF to);
  void AssignDefaults(TZWDeShapeBase& shape) const;

  // editor_painting.cpp
  void InvalidateOverlay();
  QRegion OverlayArea() const;
  // In client coordinates, for shapes that are drawn moved by `offset`.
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

  // The mouse at its last event.
  std::optional<TPoint> FCursorPos;  // in client coordinates; none while it is elsewhere
  TPointF FMousePoint;
  Qt::KeyboardModifiers FShift;
  TZWDeHitTest FHitRec;     // at the press, until the release
  bool FIsPulling = false;  // the drag of a point has become that of its curve handle
  TZWDeShapeBase* FHotShape = nullptr;
  QCursor FDefaultCursor;
  bool FIsSettingCursor = false;

  const TZWDeShapeClass* FNewShapeClass = nullptr;
  ShapePtr FNewShape;
  ShapePtr FFinishedShape;               // while the handlers hear of it
  TZWDeShapeNotifier FNewShapeNotifier;  // anybody may destroy those two
  TPointF FCreationStart;                // of the shape, or of the last piece of a line
  int FConsecutiveShapeCount = 0;

  QRegion FOverlayArea;  // what was drawn over the shapes to follow the mouse
  QImage FOrientationIcon;
};

using TZWDeEditor = TZWDeCustomEditor;

}  // namespace orv
