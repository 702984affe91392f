#include "drawing/editor/undo/shape_state.h"

#include "drawing/containers/shape_tree.h"
#include "drawing/editor/clients/linked_client.h"
#include "drawing/editor/undo/undo_record.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"

namespace orv {

using enum TZWDeAction;

namespace {

// Returns the element "Construct", or null if the record does not contain the whole shape.
pugi::xml_node ConstructOf(pugi::xml_node record) {
  return std::string_view(record.first_child().name()) == "Construct" ? record.first_child()
                                                                      : pugi::xml_node();
}

void LoadBounds(TZWDeShapeBase& shape, pugi::xml_node node);

void LoadMembers(TZWDeContainer& container, pugi::xml_node node) {
  int index = 0;
  for (const pugi::xml_node stored : node.child("Members").children()) {
    TZWDeShapeBase* const member = container.GetItem(index++);
    if (member && member->ID() == stored.attribute("ID").as_uint()) LoadBounds(*member, stored);
  }
  container.RecalculateBounds(true);
}

void LoadBounds(TZWDeShapeBase& shape, pugi::xml_node node) {
  const TShapeUpdate update(shape);
  if (MembersOf(shape).empty()) return shape.LoadBoundsFromXML(node);
  TZWDeContainer& container = *AsContainer(shape);
  LoadMembers(container, node);
  // A group only consists of its members, but a package may have a reference point.
  if (!container.IsPack()) return;
  const TRectF bounds = container.GetBounds();
  container.LoadBoundsFromXML(node);
  // A pack's stored bounds may be out of date if a member changed while it was hidden.
  if (container.GetBounds() != bounds) LoadMembers(container, node);
}

// Restores the geometry if setting the property did not. In most cases nothing changes here.
void CorrectGeometry(TZWDeShapeBase& shape, pugi::xml_node record) {
  const pugi::xml_node stored = record.child("Geometry");
  if (!stored) return;
  if (TZWDeContainer* const container = AsContainer(shape)) {
    container->RecalculateBounds(true);
    // Rotating the members back leaves their last angle in the group, so the stored angle is
    // loaded.
    if (!container->IsPack()) container->LoadBoundsFromXML(stored);
  }
  pugi::xml_document present;
  if (xml::ToText(AppendGeometry(present, shape)) == xml::ToText(stored)) return;
  const TNotifyLock lock(shape);
  LoadBounds(shape, stored);
}

// Shapes leave out some values when they are empty, and keep what they have when one is missing.
// So each value that only `present` has is added to `stored` as an empty one.
void AddEmptiedValues(pugi::xml_node stored, pugi::xml_node present) {
  for (const pugi::xml_node child : present.children()) {
    const bool isInList = child.next_sibling(child.name()) || child.previous_sibling(child.name());
    if (child.type() != pugi::node_element || isInList) continue;
    if (const pugi::xml_node same = stored.child(child.name())) {
      AddEmptiedValues(same, child);
    } else if (child.text()) {
      stored.append_child(child.name());
    }
  }
}

void LoadWholeShape(TZWDeShapeBase& shape, pugi::xml_node stored) {
  pugi::xml_document present;
  shape.SaveToXML(present.append_child("o"));
  AddEmptiedValues(stored, present.first_child());
  shape.Changing();
  shape.LoadFromXML(stored, false);
  if (auto* const linked = dynamic_cast<IZWDeLinkedClient*>(&shape)) {
    linked->CheckForDependencies();
    linked->Update();
  }
  shape.Changed(true);
}

}  // namespace

bool RestoreProperty(TZWDeShapeBase& shape, const QString& name, pugi::xml_node record) {
  const auto action = static_cast<TZWDeAction>(record.attribute("Action").as_int());
  if (action != zwacChanging && action != zwacChangingPicture) return false;
  const TPublishedProperty* const property = shape.FindUndoProperty(name);
  if (!property || ConstructOf(record)) return false;
  property->SetText(shape, xml::ReadText(record, qUtf8Printable(name)));
  CorrectGeometry(shape, record);
  return true;
}

void LoadShapeState(TZWDeShapeBase& shape, TZWDeAction action, pugi::xml_node record) {
  const TNotifyLock lock(shape);
  const TShapeUpdate update(shape);
  if (const pugi::xml_node construct = ConstructOf(record)) return LoadWholeShape(shape, construct);
  switch (action) {
    case zwacChangingBrush:
      return shape.Brush().LoadFromXML(record.child("Brush"));
    case zwacChangingPen:
      return shape.Pen().LoadFromXML(record.child("Pen"));
    case zwacChangingFont:
      return shape.Font().LoadFromXML(record.child("Font"));
    case zwacChangingGradient:
      if (!record.child("Gradient")) return;
      shape.CreateGradient();
      return shape.Gradient()->LoadFromXML(record.child("Gradient"));
    case zwacChangingPicture: {
      // Loading a picture keeps the properties that the element does not contain; assigning one
      // does not.
      TZWDePicture picture;
      picture.GraphicClassCallBack = shape.Picture().GraphicClassCallBack;
      picture.LoadFromXML(record.child("Picture"));
      shape.SetPicture(picture);
      return CorrectGeometry(shape, record);
    }
    case zwacSizing:
      return LoadBounds(shape, record);
    default:
      return;
  }
}

}  // namespace orv
