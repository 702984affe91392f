#include "model/document/roots/members.h"

#include "drawing/xml/lengths.h"
#include "model/document/links/linked_client.h"
#include "model/document/links/quillan_widget.h"

namespace orv {
namespace {

// Asks the first member, because a container's own bounds lag behind members that changed while
// hidden.
TPointF FirstCorner(const TZWDeShapeBase& shape) {
  return MembersOf(shape).empty() ? shape.GetBounds().TopLeft()
                                  : FirstCorner(*MembersOf(shape).front());
}

}  // namespace

void SetMembersInvisible(const TZWDeContainer& container, bool value) {
  for (int i = 0; i < container.ItemCount(); ++i) {
    if (auto* const member = dynamic_cast<IzelQuillanWidget*>(container.GetItem(i)))
      member->SetInvisible(value);
  }
}

void SaveInvisibility(const TZWDeShapeBase& shape, pugi::xml_node node) {
  if (const auto* const exported = dynamic_cast<const IzelQuillanWidget*>(&shape))
    xml::Write(node, "Invisible", exported->GetInvisible());
  for (const ShapePtr& member : MembersOf(shape)) SaveInvisibility(*member, node.append_child("o"));
}

void RestoreInvisibility(TZWDeShapeBase& shape, pugi::xml_node node) {
  if (auto* const exported = dynamic_cast<IzelQuillanWidget*>(&shape))
    exported->SetInvisible(xml::ReadBool(node, "Invisible", exported->GetInvisible()));
  pugi::xml_node child = node.child("o");
  for (const ShapePtr& member : MembersOf(shape)) {
    RestoreInvisibility(*member, child);
    child = child.next_sibling("o");
  }
}

void SavePlace(const TZWDeShapeBase& shape, pugi::xml_node node) {
  xml::WritePosition(node, FirstCorner(shape));
}

void RestorePlace(TZWDeShapeBase& shape, pugi::xml_node node) {
  const TPointF shift = xml::ReadPosition(node) - FirstCorner(shape);
  if (shift != TPointF()) shape.MoveBy(shift.x, shift.y);
}

void CheckShapeForDependencies(TZWDeShapeBase& shape) {
  if (auto* const client = dynamic_cast<IzelLinkedClient*>(&shape)) {
    client->CheckForDependencies();
  } else if (!MembersOf(shape).empty()) {
    CheckMembersForDependencies(*AsContainer(shape));
  }
}

void CheckMembersForDependencies(const TZWDeContainer& container) {
  for (int i = 0; i < container.ItemCount(); ++i) CheckShapeForDependencies(*container.GetItem(i));
}

}  // namespace orv
