#include "drawing/editor/editor.h"

namespace orv {

using enum TZWDeEditOption;
using enum TZWDeEditState;
using enum TZWDeShiftKey;

TZWDeCustomEditor::TZWDeCustomEditor(QWidget* parent) : TEditorCommands(parent) {
  using Client = TZWDeEditorClient;
  setFocusPolicy(Qt::StrongFocus);
  FGuides.OnChange = [this](TZWDeGuide* guide) { GuideChanged(guide); };
  FRulers.OnChange = [this](bool forced) { RulersChanged(forced); };
  for (TSurfaceSettings* const marks : std::initializer_list<TSurfaceSettings*>{
           &FGuideProperties, &FCursorGuideProperties, &FHottrackProps, &FMoveSizeProps,
           &FSelectionRectProperties})
    marks->OnChange = [this] { update(); };
  FSelectionProps.OnChange = [this] {
    if (SelectionCount() > 0) SelectionChanged();
  };
  FDefaultBrush.OnChange = [this] { Announce(&Client::DoDefBrushChange, OnDefBrushChange); };
  FDefaultPen.OnChange = [this] { Announce(&Client::DoDefPenChange, OnDefPenChange); };
  FDefaultFont.OnChange = [this] { Announce(&Client::DoDefFontChange, OnDefFontChange); };
  FNewShapeNotifier.OnDestroy = [this](TZWDeShapeNotifier&, TZWDeShapeBase& shape) {
    // The shape is being destroyed already, so its holder must not delete it again.
    for (ShapePtr* const holder : {&FNewShape, &FFinishedShape}) {
      if (holder->get() == &shape) holder->release();
    }
  };
  // The surface has placed its page without the rulers.
  Changed(false);
}

TZWDeCustomEditor::~TZWDeCustomEditor() {
  if (FCurrentTool) FCurrentTool->SetOwner(nullptr);
  FNewShape = nullptr;
}

void TZWDeCustomEditor::SetControlKeys(TZWDeShiftKeys value) {
  FControlKeys = value.IsEmpty() ? zwskAlt : value;
}
void TZWDeCustomEditor::SetMultiSelectKeys(TZWDeShiftKeys value) {
  FMultiSelectKeys = value.IsEmpty() ? zwskCtrl : value;
}
void TZWDeCustomEditor::SetSelectionRectKeys(TZWDeShiftKeys value) {
  FSelectionRectKeys = value.IsEmpty() ? zwskShift : value;
}

void TZWDeCustomEditor::SetEditorOrientation(TZWDeEditorOrient value) {
  if (value == FEditorOrient) return;
  FEditorOrient = value;
  FOrientationIcon = {};
  Invalidate(FRulers.IconRect());
  TellClients(&TZWDeEditorClient::DoOrientChange);
}

void TZWDeCustomEditor::SetEditState(TZWDeEditState state) {
  if (!Has(zwdoCanSelect) && !Has(zwdoMouseActions) && state != zwesOrientIcon) state = zwesNone;
  if (state == FEditState) return;
  FEditState = state;
  DropUnusedCurveHandle();
  if (state == zwesNone) {
    FConsecutiveShapeCount = 0;
    FHitRec = {.Test = FMousePoint};
  }
  if (state != zwesToolEdit && FCurrentTool)
    std::exchange(FCurrentTool, nullptr)->SetOwner(nullptr);
  if (state != zwesCreateNew) {
    FNewShape = nullptr;
    if (std::exchange(FNewShapeClass, nullptr))
      Announce(&TZWDeEditorClient::DoNewShapeClass, OnNewShapeClass);
  }
  FollowMouse();
  DoEditStateChanged();
  Announce(&TZWDeEditorClient::DoEditStateChange, OnEditStateChange);
}

void TZWDeCustomEditor::LeaveState(TZWDeEditState state) {
  if (FEditState == state) SetSelecting();
}

void TZWDeCustomEditor::SetCurrentTool(TZWDeToolBase* tool) {
  if (tool == FCurrentTool) return;
  if (tool && tool->Owner()) tool->Owner()->SetCurrentTool(nullptr);
  if (TZWDeToolBase* const old = std::exchange(FCurrentTool, tool)) old->SetOwner(nullptr);
  if (tool) tool->SetOwner(this);
  SetEditState(tool ? zwesToolEdit : zwesNone);
}

void TZWDeCustomEditor::EditOptionsChanged() {
  TEditorCommands::EditOptionsChanged();
  FollowMouse();
  update();
}

void TZWDeCustomEditor::GuideChanged(TZWDeGuide* guide) {
  update();
  // Code that sets the guides within a batch copies them from its own list, so it must not be
  // notified.
  if (InUpdate()) return;
  DoGuideChanged(guide);
  Announce(&TZWDeEditorClient::DoGuideChange, OnGuideChange);
}

void TZWDeCustomEditor::RulersChanged(bool forced) {
  if (forced) Changed(false);
  update();
  DoRulersChanged(forced);
}

void TZWDeCustomEditor::ForgetRemovedShapes() {
  if (!Exists(FHotShape)) FHotShape = nullptr;
  if (!FHitRec.Shape || Exists(FHitRec.Shape)) return;
  DropUnusedCurveHandle();
  FHitRec.Shape = nullptr;
  if (!IsEditMode(FEditState)) SetSelecting();
}

void TZWDeCustomEditor::DoShapeRemoved(TZWDeShapeBase& shape) {
  const bool wasSelected = IsInSelection(shape);
  const TSelectionUpdate update(*this);
  TEditorCommands::DoShapeRemoved(shape);
  ForgetRemovedShapes();
  if (wasSelected &&
      TSet{zwesMoving, zwesSizing, zwesAddPoint, zwesRemovePoint}.Contains(FEditState))
    SetSelecting();
}

void TZWDeCustomEditor::DoLayerRemoved(TZWDeLayer& layer) {
  const TSelectionUpdate update(*this);
  TEditorCommands::DoLayerRemoved(layer);
  ForgetRemovedShapes();
}

void TZWDeCustomEditor::DoMouseWheelZoom(int wheelDelta) {
  if (OnMouseWheelZoom) OnMouseWheelZoom(*this, wheelDelta);
}

TRect TZWDeCustomEditor::GetPaintRect() const {
  const TRect client = GetClientRect();
  const int rulers = FRulers.Thickness();
  return {rulers, rulers, std::max(client.Right, rulers), std::max(client.Bottom, rulers)};
}

TRectF TZWDeCustomEditor::GetNominalViewRect() const {
  const auto rulers = static_cast<float>(FRulers.Thickness());
  return TEditorCommands::GetNominalViewRect().Moved(-rulers, -rulers);
}

TRectF TZWDeCustomEditor::GetViewRect() const {
  const TRectF all = TEditorCommands::GetViewRect();
  const TPointF corner = ClientToPage(TPointF(GetPaintRect().TopLeft()));
  return {corner.x, corner.y, all.Right, all.Bottom};
}

void TZWDeCustomEditor::LoadFromFile(const QString& fileName) {
  TEditorCommands::LoadFromFile(fileName);
  SetModified(false);
  Changed(true);
}

const TPropertyTable& TZWDeCustomEditor::Published() const {
  using T = TZWDeCustomEditor;
  static constexpr const char* kKeys[] = {"zwskShift", "zwskAlt", "zwskCtrl"};
  static constexpr const char* kOrientations[] = {"zwedtDesOrientPortrait",
                                                  "zwedtDesOrientLandscape"};
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::ControlKeys, &T::SetControlKeys>("ControlKeys", "TZWDeShiftKeys", "", kKeys),
      Publish<&T::CursorGuide>("CursorGuide", "TZWDeGuideProperties"),
      Publish<&T::DefaultBrush>("DefaultBrush", "TZWDeShapeBrush"),
      Publish<&T::DefaultFont>("DefaultFont", "TZWDeShapeFont"),
      Publish<&T::DefaultPen>("DefaultPen", "TZWDeShapePen"),
      Publish<&T::EditOptions, &T::SetEditOptions>("EditOptions", "TZWDeEditOptions", "",
                                                   kEditOptionNames),
      Publish<&T::EditorOrientation, &T::SetEditorOrientation>(
          "EditorOrientation", "TZWDeEditorOrient", "", kOrientations),
      Publish<&T::Guide>("Guide", "TZWDeGuideProperties"),
      Publish<&T::HitFuzz, &T::SetHitFuzz>("HitFuzz", "Byte"),
      Publish<&T::Hottrack>("Hottrack", "TZWDeHottrackProps"),
      Publish<&T::KeyMoveSizeStep, &T::SetKeyMoveSizeStep>("KeyMoveSizeStep", "Single"),
      Publish<&T::MouseSense, &T::SetMouseSense>("MouseSense", "Byte"),
      Publish<&T::MoveSize>("MoveSize", "TZWDeMoveSizeProps"),
      Publish<&T::MultiSelectKeys, &T::SetMultiSelectKeys>("MultiSelectKeys", "TZWDeShiftKeys", "",
                                                           kKeys),
      Publish<&T::Rulers>("Rulers", "TZWDeRulers"),
      Publish<&T::Selection>("Selection", "TZWDeSelectionProps"),
      Publish<&T::SelectionRect>("SelectionRect", "TZWDeSelectionRectProperties"),
      Publish<&T::SelectionRectKeys, &T::SetSelectionRectKeys>("SelectionRectKeys",
                                                               "TZWDeShiftKeys", "", kKeys),
      Publish<&T::ShowShapeHint, &T::SetShowShapeHint>("ShowShapeHint", "Boolean", "",
                                                       kBooleanNames),
      Publish<&T::UndoLimit, &T::SetUndoLimit>("UndoLimit", "Integer"),
  };
  static const TPropertyTable kTable{"TZWDeEditor", kProperties, &TZWDeSurface::Published()};
  return kTable;
}

}  // namespace orv
