// A label with one object of every registered class, some grouped and some linked: for tests that
// are to hold for all of them.
#pragma once

#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"
#include "model/document/objects_db.h"

namespace orv::testing {

// Null for layers, groups and packs, and for what cannot lie on a label as it is made.
inline ShapePtr MakeObject(const QString& className, int number) {
  ShapePtr shape = TZWDeRegister::FindShape(className)->Create();
  const auto* const object = dynamic_cast<const IzelDocumentObject*>(shape.get());
  if (!object || !object->IsUsable() || shape->Has(TZWDeShapeStyle::zwssIsContainer))
    return nullptr;
  const auto x = static_cast<float>(10 + number % 6 * 60);
  const auto y = static_cast<float>(10 + number / 6 % 4 * 45);
  if (shape->GetShapeType() != TZWShapeType::zwtyRectangle) {
    for (const TPointF p : {TPointF(0, 0), TPointF(40, 10), TPointF(20, 30)}) shape->Add(p.x, p.y);
  }
  if (AsWidget(shape.get()) && shape->GetText().isEmpty()) shape->SetText("123");
  shape->SetBounds(x, y, 50, 35);
  shape->UpdateRefPoint();
  return shape;
}

inline void FillLabel(TzelObjectsDB& document) {
  TZWDeLayer& layer = *document.GetActiveLayer();
  for (const QString& className : TZWDeRegister::ShapeNames())
    layer.Add(MakeObject(className, layer.ItemCount()));

  auto group = MakeShape<TzelGroup>();
  auto pack = MakeShape<TzelPackPackage>();
  pack->Add(MakeObject("TzelEllipse", 22));
  pack->Add(MakeObject("TzelText", 22));
  group->Add(std::move(pack));
  group->Add(MakeObject("TzelText", 23));
  auto& linked = static_cast<TzelPackage&>(*group->GetItem(1));
  document.GetLayer(document.CreateNewLayer())->Add(std::move(group));
  linked.DataLink().SetVariable(document.ShapeByName("Text1"));
  document.CheckForDependencies();
}

}  // namespace orv::testing
