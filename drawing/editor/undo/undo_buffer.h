// The steps that an editor can undo, or those that it can redo, as an XML document with the newest
// step last. A step is one record or a group of them.
#pragma once

#include <functional>
#include <pugixml.hpp>

#include "common/threads/waiter.h"
#include "drawing/changes/batch.h"

namespace orv {

// For steps that concern thousands of shapes.
inline constexpr TWait kChangingShapes{N_("Changing the objects...")};

class TUndoBuffer {
 public:
  struct TNames {
    const char* Root;
    const char* Record;
    const char* Group;
  };
  explicit TUndoBuffer(TNames names) : FNames(names), FRoot(FDocument.append_child(names.Root)) {}

  pugi::xml_node Root() const { return FRoot; }
  bool IsEmpty() const { return FCount == 0; }

  // The records up to the outermost end are one step, which stays even when there are none.
  void BeginGroup();
  void EndGroup() { End(FGroups); }
  // The same for the records of one action of a shape, but a single one needs no group.
  void BeginAction() { FActions.Begin(); }
  void EndAction() { End(FActions); }
  bool InAction() const { return FActions.IsOpen(); }
  void EndAllActions();
  // The next record begins a step, whatever is open.
  void CloseStep() { FOpenStep = {}; }

  pugi::xml_node AppendRecord();
  // Takes the newest step out and hands its records over, the last one first.
  void TakeNewest(const std::function<void(pugi::xml_node record)>& use);
  // Drops the oldest steps. False when there were no more than `limit`.
  bool Trim(int limit);
  void Clear() { Trim(0); }

 private:
  void End(TNesting& nesting);
  pugi::xml_node AppendStep(const char* name);
  // The open step as a group.
  pugi::xml_node OpenGroup();

  TNames FNames;
  pugi::xml_document FDocument;
  pugi::xml_node FRoot;
  pugi::xml_node FOpenStep;
  int FCount = 0;
  TNesting FGroups;
  TNesting FActions;
};

}  // namespace orv
