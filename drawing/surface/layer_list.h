// The layers of a drawing, back to front. Whoever holds the list owns them: a document, which hands
// it to the surface that shows it, or the surface itself when there is no document.
#pragma once

#include "drawing/containers/layer.h"

namespace orv {

class TZWDeSurface;

using LayerPtr = std::unique_ptr<TZWDeLayer, DestroyShape>;

// While a surface shows the list, layers come and go through the surface, which tells of it.
// Otherwise they end through Take: a layer does not know the list and must not be destroyed in it.
class ORVDRAWENGR_EXPORT TZWDeLayerList {
 public:
  TZWDeLayerList() = default;
  TZWDeLayerList(const TZWDeLayerList&) = delete;
  TZWDeLayerList& operator=(const TZWDeLayerList&) = delete;
  // Leaves its surface first.
  ~TZWDeLayerList();

  int Count() const { return static_cast<int>(FLayers.size()); }
  // Null for an index outside the list.
  TZWDeLayer* At(int index) const;
  // -1 for a layer that is not in the list.
  int IndexOf(const TZWDeLayer* layer) const;
  void Add(LayerPtr layer) { FLayers.push_back(std::move(layer)); }
  LayerPtr Take(int index);
  void Move(int from, int to);

  // The one that shows the list, null for none.
  TZWDeSurface* Surface() const { return FSurface; }

 private:
  friend class TZWDeSurface;
  void SetSurface(TZWDeSurface* surface);

  std::vector<LayerPtr> FLayers;
  TZWDeSurface* FSurface = nullptr;
};

}  // namespace orv
