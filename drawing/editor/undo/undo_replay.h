// Brings back what the records of one step hold. Each change that it makes is reported to the
// surface like any other, which yields the step that reverts it.
#pragma once

#include <list>

#include "drawing/editor/undo/shape_finder.h"

namespace orv {

class TUndoReplay {
 public:
  explicit TUndoReplay(TZWDeSurface& surface);

  // A record whose shape, owner or class is gone changes nothing.
  void Apply(pugi::xml_node record);
  // The surface calls this for whatever leaves it.
  void Forget(TZWDeShapeBase& shape) { FFinder.Forget(shape); }
  // The recreated shapes that were selected when they were removed.
  std::vector<TZWDeShapeBase*> FormerSelection();

 private:
  TZWDeShapeBase* ShapeOf(pugi::xml_node node);
  TZWDeContainer* OwnerOf(pugi::xml_node node);

  void RestoreState(TZWDeShapeBase& shape, TZWDeAction action, pugi::xml_node record);
  void Recreate(pugi::xml_node record);
  void Rejoin(pugi::xml_node record);
  void Split(TZWDeContainer& container, pugi::xml_node record);
  // Puts each shape where its node says, without a report.
  void PutBack(std::vector<pugi::xml_node> places);
  void NoteMade(TZWDeShapeBase& shape, pugi::xml_node record);

  TZWDeSurface& FSurface;
  TShapeFinder FFinder{FSurface};
  std::list<TSkipDefaults> FSkips;  // what comes back keeps its pen and brush
  std::vector<uint32_t> FSelectedIDs;
};

}  // namespace orv
