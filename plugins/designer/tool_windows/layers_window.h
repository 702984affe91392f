// The tool window "Layers". It lists the layers of a label with their objects and has the commands
// for layers. The user can drag an object to another place or layer.
#pragma once

#include "drawing/layer_manager/layer_manager.h"
#include "plugins/designer/tool_windows/designer_tool.h"

namespace orv {

class TLayerActions;
class TzelObjectsDB;

class TfrmLayers : public TfrmDesignerTool {
  Q_OBJECT

 public:
  // The MIME type of a dragged row of this window. The drag contains no data.
  static constexpr char kRowMimeType[] = "application/x-orv-layer-row";

  explicit TfrmLayers(QWidget* parent);

  // `itemPopup` is the editor's menu. It is also the context menu of the rows with objects.
  void SetEditor(TZWDeEditor* editor, TzelObjectsDB* objectsDB, QMenu* itemPopup = nullptr);
  void ClearLayers() { SetEditor(nullptr, nullptr); }
  void UpdateLayers() { FLayerManager->UpdateLayers(); }
  TZWDeLayerManager& LayerManager() const { return *FLayerManager; }

 signals:
  // An object's row was double-clicked. The object is selected already.
  void ShapeDblClick();

 private:
  void MouseDown(const QMouseEvent& event);
  void MouseMove(const QMouseEvent& event);
  bool AcceptsDrop(const QDropEvent& event) const;
  void Drop(const QDropEvent& event);

  TZWDeLayerManager* FLayerManager;
  TLayerActions* FActions;
  TZWDeShapeNotifier FDragged;  // the pressed object; null once it is destroyed
  std::optional<QPoint> FDragStart;
};

}  // namespace orv
