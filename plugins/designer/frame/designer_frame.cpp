#include "plugins/designer/frame/designer_frame.h"

#include <QGuiApplication>
#include <QResizeEvent>
#include <QVBoxLayout>

#include "common/units.h"
#include "packages/framework/forms/showing_errors.h"
#include "plugins/designer/frame/clipboard.h"
#include "plugins/designer/frame/object_dialogs.h"
#include "plugins/designer/frame/surface_settings.h"
#include "plugins/designer/frame/tool_cursors.h"

namespace orv {

using namespace std::chrono_literals;

TframeDesigner::TframeDesigner(TzelDocument& document, QWidget* parent)
    : QWidget(parent), FDocument(document) {
  auto* const layout = new QVBoxLayout(this);
  layout->setContentsMargins({});
  layout->addWidget(&FEditor);
  setFocusProxy(&FEditor);
  FResizeTimer.setSingleShot(true);
  FResizeTimer.setInterval(150ms);
  connect(&FResizeTimer, &QTimer::timeout, this, &TframeDesigner::FitLabel);

  SetUpEditor(FEditor);
  IsActiveSurface();
  LayoutPropertiesModified();
  SetUserProperties();
  HandlePastingAndDeleting(FEditor, FDocument);
  FollowEditor();
  document.OnBeginUndoLock = [this] { FEditor.BeginUndoLock(); };
  document.OnEndUndoLock = [this] { FEditor.EndUndoLock(); };
}

TframeDesigner::~TframeDesigner() {
  blockSignals(true);
  FEditor.SetSelecting();
  FEditor.ClearSelection();
  FDocument.OnBeginUndoLock = FDocument.OnEndUndoLock = nullptr;
  if (Model().GetSurface() == &FEditor) Model().SetSurface(nullptr);
}

void TframeDesigner::FollowEditor() {
  const auto changed = [this](auto&...) { emit StateChanged(); };
  FEditor.OnChange = changed;
  FEditor.OnSelectionChange = FEditor.OnEditStateChange = FEditor.OnNewShapeClass =
      FEditor.OnClipboardChange = FEditor.OnActiveLayerChange = changed;
  FEditor.OnLayerChange = FEditor.OnShapeChange = changed;
  FEditor.OnZoom = [this](TZWDeSurface&) {
    if (FEditor.EditState() == TZWDeEditState::zwesZoomRect) FEditor.SetSelecting();
    SetZoom(FEditor.Zoom());
    emit StateChanged();
  };
  FEditor.OnCursorMove = [this](TZWDeSurface&, TPointF p, double) {
    const float unit =
        IsInInches() ? CoordsPixelsPerINCHConvertValue : CoordsPixelsPerMMConvertValue;
    emit CursorMoved({p.x / unit, p.y / unit});
  };
  FEditor.OnGetMouseCursor = [this](TZWDeSurface&, QCursor& cursor) {
    cursor = GetLabelCursor(FEditor, FInserter).value_or(cursor);
  };
  FEditor.OnOrientIconClick = [this](TZWDeSurface&) {
    const bool withObjects = !QGuiApplication::keyboardModifiers().testFlag(Qt::ControlModifier);
    RunShowingErrors(this, [&] { TurnLabel(FEditor, Model(), withObjects); });
  };
  connect(&FEditor, &TLabelEditor::ZoomStepRequested, this, &TframeDesigner::ZoomBy);
  connect(&FEditor, &TLabelEditor::EditRequested, this,
          [this] { DoEdit(FEditor.GetSelection(0)); });
}

bool TframeDesigner::IsInInches() const {
  return Model().LayoutProperties().MeasuringUnit() == TzelMeasuringUnit::zelmuINCH;
}

void TframeDesigner::IsActiveSurface() {
  Model().SetSurface(&FEditor);
}

void TframeDesigner::LayoutPropertiesModified() {
  const QSize before(FEditor.Layer().Width(), FEditor.Layer().Height());
  SetDesignSurfaceProperties(FEditor, Model().LayoutProperties());
  if (before != QSize(FEditor.Layer().Width(), FEditor.Layer().Height())) FitLabel();
  emit LayoutChanged();
  emit StateChanged();
}

void TframeDesigner::SetUserProperties() {
  ApplyUserSettings(FEditor, Model().UserSettings());
  emit StateChanged();
}

void TframeDesigner::DoEdit(TZWDeShapeBase* shape) {
  RunShowingErrors(this, [&] { orv::DoEdit(FEditor, Model(), shape); });
  FEditor.CancelNewShape();
}

void TframeDesigner::EditNewLayer() {
  Model().SetActiveLayer(Model().GetLayer(Model().CreateNewLayer()));
}

void TframeDesigner::SetZoom(int percent) {
  FEditor.SetZoom(std::clamp(percent, kMinZoom, kMaxZoom));
}

int TframeDesigner::ZoomMax(bool widthOnly) {
  const QSizeF label(FEditor.Layer().Width(), FEditor.Layer().Height());
  if (label.isEmpty()) return 100;
  // The percentages leave enough room for rulers and margins, except in a small window.
  const int taken = FEditor.Rulers().Thickness() + 2 * FEditor.Indent() +
                    FEditor.GetVertScrollbarWidth() + FEditor.Frame().ShadowOffset();
  const double across = std::min<double>(width() * 0.95, width() - taken) / label.width();
  const double down = std::min<double>(height() * 0.94, height() - taken) / label.height();
  return std::clamp(qRound(100 * (widthOnly ? across : std::min(across, down))), kMinZoom,
                    kMaxZoom);
}

void TframeDesigner::SetAutoResize(bool value) {
  FAutoResize = value;
  FitLabel();
}

void TframeDesigner::FitLabel() {
  if (FAutoResize) SetZoom(ZoomMax());
}

void TframeDesigner::resizeEvent(QResizeEvent* event) {
  // The label fits the window when it is first painted. Later, it is only adapted after the user
  // has stopped resizing.
  if (!event->oldSize().isValid()) FitLabel();
  FResizeTimer.start();
}

}  // namespace orv
