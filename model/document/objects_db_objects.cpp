// Creates, finds and rotates the objects of a document.
#include "common/text/translate.h"
#include "drawing/geometry/convert.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/shapes/shape_guards.h"
#include "model/base/errors.h"
#include "model/document/objects_db.h"
#include "model/document/variables/variable.h"
#include "model/document/widgets/merge_file.h"

namespace orv {
namespace {

using enum TzelLayoutObject;

constexpr std::pair<TzelLayoutObject, const char*> kClassNames[] = {
    {zelText, "TzelText"},           {zelImage, "TzelPicture"},
    {zelRuvo, "TzelRuvo"},           {zelArc, "TzelArc"},
    {zelCircle, "TzelCircle"},       {zelEllipse, "TzelEllipse"},
    {zelRectangle, "TzelRectangle"}, {zelLine, "TzelFreeLine"},
    {zelPolygon, "TzelPolygon"},     {zelPolyline, "TzelPolyLine"},
    {zelCounter, "TzelCounter"},     {zelDateTime, "TzelDateTime"},
    {zelFormula, "TzelFormula"},     {zelPrompt, "TzelPrompt"},
};

bool IsEditable(const TZWDeShapeBase& shape) {
  return shape.Visible() && !shape.Locked() && !shape.InDestroy();
}

}  // namespace

ShapePtr TzelObjectsDB::CreateObject(TzelLayoutObject kind) {
  if (kind == zelMergeFile) return TzelMergeFile::kClass.Create();
  for (const auto& [known, className] : kClassNames) {
    const TZWDeShapeClass* const found =
        known == kind ? TZWDeRegister::FindShape(QString::fromLatin1(className)) : nullptr;
    if (found) return found->Create();
  }
  return nullptr;
}

TZWDeLayer& TzelObjectsDB::NeedActiveLayer() {
  TZWDeLayer* const layer = GetActiveLayer();
  if (!layer) throw EzelException(Tr("Shape can not be created outside a layer"));
  return *layer;
}

TZWDeShapeBase* TzelObjectsDB::Place(ShapePtr shape, TZWDeLayer& layer) {
  TZWDeShapeBase* const placed = shape.get();
  // An event handler may destroy the new object at once.
  return layer.Add(std::move(shape)) && FLayers.Objects().Contains(placed) ? placed : nullptr;
}

TZWDeShapeBase* TzelObjectsDB::AddObject(TzelLayoutObject kind) {
  TZWDeLayer& layer = NeedActiveLayer();
  return kind == zelLayer ? GetLayer(CreateNewLayer()) : Place(CreateObject(kind), layer);
}

TZWDeShapeBase* TzelObjectsDB::AddBarCodeObject(const TZWDeShapeClass* barcodeClass) {
  TZWDeLayer& layer = NeedActiveLayer();
  return barcodeClass ? Place(barcodeClass->Create(), layer) : nullptr;
}

TzelCustomVariable* TzelObjectsDB::AddVariable(const TzelVariableItemClass* kind) {
  if (!kind) return nullptr;
  TZWDeLayer& layer = NeedActiveLayer();
  if (TzelCustomVariable* const existing = WidgetList().GetVariable(*kind)) return existing;
  return static_cast<TzelCustomVariable*>(Place(TzelVariableFactory::CreateVariable(kind), layer));
}

void TzelObjectsDB::EmptyLayout() {
  FIsModified = true;
  FLayers.Clear();
}

TRectF TzelObjectsDB::GetBounds() const {
  return TZWDeUtils::MMToInternalUnits(FLayoutProperties.OrientedLabel());
}

void TzelObjectsDB::UpdateLayersSize() {
  const TRectF label = TZWDeUtils::MMToInternalUnits(
      TRectF(0, 0, FLayoutProperties.Width(), FLayoutProperties.Height()));
  for (TZWDeLayer* const layer : FLayers.All()) layer->SetBounds(label);
}

TZWDeShapeBase* TzelObjectsDB::ShapeByName(const QString& name) const {
  for (const TZWDeLayer* const layer : FLayers.All()) {
    if (TZWDeShapeBase* const found = layer->ShapeByName(name)) return found;
  }
  return nullptr;
}

TZWDeShapeBase* TzelObjectsDB::ShapeByID(uint32_t id) const {
  for (const TZWDeLayer* const layer : FLayers.All()) {
    if (TZWDeShapeBase* const found = layer->ShapeByID(id)) return found;
  }
  return nullptr;
}

bool TzelObjectsDB::ShapeIn(const TRectF& r, bool fullSatisfy) const {
  const auto isThere = [&](const ShapePtr& shape) {
    if (!IsEditable(*shape)) return false;
    return fullSatisfy ? shape->GetBounds().United(r) == shape->GetBounds() : shape->InRect(r);
  };
  return !r.IsEmpty() && std::ranges::any_of(FLayers.All(), [&](const TZWDeLayer* layer) {
    return IsEditable(*layer) && std::ranges::any_of(layer->Items(), isThere);
  });
}

void TzelObjectsDB::RotateAllObjects(double angle, TPointF center, TPointF translation) {
  if (angle == 0) return;
  for (TZWDeLayer* const layer : FLayers.All()) {
    const TShapeUpdate layerUpdate(*layer);
    for (int i = 0; i < layer->ItemCount(); ++i) {
      const TShapeUpdate update(*layer->GetItem(i));
      layer->GetItem(i)->RotateAroundPoint(angle, center, translation);
    }
  }
}

void TzelObjectsDB::PushToTheDeleteWaitingList(TZWDeShapeBase& shape) {
  FLayers.PushToTheDeleteWaitingList(shape);
}

void TzelObjectsDB::RemoveFromDeleteWaitingList(TZWDeShapeBase& shape) {
  FLayers.RemoveFromDeleteWaitingList(shape);
}

bool TzelObjectsDB::IsNameUnique(const QString& name, const TZWDeShapeBase* shape) const {
  return FLayers.Objects().IsNameUnique(name, shape);
}

bool TzelObjectsDB::IsQuillanNameUnique(const QString& name, const TZWDeShapeBase* shape) const {
  return FLayers.Objects().IsQuillanNameUnique(name, shape);
}

void TzelObjectsDB::SetObjectName(TZWDeShapeBase& shape) {
  FLayers.Objects().SetObjectName(shape);
}

void TzelObjectsDB::SetQuillanName(TZWDeShapeBase& shape) {
  FLayers.Objects().SetQuillanName(shape);
}

}  // namespace orv
