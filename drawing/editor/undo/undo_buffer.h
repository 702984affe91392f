// The steps that an editor can undo, or those that it can redo, as an XML document with the newest
// step last. A step is one record or a group of them.
#pragma once

#include <functional>
#include <pugixml.hpp>

#include "common/threads/waiter.h"
#include "drawing/changes/batch.h"

namespace orv {

// The message that is shown while a step changes thousands of shapes.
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

  // All records until the outermost EndGroup form one step, which is kept even when it is empty.
  void BeginGroup();
  void EndGroup() { End(FGroups); }
  // All records of one action of a shape form one step, too. A single record gets no group element.
  void BeginAction() { FActions.Begin(); }
  void EndAction() { End(FActions); }
  bool InAction() const { return FActions.IsOpen(); }
  void EndAllActions();
  // Makes the next record begin a new step, even within an open group or action.
  void CloseStep() { FOpenStep = {}; }

  pugi::xml_node AppendRecord();
  // Removes the newest step and calls `use` for each of its records, the last one first.
  void TakeNewest(const std::function<void(pugi::xml_node record)>& use);
  // Removes the oldest steps until `limit` are left. Returns false when there were no more than
  // that.
  bool Trim(int limit);
  void Clear() { Trim(0); }

 private:
  void End(TNesting& nesting);
  pugi::xml_node AppendStep(const char* name);
  // The current step as a group element. A single record is moved into a new group.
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
