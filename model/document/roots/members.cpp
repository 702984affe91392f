#include "model/document/roots/members.h"

#include "drawing/xml/xml_values.h"
#include "model/document/links/linked_client.h"

namespace orv {

void SetMembersInvisible(const TZWDeContainer& container, bool value) {
  for (int i = 0; i < container.ItemCount(); ++i) {
    if (auto* const member = dynamic_cast<IzelQuillanWidget*>(container.GetItem(i)))
      member->SetInvisible(value);
  }
}

void SaveInvisibility(const TZWDeShapeBase& shape, pugi::xml_node node) {
  if (const auto* const exported = dynamic_cast<const IzelQuillanWidget*>(&shape))
    xml::Write(node, "Invisible", exported->GetInvisible());
  if (const TZWDeContainer* const members = MembersOf(shape)) {
    for (const ShapePtr& member : members->Items())
      SaveInvisibility(*member, node.append_child("o"));
  }
}

void RestoreInvisibility(TZWDeShapeBase& shape, pugi::xml_node node) {
  if (auto* const exported = dynamic_cast<IzelQuillanWidget*>(&shape))
    exported->SetInvisible(xml::ReadBool(node, "Invisible", exported->GetInvisible()));
  const TZWDeContainer* const members = MembersOf(shape);
  int index = 0;
  for (const pugi::xml_node child : node.children("o")) {
    if (members && index < members->ItemCount())
      RestoreInvisibility(*members->GetItem(index++), child);
  }
}

void CheckMembersForDependencies(const TZWDeContainer& container) {
  for (int i = 0; i < container.ItemCount(); ++i) {
    TZWDeShapeBase& member = *container.GetItem(i);
    if (auto* const client = dynamic_cast<IzelLinkedClient*>(&member)) {
      client->CheckForDependencies();
    } else if (const TZWDeContainer* const inner = MembersOf(member)) {
      CheckMembersForDependencies(*inner);
    }
  }
}

}  // namespace orv
