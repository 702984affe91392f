#include "plugins/designer/window/tool_windows.h"

#include <QApplication>
#include <QMainWindow>
#include <QStatusBar>

#include "common/files/ini_file.h"
#include "common/text/translate.h"
#include "packages/framework/forms/showing_errors.h"
#include "plugins/designer/base/designer_context.h"
#include "plugins/designer/frame/designer_frame.h"
#include "plugins/designer/frame/object_dialogs.h"
#include "plugins/designer/tool_windows/layers_window.h"
#include "plugins/designer/tool_windows/layout_inspector_window.h"
#include "plugins/designer/tool_windows/object_inspector_window.h"
#include "plugins/designer/tool_windows/prompt_window.h"

namespace orv {
namespace {

const QString kSection = QStringLiteral("DesignMain");
const QString kLayoutKey = QStringLiteral("Forms");
constexpr int kLayersWidth = 270;
constexpr int kInspectorWidth = 340;
constexpr int kLeastPromptHeight = 200;
constexpr int kDockHintMilliseconds = 1000;

}  // namespace

TToolWindows::TToolWindows(QMainWindow& dockSite, QMenu& objectMenu, QMenu& textMenu)
    : FDockSite(dockSite),
      FObjectMenu(objectMenu),
      FLayers(new TfrmLayers(&dockSite)),
      FInspector(new TfrmInspector(&dockSite)),
      FLayoutInspector(new TfrmLayoutInspect(&dockSite)),
      FPromptList(new TfrmPromptDialog(&dockSite)) {
  FPromptList->SetEditPopup(&textMenu);
  FClient.OnSelectionChange = [this](TZWDeSurface&) { InspectSelection(); };
  Arrange();
  PutFloatingAway();
  ConnectDialogs();
}

QDockWidget& TToolWindows::Layers() const {
  return *FLayers;
}

QDockWidget& TToolWindows::Inspector() const {
  return *FInspector;
}

QDockWidget& TToolWindows::LayoutInspector() const {
  return *FLayoutInspector;
}

QDockWidget& TToolWindows::PromptList() const {
  return *FPromptList;
}

bool TToolWindows::IsLayerList(const QWidget* widget) const {
  return widget == &FLayers->LayerManager();
}

void TToolWindows::Arrange() {
  FDockSite.addDockWidget(Qt::LeftDockWidgetArea, FLayers);
  FDockSite.addDockWidget(Qt::LeftDockWidgetArea, FPromptList);
  FDockSite.addDockWidget(Qt::RightDockWidgetArea, FInspector);
  FDockSite.tabifyDockWidget(FInspector, FLayoutInspector);
  FDockSite.setTabPosition(Qt::AllDockWidgetAreas, QTabWidget::North);
  FPromptList->setMinimumHeight(kLeastPromptHeight);
  FDockSite.resizeDocks({FLayers, FInspector, FLayoutInspector},
                        {kLayersWidth, kInspectorWidth, kInspectorWidth}, Qt::Horizontal);
  for (QDockWidget* const window : {&Layers(), &PromptList(), &Inspector(), &LayoutInspector()}) {
    window->setVisible(window == FLayers);
    window->setAttribute(Qt::WA_ShowWithoutActivating);
    window->installEventFilter(this);
  }
  // restoreState() ignores a damaged layout.
  if (const TzelIniFile* const storage = DesignerContext().IniFileStorage)
    FDockSite.restoreState(
        QByteArray::fromBase64(storage->ReadString(kSection, kLayoutKey).toLatin1()));
}

void TToolWindows::PutFloatingAway() {
  for (QDockWidget* const window : FDockSite.findChildren<QDockWidget*>()) {
    if (!window->isFloating() || window->isHidden()) continue;
    window->hide();
    FPutAway.push_back(window);
  }
}

void TToolWindows::BringFloatingBack() {
  for (QDockWidget* const window : std::exchange(FPutAway, {})) window->show();
}

void TToolWindows::SaveLayout() {
  // The floating windows that were hidden must be saved as visible, but must not appear on the
  // screen for a moment.
  for (QDockWidget* const window : FPutAway) window->setAttribute(Qt::WA_DontShowOnScreen);
  BringFloatingBack();
  if (TzelIniFile* const storage = DesignerContext().IniFileStorage)
    storage->WriteString(kSection, kLayoutKey,
                         QString::fromLatin1(FDockSite.saveState().toBase64()));
}

void TToolWindows::ConnectDialogs() {
  connect(FLayers, &TfrmLayers::ShapeDblClick, this,
          [this] { FFrame->DoEdit(FFrame->Editor().GetSelection(0)); });
  connect(FPromptList, &TfrmPromptDialog::PromptDblClick, this, [this](TZWDeShapeBase& prompt) {
    FFrame->Editor().Select(&prompt);
    FFrame->DoEdit(&prompt);
  });
  connect(FInspector, &TfrmInspector::PropertiesDialogWanted, this,
          [this](TZWDeShapeBase& shape, TSDPageSelect page) {
            RunShowingErrors(
                FFrame, [&] { EditAtPage(FFrame->Editor(), FFrame->Model(), shape, page, true); });
          });
}

void TToolWindows::Attach(TframeDesigner* frame) {
  // An open edit field in the inspector belongs to the previous label.
  FInspector->ClearInspector();
  FLayoutInspector->ClearInspector();
  if (FClient.Sender()) FClient.Sender()->UnRegisterClient(FClient);
  disconnect(FLayoutWatch);
  FFrame = frame;
  TzelObjectsDB* const model = frame ? &frame->Model() : nullptr;
  FLayers->SetEditor(frame ? &frame->Editor() : nullptr, model, &FObjectMenu);
  FPromptList->SetObjectsDB(model);
  if (!frame) return PutFloatingAway();
  BringFloatingBack();
  FLayoutInspector->InspectComponent(&model->LayoutProperties());
  // Updates the inspectors later, because they may have triggered the change themselves.
  FLayoutWatch = connect(
      frame, &TframeDesigner::LayoutChanged, this,
      [this] {
        FLayoutInspector->Refresh();
        // The measuring unit may have changed.
        FInspector->Inspector().Refresh();
      },
      Qt::QueuedConnection);
  frame->Editor().RegisterClient(FClient);
  InspectSelection();
}

void TToolWindows::InspectSelection() {
  TZWDeShapeBase* const first = FFrame->Editor().GetSelection(0);
  // This function is called for each object whose order changes, so the inspector is only updated
  // if it shows another object.
  if (!first || first != FInspector->Inspector().GetInspComp()) FInspector->InspectComponent(first);
}

bool TToolWindows::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() == QEvent::ShowToParent || event->type() == QEvent::HideToParent)
    emit Toggled();
  const bool isDragged = event->type() == QEvent::Move && QApplication::mouseButtons() &&
                         static_cast<QDockWidget*>(watched)->isFloating();
  if (isDragged)
    FDockSite.statusBar()->showMessage(Tr("Press shift to dock"), kDockHintMilliseconds);
  return false;
}

}  // namespace orv
