#include "plugins/designer/tool_windows/layers_window.h"

#include <QApplication>
#include <QDrag>
#include <QDropEvent>
#include <QMimeData>
#include <QToolBar>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "model/document/links/quillan_widget.h"
#include "model/document/verifier/verifier.h"
#include "packages/framework/forms/showing_errors.h"
#include "plugins/designer/tool_windows/layer_actions.h"

namespace orv {
namespace {

TZWDeListHitInfo HitAt(const TZWDeLayerManager& list, QPointF p) {
  return list.HitInfo({p.toPoint().x(), p.toPoint().y()});
}

// Returns the layer at this position, or null if it is locked. The empty area below the rows
// belongs to the last layer.
TZWDeLayer* TargetLayer(const TZWDeLayerManager& list, const TZWDeListHitInfo& hit) {
  const TZWDeEditor* const editor = list.Editor();
  if (!editor) return nullptr;
  TZWDeLayer* const layer =
      editor->GetLayer(hit.Layer < 0 ? editor->GetLayerCount() - 1 : hit.Layer);
  return layer && !layer->Locked() ? layer : nullptr;
}

void MoveShape(TZWDeEditor& editor, TZWDeShapeBase& shape, TZWDeLayer& layer, int index) {
  const TEditStep step(editor);
  if (shape.GetOwner() == &layer) return layer.ReorderShape(shape.GetIndex(), index);
  const TSkipDefaults keepsItsLook(layer);
  layer.Insert(index, shape);
  editor.Select(&shape);
  editor.SetActiveLayer(&layer);
}

QToolBar* NewToolBar(const TLayerActions& actions) {
  auto* const bar = new QToolBar;
  bar->setIconSize({16, 16});
  bar->addActions({actions["actNewLayer"], actions["actRemoveLayer"]});
  auto* const gap = new QWidget;
  gap->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Preferred);
  bar->addWidget(gap);
  bar->addActions({actions["actExpandLayers"], actions["actCollapseLayers"]});
  return bar;
}

void SetUpList(TZWDeLayerManager& list) {
  list.BorderProps().SetBorder(TZWDeBorder::zwdcbFlat);
  list.Scrollbars().SetStyle(TZWDeScrollbarStyle::zwssOffice12);
  // System colours change together with the program's style.
  list.Colors().SetActiveLayer(clInactiveCaption);
  list.Colors().SetLockedBrushColor(cl3DLight);
  list.SetShowSelectionIndicator(false);
  list.SetShowInvisibleObjectState(true);
  list.setAcceptDrops(true);
  list.OnInvisibleCheck = [](TZWDeShapeBase& shape, bool& draw) {
    const auto* const widget = dynamic_cast<const IzelQuillanWidget*>(&shape);
    draw = widget && widget->GetInvisible();
  };
  list.OnVerifierCheck = [](TZWDeShapeBase& shape, bool& draw) {
    const auto* const verifiable = dynamic_cast<const IzelVerifiable*>(&shape);
    draw = verifiable && verifiable->Verifier();
  };
}

}  // namespace

TfrmLayers::TfrmLayers(QWidget* parent)
    : TfrmDesignerTool("frmLayers", N_("Layers"), parent),
      FLayerManager(new TZWDeLayerManager),
      FActions(new TLayerActions(*FLayerManager)) {
  setWidget(new QWidget);
  auto* const column = new QVBoxLayout(widget());
  column->setContentsMargins({});
  column->setSpacing(0);
  column->addWidget(NewToolBar(*FActions));
  column->addWidget(FLayerManager, 1);
  // These shortcuts only work in this window, because the same keys zoom the label elsewhere.
  for (const char* const name : {"actExpandLayers", "actCollapseLayers"}) {
    (*FActions)[name]->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    addAction((*FActions)[name]);
  }

  TZWDeLayerManager& list = *FLayerManager;
  SetUpList(list);
  list.OnMouseDown = [this](QMouseEvent& event) { MouseDown(event); };
  list.OnMouseMove = [this](QMouseEvent& event) { MouseMove(event); };
  list.OnDblClick = [this, &list](QMouseEvent& event) {
    FDragStart.reset();
    const bool onItem = HitAt(list, event.position()).Part == TZWDeListHitPart::zwdlhItem;
    if (onItem && list.Editor()->SelectionCount() > 0) emit ShapeDblClick();
  };
  list.OnDragOver = [this](QDragMoveEvent& event) { event.setAccepted(AcceptsDrop(event)); };
  list.OnDragDrop = [this](QDropEvent& event) { RunShowingErrors(this, [&] { Drop(event); }); };
}

void TfrmLayers::SetEditor(TZWDeEditor* editor, TzelObjectsDB* objectsDB, QMenu* itemPopup) {
  FDragged.UnregisterAll();
  FLayerManager->SetEditor(editor);
  FLayerManager->ItemPopup = itemPopup;
  FActions->SetObjectsDB(objectsDB);
}

void TfrmLayers::MouseDown(const QMouseEvent& event) {
  FDragStart.reset();
  FDragged.UnregisterAll();
  const TZWDeListHitInfo hit = HitAt(*FLayerManager, event.position());
  TZWDeShapeBase* const shape = FLayerManager->GetShape(hit);
  if (event.buttons() != Qt::LeftButton || event.modifiers() || !shape ||
      hit.Part != TZWDeListHitPart::zwdlhItem)
    return;
  FDragged.RegisterShape(*shape);
  FDragStart = event.pos();
}

void TfrmLayers::MouseMove(const QMouseEvent& event) {
  if (event.buttons() != Qt::LeftButton) FDragStart.reset();
  // Small movements of the mouse during a double click do not start dragging.
  if (!FDragStart ||
      (event.pos() - *FDragStart).manhattanLength() < QApplication::startDragDistance())
    return;
  FDragStart.reset();
  auto* const data = new QMimeData;
  data->setData(QLatin1String(kRowMimeType), {});
  auto* const drag = new QDrag(FLayerManager);
  drag->setMimeData(data);
  drag->exec(Qt::MoveAction);
  FDragged.UnregisterAll();
}

bool TfrmLayers::AcceptsDrop(const QDropEvent& event) const {
  return event.mimeData()->hasFormat(QLatin1String(kRowMimeType)) && FDragged.Count() > 0 &&
         TargetLayer(*FLayerManager, HitAt(*FLayerManager, event.position()));
}

void TfrmLayers::Drop(const QDropEvent& event) {
  if (!AcceptsDrop(event)) return;
  const TZWDeListHitInfo hit = HitAt(*FLayerManager, event.position());
  TZWDeLayer& layer = *TargetLayer(*FLayerManager, hit);
  TZWDeShapeBase& shape = *FDragged.Shapes(0);
  const TZWDeShapeBase* const target = FLayerManager->GetShape(hit);
  if (target == &shape) return;
  const int index = target ? target->GetIndex() : std::max(layer.ItemCount() - 1, 0);
  MoveShape(*FLayerManager->Editor(), shape, layer, index);
}

}  // namespace orv
