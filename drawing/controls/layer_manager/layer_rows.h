// The rows of a layer manager: a caption for each layer and, below an expanded one, a row for each
// of its shapes. Rows are counted from 0, and lie from the top of the client area down.
//
// A change of the drawing only marks a layer as stale, and its rows are listed again when they are
// next asked for. So a command on thousands of shapes costs one pass, not one for each shape.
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
  // Indices in the layer and not pointers, since shapes can be destroyed while notifications are
  // locked.
  std::vector<int> Shapes;
  int KnownItemCount = -1;  // of the layer, when they were listed; -1 when stale
};

struct TLayerRow {
  int Layer = -1;
  int Shape = -1;  // -1 for a caption
  TRect Rect;
  bool EndsLayer = false;  // a separator of one pixel follows
};

class ORVDRAWENGR_EXPORT TLayerRows {
 public:
  static constexpr int kCaptionHeight = 18;

  // Takes the layers as they are now; those that it knew keep their state. Null has none.
  void Follow(const TZWDeSurface* surface);
  void Clear() { FLayers.clear(); }
  // Null for a layer that has no entry yet, and for anything but a layer.
  TZWDeListLayer* Find(const TZWDeShapeBase* layer);
  void SetStale(const TZWDeShapeBase* layer);
  void SetStale();

  std::vector<TZWDeListLayer>& Layers() { return FLayers; }
  TZWDeListLayer& LayerOf(const TLayerRow& row) { return FLayers[static_cast<size_t>(row.Layer)]; }
  int RowCount() const;
  // That of its caption for a shape whose row is folded away; -1 for one that has none.
  int RankOf(const TZWDeShapeBase& shape) const;
  // Those that show, at least in part, when row `top` is the first.
  std::vector<TLayerRow> Page(int top, const TRect& client) const;
  // The earliest row from which on all fit into the height, up to and with row `last`.
  int TopShowing(int last, int height) const;

  int ShapeHeight = 37;

 private:
  std::vector<TZWDeListLayer> FLayers;
};

}  // namespace orv
