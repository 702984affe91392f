#include "model/document/roots/members.h"

#include "drawing/xml/xml_values.h"
#include "model/document/links/linked_client.h"
#include "model/document/links/quillan_widget.h"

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

void CheckMembersForDependencies(const TZWDeContainer& container) {
  for (int i = 0; i < container.ItemCount(); ++i) {
    TZWDeShapeBase& member = *container.GetItem(i);
    if (auto* const client = dynamic_cast<IzelLinkedClient*>(&member)) {
      client->CheckForDependencies();
    } else if (!MembersOf(member).empty()) {
      CheckMembersForDependencies(*AsContainer(member));
    }
  }
}

}  // namespace orv
