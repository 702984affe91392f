#include "model/document/entries/layout_xml.h"

#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "drawing/containers/shape_tree.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"
#include "model/document/groups/group.h"

namespace orv {
namespace {

ShapePtr CreateShape(pugi::xml_node node) {
  const TZWDeShapeClass* const found =
      TZWDeRegister::FindShape(QString::fromUtf8(node.attribute("Class").value()));
  if (found == &TZWDeGroup::kClass) return TzelGroup::kClass.Create();
  return found ? found->Create() : nullptr;
}

}  // namespace

void SaveLayers(const TzelLayersList& layers, pugi::xml_node root, xml::TTreePrinter* printer) {
  xml::Write(root, "ActiveL", layers.ActiveLayer() ? layers.ActiveLayer()->ID() : 0);
  for (const TZWDeLayer* const layer : layers.All()) {
    pugi::xml_node objects = SaveShapeAlone(*layer, root.append_child("Layer"));
    AwaitEach(kWritingFile, MembersOf(*layer), [&](const ShapePtr& object) {
      SaveShapeTree(*object, objects.append_child("o"));
      if (printer) printer->PrintContentOf(objects);
    });
  }
}

TzelLayerPtr TLayerReader::Create(pugi::xml_node node) {
  ShapePtr shape = CreateShape(node);
  if (!dynamic_cast<TzelLayer*>(shape.get())) return MakeShape<TzelLayer>();
  return TzelLayerPtr(static_cast<TzelLayer*>(shape.release()));
}

void TLayerReader::Read(TzelLayer& layer, pugi::xml_node node) const {
  const TShapeUpdate update(layer);
  layer.LoadFromXML(node, false);
  ReadObjects(layer, node, 0);
}

void TLayerReader::ReadObjects(TZWDeContainer& container, pugi::xml_node node, int depth) const {
  // Old versions wrote "Elements" and "Element" instead of "os" and "o".
  const pugi::xml_node list = node.child("os") ? node.child("os") : node.child("Elements");
  AwaitEach(kReadingFile, list, [&](pugi::xml_node child) {
    const std::string_view name = child.name();
    if (name == "o" || name == "Element") ReadObject(container, child, depth);
  });
}

void TLayerReader::ReadObject(TZWDeContainer& container, pugi::xml_node node, int depth) const {
  if (depth > kMostLevels)
    return LeftOut(gettext("Object '%s' of class '%s' is nested too deeply and was left out"),
                   node);
  const char* const unknown = gettext("Object '%s' of class '%s' is unknown and was left out");
  ShapePtr shape = CreateShape(node);
  if (!shape) return LeftOut(unknown, node);

  Load(*shape, node);
  const auto* const object = dynamic_cast<const IzelDocumentObject*>(shape.get());
  if (object && !object->IsUsable()) {
    if (shape->ErrText().isEmpty()) LeftOut(unknown, node);
    return;
  }
  if (TZWDeContainer* const members =
          shape->Has(TZWDeShapeStyle::zwssIsContainer) ? AsContainer(*shape) : nullptr) {
    const TShapeUpdate update(*members);
    ReadObjects(*members, node, depth + 1);
    members->RecalculateBounds(true);
  }
  if (!container.Add(std::move(shape))) LeftOut(unknown, node);
}

void TLayerReader::Load(TZWDeShapeBase& shape, pugi::xml_node node) const {
  shape.ObjectsDB = &Document;
  shape.OnLoadError = OnError;
  shape.OnShapeDuringLoadFromXML = OnDuringLoad;
  const auto reporting = [&](auto step) {
    try {
      step();
    } catch (const std::exception& error) {
      shape.DoLoadError(QString::fromUtf8(error.what()));
    }
  };
  auto* const object = dynamic_cast<IzelDocumentObject*>(&shape);
  reporting([&] {
    const TShapeUpdate update(shape);
    if (object) object->PrepareCorrections(Corrections);
    reporting([&] { shape.LoadFromXML(node, false); });
    if (object) object->ApplyCorrections(Corrections);
  });
}

void TLayerReader::LeftOut(const char* message, pugi::xml_node node) const {
  OnLeftOut(QString::asprintf(message, node.child_value("Name"), node.attribute("Class").value()));
}

}  // namespace orv
