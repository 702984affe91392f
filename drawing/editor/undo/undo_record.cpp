#include "drawing/editor/undo/undo_record.h"

#include "drawing/containers/shape_tree.h"
#include "drawing/xml/xml_values.h"

namespace orv {

using enum TZWDeAction;

namespace {

pugi::xml_node AppendBounds(pugi::xml_node node, const char* name, const TZWDeShapeBase& shape);

void WriteBounds(pugi::xml_node node, const TZWDeShapeBase& shape) {
  shape.SaveBoundsToXML(node);
  // The members are recorded, too. Scaling a group back would distort members that are rotated.
  if (MembersOf(shape).empty()) return;
  const pugi::xml_node members = node.append_child("Members");
  for (const ShapePtr& member : MembersOf(shape)) AppendBounds(members, "o", *member);
}

pugi::xml_node AppendBounds(pugi::xml_node node, const char* name, const TZWDeShapeBase& shape) {
  pugi::xml_node bounds = node.append_child(name);
  // Texts store additional data in an element with this action.
  bounds.append_attribute("Action") = static_cast<int>(zwacSizing);
  bounds.append_attribute("ID") = shape.ID();
  WriteBounds(bounds, shape);
  return bounds;
}

// Returns whether the shape calculates its size from its properties, like texts and barcodes.
bool LaysItselfOut(const TZWDeShapeBase& shape) {
  return !shape.Has(TZWDeShapeStyle::zwssIsContainer) &&
         dynamic_cast<const TZWDeContainer*>(&shape) != nullptr;
}

bool CanBeSetBack(const TPublishedProperty& property) {
  const bool hasMembers =
      property.Kind == TTypeKind::tkEnumeration || property.Kind == TTypeKind::tkSet;
  return property.Set && property.Kind != TTypeKind::tkClass &&
         !(hasMembers && property.Members.empty());
}

void WriteProperty(pugi::xml_node record, const TZWDeShapeBase& shape, const QString& name) {
  const TPublishedProperty* const property = shape.FindUndoProperty(name);
  if (!property || !CanBeSetBack(*property))
    return shape.SaveToXML(record.append_child("Construct"));
  xml::Write(record, qUtf8Printable(name), property->Text(shape));
  if (property->Kind == TTypeKind::tkFloat && !LaysItselfOut(shape)) AppendGeometry(record, shape);
}

// Removes attributes that the shape has written although the record already contained them.
void DropRepeatedAttributes(pugi::xml_node record) {
  for (const char* const name : {"Class", "ID"}) {
    for (auto later = record.attribute(name).next_attribute(); later;) {
      const pugi::xml_attribute attribute = std::exchange(later, later.next_attribute());
      if (std::string_view(attribute.name()) == name) record.remove_attribute(attribute);
    }
  }
}

pugi::xml_node AppendMember(pugi::xml_node record, const TZWDeShapeBase& member) {
  pugi::xml_node node = record.append_child("o");
  node.append_attribute("Class") = member.ClassName();
  node.append_attribute("ID") = member.ID();
  return node;
}

void WriteFormerPlaces(pugi::xml_node record, const TUndoSubject& subject) {
  for (const ShapePtr& member : MembersOf(subject.Shape)) {
    const auto place = subject.FormerPlaces.find(member.get());
    if (place == subject.FormerPlaces.end()) continue;
    pugi::xml_node node = AppendMember(record, *member);
    node.append_attribute("ownerid") = place->second.OwnerID;
    node.append_attribute("index") = place->second.Index;
  }
}

// Writes the frame of a package that has lost its members. Such a package does not store it itself.
void WriteEmptyFrame(pugi::xml_node record, const TZWDeShapeBase& shape) {
  if (shape.Has(TZWDeShapeStyle::zwssIsContainer) && MembersOf(shape).empty())
    AppendGeometry(record, shape);
}

void WriteContainer(pugi::xml_node record, const TZWDeShapeBase& container) {
  container.SaveToXML(record);
  WriteEmptyFrame(record, container);
  // The names are recorded, because a layer renames members of a dissolved package if their names
  // are already in use.
  for (const ShapePtr& member : MembersOf(container))
    AppendMember(record, *member).append_attribute("Name") = qUtf8Printable(member->Name());
}

bool NeedsIndex(TZWDeAction action) {
  return TSet{zwacRemoved,         zwacUngrouping,    zwacUnpacking,       zwacSendingBack,
              zwacSendingBackward, zwacBringingFront, zwacBringingForward, zwacReorderingShape}
      .Contains(action);
}

void WriteContent(pugi::xml_node record, const TUndoSubject& subject) {
  const TZWDeShapeBase& shape = subject.Shape;
  switch (subject.Action) {
    case zwacChangingPicture:
      if (subject.PropName.isEmpty()) {
        shape.Picture().SaveToXML(record.append_child("Picture"));
        AppendGeometry(record, shape);
        return;
      }
      [[fallthrough]];
    case zwacChanging:
      return WriteProperty(record, shape, subject.PropName);
    case zwacChangingBrush:
      return shape.Brush().SaveToXML(record.append_child("Brush"));
    case zwacChangingPen:
      return shape.Pen().SaveToXML(record.append_child("Pen"));
    case zwacChangingFont:
      return shape.Font().SaveToXML(record.append_child("Font"));
    case zwacChangingGradient:
      if (shape.Gradient()) shape.Gradient()->SaveToXML(record.append_child("Gradient"));
      return;
    case zwacSizing:
      return WriteBounds(record, shape);
    case zwacRemoved:
      SaveShapeTree(shape, record);
      WriteEmptyFrame(record, shape);
      return DropRepeatedAttributes(record);
    case zwacGrouped:
    case zwacPacked:
      return WriteFormerPlaces(record, subject);
    case zwacUngrouping:
    case zwacUnpacking:
      WriteContainer(record, shape);
      return DropRepeatedAttributes(record);
    case zwacChangingFormula:
    case zwacChangingVariables:
      return shape.SaveToXML(record.append_child("Construct"));
    default:
      return;
  }
}

}  // namespace

TShapePlace TShapePlace::Of(const TZWDeShapeBase& shape) {
  return shape.GetOwner() ? TShapePlace{shape.GetOwner()->ID(), shape.GetIndex()} : TShapePlace();
}

TShapePlace TShapePlace::Read(pugi::xml_node node) {
  return {node.attribute("ownerid").as_uint(), node.attribute("index").as_int()};
}

pugi::xml_node AppendGeometry(pugi::xml_node node, const TZWDeShapeBase& shape) {
  return AppendBounds(node, "Geometry", shape);
}

bool IsRecorded(const TZWDeShapeBase& shape, TZWDeAction action) {
  if (TSet{zwacInserting, zwacRemoving, zwacGrouping, zwacPacking}.Contains(action)) return false;
  if (action == zwacClearing) return !LaysItselfOut(shape);
  const bool isAboutPlace = action == zwacInserted || NeedsIndex(action);
  return !isAboutPlace || !shape.GetOwner() || !LaysItselfOut(*shape.GetOwner());
}

void WriteUndoRecord(pugi::xml_node record, const TUndoSubject& subject) {
  const TZWDeShapeBase& shape = subject.Shape;
  record.append_attribute("Class") = shape.ClassName();
  record.append_attribute("Action") = static_cast<int>(subject.Action);
  record.append_attribute("ID") = shape.ID();
  record.append_attribute("isselected") = subject.IsSelected ? "1" : "0";
  if (!subject.PropName.isEmpty())
    record.append_attribute("changed_property") = qUtf8Printable(subject.PropName);
  record.append_attribute("ownerid") = shape.GetOwner() ? shape.GetOwner()->ID() : 0;
  if (NeedsIndex(subject.Action)) record.append_attribute("index") = shape.GetIndex();
  WriteContent(record, subject);
}

}  // namespace orv
