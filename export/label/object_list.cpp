#include "export/label/object_list.h"

#include "drawing/containers/group.h"
#include "export/fields/references.h"
#include "export/fields/sql_field.h"
#include "model/document/datasources/db_connection.h"
#include "model/document/objects_db.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/objects/sources/links_of.h"

namespace orv {
namespace {

bool IsUsed(const TQLHelper& helper, const TZWDeLayer& layer) {
  if (!layer.PrintingAllowed()) return false;
  if (layer.KindOfLayer() == TZWDeKindOfLayer::zwdekoAll) return layer.Visible();
  return (layer.Visible() || layer.OverrideVisibleProperty) && helper.LayerResolutionMatch(layer);
}

void AddShapes(TQuillanObjectList& objects, const TZWDeContainer& container, bool colorLayer) {
  for (const ShapePtr& shape : container.Items()) {
    // The visible members of a hidden group are printed, as on an installed printer.
    if (const auto* const group = dynamic_cast<const TZWDeGroup*>(shape.get())) {
      AddShapes(objects, *group, colorLayer);
    } else {
      objects.push_back({.Shape = shape.get(), .ColorLayer = colorLayer});
    }
  }
}

bool HasPrintedObject(const TQuillanObjectList& objects) {
  return std::ranges::any_of(objects, [](const TQuillanObject& object) {
    const auto* const widget = dynamic_cast<const IzelQuillanWidget*>(object.Shape);
    return widget && object.Shape->Visible() && !widget->GetInvisible();
  });
}

// Returns whether the layer has visible objects that only other devices would print.
bool IsMissed(const TZWDeLayer& layer) {
  TQuillanObjectList objects;
  if (layer.Visible() && layer.PrintingAllowed()) AddShapes(objects, layer, false);
  return HasPrintedObject(objects);
}

const void* KeyOf(const TQuillanObject& object) {
  return object.Shape ? static_cast<const void*>(object.Shape) : object.Source;
}

// The keys of the objects that must be sent after an object (Clients) and before it (Sources).
struct TNeighbours {
  std::vector<const void*> Clients;
  std::vector<const void*> Sources;
};

TNeighbours NeighboursOf(const TQuillanObject& object) {
  TNeighbours neighbours;
  if (object.Source) {
    for (TzelDBParameter& parameter : object.Source->DBParameters().All()) {
      if (parameter.GetDataBehavior() == TzelDataBehavior::zeldbVariable)
        neighbours.Sources.push_back(parameter.GetDataLink()->Variable());
    }
    return neighbours;
  }
  const IzelLinkedWidget* const widget = AsWidget(object.Shape);
  for (int i = 0; widget && i < widget->GetClientCount(); ++i) {
    IzelLinkedClient& client = widget->GetClient(i);
    if (const auto* const parameter = dynamic_cast<TzelDBParameter*>(&client)) {
      neighbours.Clients.push_back(
          dynamic_cast<TzelDatasource*>(parameter->Collection().Owner().Part));
    } else {
      neighbours.Clients.push_back(IzelLinkedWidget::GetShape(client));
    }
  }
  for (const TzelDatalink* const link : LinksOf(*object.Shape))
    neighbours.Sources.push_back(PrinterQuery(*link));
  return neighbours;
}

class TDependencySorter {
 public:
  explicit TDependencySorter(TQuillanObjectList& objects) : FObjects(objects) {
    for (size_t i = 0; i < objects.size(); ++i) {
      FIndexes[KeyOf(objects[i])] = i;
      FNeighbours.push_back(NeighboursOf(objects[i]));
    }
  }

  void Sort() {
    // Each exchange puts at least one more pair in order, so the number is limited. Only a query
    // whose parameter shows one of its own columns would never end.
    size_t exchangesLeft = FObjects.size() * FObjects.size() / 2;
    for (size_t i = 0; i < FObjects.size() && exchangesLeft > 0;) {
      if (const std::optional<size_t> other = MisplacedNeighbour(i)) {
        Exchange(std::exchange(i, 0), *other);
        --exchangesLeft;
      } else {
        ++i;
      }
    }
  }

 private:
  std::optional<size_t> MisplacedNeighbour(size_t index) const {
    const auto indexOf = [&](const void* key) {
      const auto found = FIndexes.find(key);
      return found == FIndexes.end() ? index : found->second;
    };
    for (const void* const client : FNeighbours[index].Clients) {
      if (indexOf(client) < index) return indexOf(client);
    }
    for (const void* const source : FNeighbours[index].Sources) {
      if (indexOf(source) > index) return indexOf(source);
    }
    return std::nullopt;
  }

  void Exchange(size_t a, size_t b) {
    std::swap(FIndexes[KeyOf(FObjects[a])], FIndexes[KeyOf(FObjects[b])]);
    std::swap(FObjects[a], FObjects[b]);
    std::swap(FNeighbours[a], FNeighbours[b]);
  }

  TQuillanObjectList& FObjects;
  std::vector<TNeighbours> FNeighbours;
  std::unordered_map<const void*, size_t> FIndexes;
};

int RankOf(const TQuillanObject& object) {
  const auto* const block = dynamic_cast<const TzelRuvo*>(object.Shape);
  switch (block ? block->CodePosition() : TRuvoCodePosition::zelruvoNatural) {
    case TRuvoCodePosition::zelruvoBeginning:
    case TRuvoCodePosition::zelruvoAfterJobStart:
      return -1;
    case TRuvoCodePosition::zelruvoBeforeQuantity:
      return 1;
    case TRuvoCodePosition::zelruvoAtEnd:
      return 2;
    default:
      return 0;
  }
}

}  // namespace

TQuillanObjectList CollectObjects(TQLHelper& helper) {
  TQuillanObjectList objects;
  bool hasUsedLayer = false, missesObjects = false, missesLaserLayer = false;
  for (int i = 0; i < helper.Label.GetLayerCount(); ++i) {
    const TZWDeLayer& layer = *helper.Label.GetLayer(i);
    if (!IsUsed(helper, layer)) {
      const bool isMissed = IsMissed(layer);
      missesObjects |= isMissed;
      missesLaserLayer |= isMissed && layer.KindOfLayer() == TZWDeKindOfLayer::zwdekolLaser;
      continue;
    }
    hasUsedLayer = true;
    const TzelLayerObjectsDefaultProperties& defaults = layer.ObjectsDefaultProperties();
    AddShapes(objects, layer,
              i > 0 && (defaults.Brush.Color != clBlack || defaults.Pen.Color != clBlack));
  }
  if (helper.Label.GetLayerCount() > 0 &&
      (!hasUsedLayer || (missesObjects && !HasPrintedObject(objects))))
    helper.AddMessage(
        missesLaserLayer
            ? N_("The label comes out empty, because its objects lie on a layer that is set to "
                 "\"Laser only\". Set the layer to \"Neutral\" to print it.")
            : N_("Layout is empty, do the layer(s) resolution match device's one?"));

  if (TzelDBConnection* const connection = PrinterConnection(helper)) {
    for (TzelDatasource& source : connection->Datasources().All())
      objects.push_back({.Source = &source});
  }
  return objects;
}

std::vector<TZWDeShapeBase*> PaintedShapes(const TQuillanObjectList& objects) {
  std::vector<TZWDeShapeBase*> shapes;
  for (const TQuillanObject& object : objects) {
    const auto* const widget = dynamic_cast<const IzelQuillanWidget*>(object.Shape);
    if (dynamic_cast<const TDrawnObject*>(object.Shape) && object.Shape->Visible() &&
        !widget->GetInvisible() && !dynamic_cast<const TzelRuvo*>(object.Shape))
      shapes.push_back(object.Shape);
  }
  return shapes;
}

void SortShapes(TQuillanObjectList& objects) {
  TDependencySorter(objects).Sort();
  std::ranges::stable_sort(objects, {}, RankOf);
}

}  // namespace orv
