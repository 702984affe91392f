#include "drawing/editor/undo/undo_replay.h"

#include "drawing/containers/shape_tree.h"
#include "drawing/editor/undo/shape_state.h"
#include "drawing/editor/undo/undo_record.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

using enum TZWDeAction;

namespace {

ShapePtr MakeAgain(pugi::xml_node record) {
  return LoadShapeTree(record, [](TZWDeShapeBase& shape, pugi::xml_node node) {
    shape.LoadFromXML(node, false);
    if (const pugi::xml_node frame = node.child("Geometry")) shape.LoadBoundsFromXML(frame);
  });
}

// The recorded index, limited to the current count: unrecorded changes may have removed shapes.
int IndexIn(const TZWDeContainer& owner, pugi::xml_node place) {
  return std::clamp(TShapePlace::Read(place).Index, 0, owner.ItemCount());
}

}  // namespace

TUndoReplay::TUndoReplay(TZWDeSurface& surface) : FSurface(surface) {
  for (int i = 0; i < surface.GetLayerCount(); ++i) FSkips.emplace_back(surface.GetLayer(i));
}

TZWDeShapeBase* TUndoReplay::ShapeOf(pugi::xml_node node) {
  return FFinder.Find(node.attribute("ID").as_uint());
}

TZWDeContainer* TUndoReplay::OwnerOf(pugi::xml_node node) {
  TZWDeShapeBase* const owner = FFinder.Find(TShapePlace::Read(node).OwnerID);
  return owner ? AsContainer(*owner) : nullptr;
}

void TUndoReplay::Apply(pugi::xml_node record) {
  const auto action = static_cast<TZWDeAction>(record.attribute("Action").as_int());
  if (action == zwacRemoved) return Recreate(record);
  if (action == zwacUngrouping || action == zwacUnpacking) return Rejoin(record);
  TZWDeShapeBase* const shape = ShapeOf(record);
  if (!shape) return;
  TZWDeContainer* const owner = shape->GetOwner();
  switch (action) {
    case zwacInserted:
      if (owner) owner->Remove(*shape);
      return;
    case zwacGrouped:
    case zwacPacked:
      if (TZWDeContainer* const container = AsContainer(*shape)) Split(*container, record);
      return;
    case zwacSendingBack:
    case zwacSendingBackward:
    case zwacBringingFront:
    case zwacBringingForward:
    case zwacReorderingShape:
      if (owner) owner->ReorderShape(shape->GetIndex(), IndexIn(*owner, record));
      return;
    case zwacClearing:
    case zwacReorderedShape:
      return;
    default:
      return RestoreState(*shape, action, record);
  }
}

void TUndoReplay::RestoreState(TZWDeShapeBase& shape, TZWDeAction action, pugi::xml_node record) {
  const QString name = QString::fromUtf8(record.attribute("changed_property").value());
  if (RestoreProperty(shape, name, record)) return;
  FSurface.NotifyUndo(shape, action, name);
  LoadShapeState(shape, action, record);
}

void TUndoReplay::NoteMade(TZWDeShapeBase& shape, pugi::xml_node record) {
  FFinder.Remember(shape);
  if (record.attribute("isselected").as_bool()) FSelectedIDs.push_back(shape.ID());
}

std::vector<TZWDeShapeBase*> TUndoReplay::FormerSelection() {
  std::vector<TZWDeShapeBase*> shapes;
  for (const uint32_t id : FSelectedIDs) {
    if (TZWDeShapeBase* const shape = FFinder.Find(id)) shapes.push_back(shape);
  }
  return shapes;
}

void TUndoReplay::Recreate(pugi::xml_node record) {
  TZWDeContainer* owner = OwnerOf(record);
  // Removing a layer is not recorded. Its shapes return to the active layer, so that they are not
  // lost.
  if (!owner) owner = FSurface.GetActiveLayer();
  if (!owner) return;
  TZWDeShapeBase* const shape = InsertShapeTree(*owner, IndexIn(*owner, record), MakeAgain(record));
  if (shape) NoteMade(*shape, record);
}

void TUndoReplay::Rejoin(pugi::xml_node record) {
  // Ungrouping an empty container only removes it, so undo creates it again.
  if (!record.child("o")) return Recreate(record);
  ShapePtr made = MakeAgain(record);
  if (!made || !AsContainer(*made)) return;
  std::vector<TZWDeShapeBase*> members;
  for (const pugi::xml_node node : record.children("o")) members.push_back(ShapeOf(node));
  TZWDeContainer* const container =
      FSurface.Join(members, ContainerPtr(AsContainer(*made.release())));
  if (!container) return;
  FFinder.Remember(*container);
  PutBack({record});
  NoteMade(*container, record);

  const TNotifyLock lock(*container);
  for (const pugi::xml_node node : record.children("o")) {
    TZWDeShapeBase* const member = ShapeOf(node);
    if (member && container->IsPack())
      member->SetName(QString::fromUtf8(node.attribute("Name").value()));
  }
}

void TUndoReplay::Split(TZWDeContainer& container, pugi::xml_node record) {
  FSurface.Dissolve(container);
  const auto members = record.children("o");
  PutBack({members.begin(), members.end()});
}

void TUndoReplay::PutBack(std::vector<pugi::xml_node> places) {
  // Sorted from back to front, each shape finds all those behind it in place.
  std::ranges::sort(places, {}, [](pugi::xml_node node) { return TShapePlace::Read(node).Index; });
  struct TMove {
    ShapePtr Shape;
    TZWDeContainer& Owner;
    pugi::xml_node Place;
  };
  std::vector<TMove> moves;
  for (const pugi::xml_node place : places) {
    TZWDeShapeBase* const shape = ShapeOf(place);
    TZWDeContainer* const owner = OwnerOf(place);
    if (!shape || !shape->GetOwner() || !owner) continue;
    const TNotifyLock lock(*shape->GetOwner());
    moves.push_back({shape->GetOwner()->Extract(*shape), *owner, place});
  }
  for (TMove& move : moves) {
    const TNotifyLock lock(move.Owner);
    const int index = IndexIn(move.Owner, move.Place);
    if (auto* const shape = InsertShapeTree(move.Owner, index, std::move(move.Shape)))
      FFinder.Remember(*shape);
  }
}

}  // namespace orv
