// What shapes and layers need of the surface on which they lie. TZWDeSurface implements it.
#pragma once

#include "drawing/changes/shape_action.h"
#include "drawing/geometry/rects.h"
#include "drawing/shapes/registry/shape_class.h"

namespace orv {

class TZWDeLayer;

class TShapeSurface {
 public:
  // 1 for 100 %.
  virtual double GetZoom() const = 0;
  // The page, in internal units from its corner.
  virtual TRectF GetLayerRect() const = 0;

  // A part of the page, in internal units, looks different now. This says what to draw again and
  // comes before the notification of the change, which needs nothing more. One change can bring
  // thousands of areas. Lines are at least a pixel wide and lie on whole pixels, so two pixels
  // around each area belong to it.
  virtual void AreaChanged(const TRectF& area) = 0;

  // The layer's place among the surface's layers, -1 for none.
  virtual int IndexOf(const TZWDeLayer& layer) const = 0;
  // The layer is being destroyed. The list that holds it gives it back, unless it is dropping it.
  virtual ShapePtr RemoveLayer(TZWDeLayer& layer) = 0;

  // The layers pass on what their shapes and they themselves do, before and after it is done.
  virtual void StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) = 0;
  virtual void EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) = 0;
  // Still before the change: whoever keeps the old state has to write it down now.
  virtual void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) = 0;

  virtual void LayerChanged(TZWDeLayer& layer) = 0;
  virtual void ShapeInserted(TZWDeShapeBase& shape) = 0;
  virtual void ShapeRemoved(TZWDeShapeBase& shape) = 0;
  virtual void ShapeChanged(TZWDeShapeBase& shape) = 0;
  virtual void ShapeCleared(TZWDeShapeBase& container) = 0;
  virtual void ShapeReordered(TZWDeLayer& layer, int curIndex, int newIndex) = 0;

  // A shape was hidden, shown, locked or unlocked.
  virtual void RefineSelections() = 0;

 protected:
  ~TShapeSurface() = default;
};

}  // namespace orv
