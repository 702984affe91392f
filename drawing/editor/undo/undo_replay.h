// Restores the state that the records of one step hold. Its changes are reported to the surface
// like any others, and so produce the step that reverts them.
#pragma once

#include <list>

#include "drawing/editor/undo/shape_finder.h"

namespace orv {

class TUndoReplay {
 public:
  explicit TUndoReplay(TZWDeSurface& surface);

  // Applies a record. Does nothing when its shape, owner or class no longer exists.
  void Apply(pugi::xml_node record);
  // Called by the surface for each shape that is removed from it.
  void Forget(TZWDeShapeBase& shape) { FFinder.Forget(shape); }
  // The recreated shapes that had been selected when they were removed.
  std::vector<TZWDeShapeBase*> FormerSelection();

 private:
  TZWDeShapeBase* ShapeOf(pugi::xml_node node);
  TZWDeContainer* OwnerOf(pugi::xml_node node);

  void RestoreState(TZWDeShapeBase& shape, TZWDeAction action, pugi::xml_node record);
  void Recreate(pugi::xml_node record);
  void Rejoin(pugi::xml_node record);
  void Split(TZWDeContainer& container, pugi::xml_node record);
  // Moves each shape to the position that its node describes, without reporting it.
  void PutBack(std::vector<pugi::xml_node> places);
  void NoteMade(TZWDeShapeBase& shape, pugi::xml_node record);

  TZWDeSurface& FSurface;
  TShapeFinder FFinder{FSurface};
  std::list<TSkipDefaults> FSkips;  // restored shapes keep their own pen and brush
  std::vector<uint32_t> FSelectedIDs;
};

}  // namespace orv
