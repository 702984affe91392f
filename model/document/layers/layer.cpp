#include "model/document/layers/layer.h"

#include "base/scope_guard.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"
#include "model/document/layers/layers_list.h"
#include "model/document/parts/document.h"
#include "model/document/parts/recorded.h"
#include "model/document/roots/document_object.h"
#include "model/document/roots/drawn_object.h"
#include "model/document/roots/members.h"
#include "model/document/settings/layout_properties.h"
#include "model/document/settings/user_settings.h"

namespace orv {

const TZWDeShapeClass TzelLayer::kClass{"TzelLayer",
                                        [] { return ShapePtr(MakeShape<TzelLayer>()); }};

const TPropertyTable& TzelLayer::Published() const {
  static const TPropertyTable kTable{"TzelLayer", {}, &TZWDeLayer::Published()};
  return kTable;
}

// A step of undo belongs to a shape, so turning the label is recorded as a step of a layer.
const TPublishedProperty* TzelLayer::FindUndoProperty(QStringView name) const {
  static constexpr TPublishedProperty kUndo[] = {
      UndoableState<"Orientation", &TzelLayer::SaveOrientation, &TzelLayer::RestoreOrientation>()};
  return FindUndo(kUndo, name, TZWDeLayer::FindUndoProperty(name));
}

void TzelLayer::SaveOrientation(pugi::xml_node node) const {
  xml::Write(node, "Orientation", ObjectsDB->LayoutProperties().LayoutOrientation());
  ObjectsDB->UserSettings().BackgroundPicture().SaveToXML(node.append_child("BkgProps"));
}

void TzelLayer::RestoreOrientation(pugi::xml_node node) {
  ObjectsDB->UserSettings().BackgroundPicture().LoadFromXML(node.child("BkgProps"));
  ObjectsDB->LayoutProperties().SetLayoutOrientation(
      xml::ReadOrdinal(node, "Orientation", ObjectsDB->LayoutProperties().LayoutOrientation(),
                       TzelLayoutOrientation::zelLayLandscape));
}

bool TzelLayer::IsObject(const TZWDeShapeBase& shape) const {
  for (const TZWDeContainer* owner = shape.GetOwner(); owner; owner = owner->GetOwner()) {
    if (!owner->Has(TZWDeShapeStyle::zwssIsContainer)) return false;
  }
  return true;
}

void TzelLayer::ShapeInserted(TZWDeShapeBase& shape) {
  if (!IsObject(shape)) return;
  if (!FList) return TZWDeLayer::ShapeInserted(shape);
  auto* const object = dynamic_cast<IzelDocumentObject*>(&shape);
  if (object && !object->IsUsable()) return shape.Destroy();
  FList->Objects().Enter(shape);
  // Undo would restore a shape twice if it were deleted in the middle of a move.
  FList->RemoveFromDeleteWaitingList(shape);
  if (ObjectsDB->IsLoading()) return;

  TZWDeLayer::ShapeInserted(shape);
  // A listener may have destroyed the shape.
  if (!FList->Objects().Contains(&shape)) return;
  const TNotifyLock lock(shape);
  // A pasted shape has read its data links while it was on no layer, and so without finding their
  // sources.
  CheckShapeForDependencies(shape);
  if (object) object->DoInserted(*ObjectsDB);
}

void TzelLayer::AssignDefaultPropertiesToShape(TZWDeShapeBase& shape) {
  const TShapeUpdate update(shape);
  TZWDeLayer::AssignDefaultPropertiesToShape(shape);
  if (auto* const colored = dynamic_cast<IzelColorManagementInfos*>(&shape))
    colored->GetColorManagementProperties() = ObjectsDefaultProperties().ColorManagementProperties;
  auto* const object = dynamic_cast<IzelDocumentObject*>(&shape);
  if (object && ObjectsDB) object->TakeLayerDefaults(ObjectsDefaultProperties(), *ObjectsDB);
}

void TzelLayer::ShapeRemoved(TZWDeShapeBase& shape) {
  if (FList) FList->Objects().Leave(shape);
  TZWDeLayer::ShapeRemoved(shape);
}

void TzelLayer::DoShapeChanged(TZWDeShapeBase& shape) {
  if (!FList) return TZWDeLayer::DoShapeChanged(shape);
  TzelLayersList& list = *FList;
  list.FReporting.push_back(&shape);
  const base::ScopeGuard done([&] { list.FReporting.pop_back(); });
  TZWDeLayer::DoShapeChanged(shape);
}

void TzelLayer::DoChanged(bool force) {
  if (FList) FList->DeleteWaitingShapes();
  TZWDeLayer::DoChanged(force);
}

}  // namespace orv
