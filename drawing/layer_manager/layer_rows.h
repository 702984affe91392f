// The rows of a layer manager: a caption for each layer and, when it is expanded, a row for each of
// its shapes below. Row indexes start at 0 at the top.
//
// A change of the drawing only marks a layer as stale, and its rows are rebuilt when they are
// needed next. So a command on thousands of shapes costs one pass, not one for each shape.
#pragma once

#include <vector>

#include "drawing/surface/surface.h"

namespace orv {

struct TZWDeListLayer {
  int Count() const { return static_cast<int>(Shapes.size()); }
  int RowCount() const { return 1 + (Expanded ? Count() : 0); }
  TZWDeShapeBase* Shape(int index) const;

  TZWDeLayer* Layer = nullptr;
  bool Expanded = true;
  // The shapes' indexes in the layer. Pointers could dangle, since shapes can be destroyed while
  // notifications are locked.
  std::vector<int> Shapes;
  int KnownItemCount = -1;  // the layer's ItemCount when Shapes was built, -1 when stale
};

struct TLayerRow {
  int Layer = -1;
  int Shape = -1;  // -1 for a caption
  TRect Rect;
  bool EndsLayer = false;  // followed by a separator of one pixel
};

class ORVDRAWENGR_EXPORT TLayerRows {
 public:
  static constexpr int kCaptionHeight = 18;

  // Updates the list to the surface's current layers; known layers keep their state. Null clears
  // it.
  void Follow(const TZWDeSurface* surface);
  void Clear() { FLayers.clear(); }
  // The entry of a layer. Null for one that has none yet, and for other shapes.
  TZWDeListLayer* Find(const TZWDeShapeBase* layer);
  void SetStale(const TZWDeShapeBase* layer);
  void SetStale();

  std::vector<TZWDeListLayer>& Layers() { return FLayers; }
  TZWDeListLayer& LayerOf(const TLayerRow& row) { return FLayers[static_cast<size_t>(row.Layer)]; }
  int RowCount() const;
  // The row index of a shape, or of its layer's caption when the layer is collapsed. -1 when it has
  // no row.
  int RankOf(const TZWDeShapeBase& shape) const;
  // The rows that are at least partly visible when row `top` is the first.
  std::vector<TLayerRow> Page(int top, const TRect& client) const;
  // The first row to show so that all rows from it to `last` fit into `height`.
  int TopShowing(int last, int height) const;

  int ShapeHeight = 37;

 private:
  std::vector<TZWDeListLayer> FLayers;
};

}  // namespace orv
