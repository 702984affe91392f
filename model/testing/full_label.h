// A label with an object of every registered class, some of them grouped or linked, and with a
// device, a database and a compound prompt. For tests that apply to all of these.
#pragma once

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "model/devices/list/devices.h"
#include "model/document/datasources/connections.h"
#include "model/document/formulas/formula.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"
#include "model/document/objects_db.h"
#include "model/document/operations/operation_registry.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "model/document/variables/variable.h"
#include "model/document/variables/variable_registry.h"
#include "model/document/widgets/counter.h"

namespace orv::testing {

// Creates an object of the class. Its position depends on `number`. Returns null for layers, groups
// and packages, and for classes that need further settings to be placed on a label.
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

struct TSampleVariable : TzelVariableItem {
  using TzelVariableItem::TzelVariableItem;
  QString GetResult() const override { return "sample"; }
};
inline constexpr TzelVariableItemClass kSampleVariable{"TSampleVariable",
                                                       MakeVariableItem<TSampleVariable>};

inline void RegisterSampleVariable() {
  TzelRegisterVariables::Register({.PluginDescription = {},
                                   .Name = "Sample",
                                   .DisplayName = "Sample",
                                   .Description = {},
                                   .VariableItemClass = &kSampleVariable,
                                   .WidgetVariableClass = &TzelVariable::kClass,
                                   .Category = {}});
}

// Adds a datasource with three records of the fields Code and Name in "items.csv". The prompt can
// exclude one of the records.
inline TzelDatasource& AddItemsDatasource(TzelObjectsDB& document,
                                          const std::filesystem::path& folder) {
  base::WriteFileSafely(folder / "items.csv", "Code;Name\n007;Bolt\n008;Nut\n009;Screw\n");
  TzelDBConnection& connection = document.CreateDBConnectionObject();
  connection.SetConnectionName("Items");
  connection.SetConnectionString("Provider=Microsoft.Jet.OLEDB.4.0;Data Source=" +
                                 FromHostPath(folder) + ";Extended Properties=\"text\"");
  TzelDatasource& items = connection.Datasources().Add();
  items.SetSQLText("SELECT * FROM [items.csv] WHERE Name <> :Prompt1");
  if (!items.DBParameters().ParamByName("Prompt1")) items.DBParameters().Add().Name = "Prompt1";
  items.DBParameters().CheckForDependencies();
  connection.Connect(true);
  return items;
}

// Fills a label with an object of every class, a device, a database and a compound prompt. "Text2"
// and "Text3" lie in a group on the second layer. "Text2" shows the field Name; "Text3" shows a
// formula that joins the counter, the variable and the field Code.
inline void FillLabel(TzelObjectsDB& document, const std::filesystem::path& dataFolder) {
  TZWDeLayer& layer = *document.GetActiveLayer();
  for (const QString& className : TZWDeRegister::ShapeNames())
    layer.Add(MakeObject(className, layer.ItemCount()));
  auto group = MakeShape<TzelGroup>();
  auto pack = MakeShape<TzelPackPackage>();
  pack->Add(MakeObject("TzelText", 22));
  auto& fieldText = static_cast<TzelPackage&>(*pack->GetItem(0));
  group->Add(std::move(pack));
  group->Add(MakeObject("TzelText", 23));
  auto& formulaText = static_cast<TzelPackage&>(*group->GetItem(1));
  document.GetLayer(document.CreateNewLayer())->Add(std::move(group));

  RegisterSampleVariable();
  TzelDatasource& items = AddItemsDatasource(document, dataFolder);
  const auto linkToField = [&](TzelDatalink& link, const QString& field) {
    link.SetZelDatasource(&items);
    link.SetFieldName(field);
  };
  const TWidgetList& widgets = document.WidgetList();
  TzelFormula& formula = *widgets.Find<TzelFormula>();
  TzelFormulaConstructionItem& step = formula.GetFormulaConstruction().Add();
  step.SetOperation(TzelRegisterOperation::FindOperation("Concat"));
  step.Operands().Clear();
  step.Operands().Add().GetDataLink()->SetVariable(widgets.Find<TzelCounter>());
  step.Operands().Add().GetDataLink()->SetVariable(document.AddVariable(&kSampleVariable));
  linkToField(*step.Operands().Add().GetDataLink(), "Code");
  linkToField(fieldText.DataLink(), "Name");
  formulaText.DataLink().SetVariable(&formula);

  document.GetCompoundPrompts().Add().Add().SetPromptID(widgets.Find<TzelPrompt>()->ID());
  document.Devices().SetCurrentDevice(document.Devices().New(TzelDeviceType{}));
  document.CheckForDependencies();
}

}  // namespace orv::testing
