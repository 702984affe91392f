// The layers of a drawing, back to front. A document owns the list and passes it to the surface
// that shows it. Without a document, the surface has a list of its own.
#pragma once

#include "drawing/containers/layer.h"

namespace orv {

class TZWDeSurface;

using LayerPtr = std::unique_ptr<TZWDeLayer, DestroyShape>;

// While a surface shows the list, add and remove layers through the surface, which reports it.
// Otherwise remove them with Take: a layer does not know the list, so it must not be destroyed
// while it is in it.
class ORVDRAWENGR_EXPORT TZWDeLayerList {
 public:
  TZWDeLayerList() = default;
  TZWDeLayerList(const TZWDeLayerList&) = delete;
  TZWDeLayerList& operator=(const TZWDeLayerList&) = delete;
  // Detaches the list from its surface first.
  ~TZWDeLayerList();

  int Count() const { return static_cast<int>(FLayers.size()); }
  // Null for an index outside the list.
  TZWDeLayer* At(int index) const;
  // -1 for a layer that is not in the list.
  int IndexOf(const TZWDeLayer* layer) const;
  void Add(LayerPtr layer) { FLayers.push_back(std::move(layer)); }
  LayerPtr Take(int index);
  void Move(int from, int to);

  // The surface that shows the list, null for none.
  TZWDeSurface* Surface() const { return FSurface; }

 private:
  friend class TZWDeSurface;
  void SetSurface(TZWDeSurface* surface);

  std::vector<LayerPtr> FLayers;
  TZWDeSurface* FSurface = nullptr;
};

}  // namespace orv
