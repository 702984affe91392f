// A surface without a window that logs what its layers report.
#pragma once

#include <QStringList>

#include "drawing/containers/layer.h"
#include "drawing/shapes/shape_surface.h"

namespace orv::testing {

class TRecordingSurface : public TShapeSurface {
 public:
  TRecordingSurface() { AddLayer(); }
  ~TRecordingSurface() {
    while (!Layers.empty()) Layers.pop_back();
  }

  TZWDeLayer& AddLayer() {
    auto layer = MakeShape<TZWDeLayer>();
    TZWDeLayer& added = *layer;
    added.SetSurface(this);
    Layers.push_back(std::move(layer));
    return added;
  }
  TZWDeLayer& Layer(size_t index = 0) { return static_cast<TZWDeLayer&>(*Layers.at(index)); }

  // Returns the log since the last call, with blanks between the entries.
  QString Taken() { return std::exchange(Log, {}).join(' '); }

  double GetZoom() const override { return Zoom; }
  TRectF GetLayerRect() const override { return Page; }
  void AreaChanged(const TRectF& area) override { Areas.push_back(area); }
  int IndexOf(const TZWDeLayer& layer) const override {
    for (size_t i = 0; i < Layers.size(); ++i) {
      if (Layers[i].get() == &layer) return static_cast<int>(i);
    }
    return -1;
  }
  ShapePtr RemoveLayer(TZWDeLayer& layer) override {
    const int index = IndexOf(layer);
    layer.SetSurface(nullptr);
    if (index < 0) return nullptr;
    ShapePtr removed = std::move(Layers[static_cast<size_t>(index)]);
    Layers.erase(Layers.begin() + index);
    return removed;
  }

  void StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& name) override {
    Write("start", shape, action, name);
  }
  void EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& name) override {
    Write("end", shape, action, name);
  }
  void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& name) override {
    Write("undo", shape, action, name);
    if (OnUndo) OnUndo(shape, action, name);
  }
  void LayerChanged(TZWDeLayer&) override { Log += "layer"; }
  void ShapeInserted(TZWDeShapeBase& shape) override { Write("inserted", shape); }
  void ShapeRemoved(TZWDeShapeBase& shape) override { Write("removed", shape); }
  void ShapeChanged(TZWDeShapeBase& shape) override { Write("changed", shape); }
  void ShapeCleared(TZWDeShapeBase& container) override { Write("cleared", container); }
  void ShapeReordered(TZWDeLayer&, int from, int to) override {
    Log += QStringLiteral("reordered:%1-%2").arg(from).arg(to);
  }
  void RefineSelections() override { Log += "refine"; }

  std::function<void(TZWDeShapeBase&, TZWDeAction, const QString&)> OnUndo;
  std::vector<ShapePtr> Layers;
  std::vector<TRectF> Areas;
  TRectF Page{0, 0, 400, 400};
  double Zoom = 1;
  QStringList Log;

 private:
  // Logs an entry such as "undo:box/0/Name".
  void Write(const char* what, const TZWDeShapeBase& shape) {
    Log += QString::fromLatin1(what) + ':' + shape.Name();
  }
  void Write(const char* what, const TZWDeShapeBase& shape, TZWDeAction action,
             const QString& name) {
    Write(what, shape);
    Log.back() += '/' + QString::number(static_cast<int>(action));
    if (!name.isEmpty()) Log.back() += '/' + name;
  }
};

}  // namespace orv::testing
