// The interface of a surface to the layers and shapes on it. TZWDeSurface implements it.
#pragma once

#include "drawing/changes/shape_action.h"
#include "drawing/geometry/rects.h"
#include "drawing/shapes/registry/shape_class.h"

namespace orv {

class TZWDeLayer;

class TShapeSurface {
 public:
  // The zoom as a factor: 1 for 100 %.
  virtual double GetZoom() const = 0;
  // The rectangle of the page in internal units. Its top left corner is (0, 0).
  virtual TRectF GetLayerRect() const = 0;

  // Tells the surface to redraw a part of the page, in internal units. It is called before the
  // change itself is reported, and one change can bring thousands of areas. The surface adds two
  // pixels around each area, since lines are at least a pixel wide and lie on whole pixels.
  virtual void AreaChanged(const TRectF& area) = 0;

  // The index of the layer on the surface, -1 for none.
  virtual int IndexOf(const TZWDeLayer& layer) const = 0;
  // Called by a layer that is being destroyed. Returns the layer when the surface's list still owns
  // it.
  virtual ShapePtr RemoveLayer(TZWDeLayer& layer) = 0;

  // Layers pass on the actions of their shapes and their own, before and after each.
  virtual void StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) = 0;
  virtual void EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) = 0;
  // Called before the change, while the old state can still be recorded for undo.
  virtual void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) = 0;

  virtual void LayerChanged(TZWDeLayer& layer) = 0;
  virtual void ShapeInserted(TZWDeShapeBase& shape) = 0;
  virtual void ShapeRemoved(TZWDeShapeBase& shape) = 0;
  virtual void ShapeChanged(TZWDeShapeBase& shape) = 0;
  virtual void ShapeCleared(TZWDeShapeBase& container) = 0;
  virtual void ShapeReordered(TZWDeLayer& layer, int curIndex, int newIndex) = 0;

  // Called when a shape was hidden, shown, locked or unlocked.
  virtual void RefineSelections() = 0;

 protected:
  ~TShapeSurface() = default;
};

}  // namespace orv
