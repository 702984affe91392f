#include "host/samples/object_builder.h"

#include <QPainter>
#include <QSvgRenderer>

#include "drawing/geometry/convert.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "host/samples/attributes.h"
#include "model/document/datasources/datasource.h"
#include "model/document/formulas/formula.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"

namespace orv::samples {
namespace {

using namespace Qt::StringLiterals;

template <typename T>
T& As(TZWDeShapeBase& shape, pugi::xml_node node) {
  auto* const typed = dynamic_cast<T*>(&shape);
  if (!typed) Refuse(node, u"does not suit "_s + shape.Name());
  return *typed;
}

ShapePtr Create(pugi::xml_node node) {
  const TZWDeShapeClass* const kind =
      TZWDeRegister::FindShape(u"Tzel"_s + QString::fromUtf8(node.name()));
  if (!kind) Refuse(node, u"no such class"_s);
  ShapePtr shape = kind->Create();
  for (const TPointF millimetres : PointsOf(node, "points")) {
    const TPointF point = TZWDeUtils::MMToInternalUnits(millimetres);
    shape->Add(point.x, point.y);
  }
  return shape;
}

void Place(TZWDeShapeBase& shape, pugi::xml_node node) {
  if (node.attribute("box")) {
    const std::vector<TPointF> corners = PointsOf(node, "box", 2);
    shape.SetBounds(TZWDeUtils::MMToInternalUnits(
        TRectF(corners[0].x, corners[0].y, corners[1].x, corners[1].y)));
  }
  if (node.attribute("at")) {
    const TPointF move =
        TZWDeUtils::MMToInternalUnits(PointsOf(node, "at", 1).front()) - shape.RefPoint();
    shape.MoveBy(move.x, move.y);
  }
}

}  // namespace

void TObjectBuilder::Add(pugi::xml_node node) const {
  ShapePtr owned = Create(node);
  TZWDeShapeBase& shape = *owned;
  if (!Label.GetActiveLayer()->Add(std::move(owned))) Refuse(node, u"the layer refuses it"_s);
  if (node.attribute("name")) shape.SetName(TextOf(node, "name"));
  Fill(shape, node);
  SetProperties(shape, node);
  Place(shape, node);
}

void TObjectBuilder::Fill(TZWDeShapeBase& shape, pugi::xml_node node) const {
  if (node.attribute("picture")) LoadPicture(shape, node);
  if (auto* const client = dynamic_cast<IzelLinkedClient*>(&shape))
    Link(client->GetDataLink(), node);
  for (const pugi::xml_node item : node.children("Item")) AddItem(shape, item);
  for (const pugi::xml_node step : node.children("Step")) AddStep(shape, step);
  for (const pugi::xml_node choice : node.children("Choice"))
    As<TzelPrompt>(shape, choice).ChoiceList().Add(TextOf(choice, "value"));
}

bool TObjectBuilder::Link(TzelDatalink* link, pugi::xml_node node) const {
  const QString field = TextOf(node, "field");
  const QString source = TextOf(node, "source");
  if (field.isEmpty() && source.isEmpty()) return false;
  if (!link) Refuse(node, u"cannot be linked"_s);
  if (source.isEmpty()) {
    link->SetZelDatasource(Records);
    link->SetFieldName(field);
  } else {
    link->SetVariable(Label.ShapeByName(source));
  }
  if (!link->GetField() && !link->Variable()) Refuse(node, u"there is no "_s + field + source);
  link->CheckForDependencies();
  return true;
}

void TObjectBuilder::AddItem(TZWDeShapeBase& shape, pugi::xml_node node) const {
  auto& barcode = As<TzelBarcode>(shape, node);
  TzelBCConstructionItem& item = barcode.GetBCConstruction().Add();
  item.AI = TextOf(node, "ai");
  item.Data = TextOf(node, "value");
  item.FixedLength = item.IsNumeric = static_cast<bool>(node.attribute("digits"));
  item.IsAlpha = !item.IsNumeric;
  item.MinLength = node.attribute("digits").as_int(1);
  item.MaxLength = node.attribute("digits").as_int(node.attribute("longest").as_int());
  item.CheckDigit = TextOf(node, "check");
  Link(item.GetDataLink(), node);
  barcode.SetText(barcode.GetBCConstruction().GetCompleteResult());
}

void TObjectBuilder::AddStep(TZWDeShapeBase& shape, pugi::xml_node node) const {
  const auto* const operation = TzelRegisterOperation::FindOperation(TextOf(node, "operation"));
  if (!operation) Refuse(node, u"no such operation"_s);
  auto& formula = As<TzelFormula>(shape, node);
  TzelFormulaConstructionItem& step = formula.GetFormulaConstruction().Add();
  step.SetOperation(operation);
  step.Operands().Clear();
  for (const pugi::xml_node child : node.children("Operand")) {
    TzelOperandItem& operand = step.Operands().Add();
    if (!Link(operand.GetDataLink(), child)) operand.SetConstValue(TextOf(child, "value"));
  }
  formula.Update();
}

void TObjectBuilder::LoadPicture(TZWDeShapeBase& shape, pugi::xml_node node) const {
  QSvgRenderer drawing(Pictures.filePath(TextOf(node, "picture")));
  if (!drawing.isValid()) Refuse(node, u"the picture cannot be read"_s);
  QImage image(drawing.defaultSize(), QImage::Format_RGB32);
  image.fill(Qt::white);
  QPainter canvas(&image);
  drawing.render(&canvas);
  canvas.end();
  As<TzelPicture>(shape, node).Picture().Picture().SetImage(image);
}

}  // namespace orv::samples
