#include "model/document/variables/variable.h"

#include "model/document/variables/variable_registry.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;

QString printerName;

class TPrinterName : public TzelVariableItem {
  using TzelVariableItem::TzelVariableItem;
  QString GetResult() const override { return printerName; }
};

constexpr TzelVariableItemClass kPrinterName{"TPrinterName", MakeVariableItem<TPrinterName>};
constexpr TzelVariableItemClass kNothing{"TNothing", MakeVariableItem<TzelVariableItem>};

class Variable : public WidgetTest {
 protected:
  Variable() { Register("Printer", "printer", kPrinterName); }
  bool Register(const QString& name, const QString& shown, const TzelVariableItemClass& kind) {
    return TzelRegisterVariables::Register(
        {this, "Extras", name, shown, "", &kind, &TzelVariable::kClass});
  }
};

TEST_F(Variable, KindsAreRegisteredByName) {
  using namespace TzelRegisterVariables;
  EXPECT_EQ(TzelVariableFactory::CreateVariable(&kNothing), nullptr);
  EXPECT_FALSE(Register("PRINTER", "", kNothing));
  EXPECT_TRUE(Register("Nothing", "Zero", kNothing));
  Sort();
  EXPECT_EQ(GetVariableList().front().DisplayName, "Zero");
  EXPECT_EQ(FindVariable("nothing"), &kNothing);
  EXPECT_EQ(FindVariableByClassName("tnothing"), nullptr);
  EXPECT_EQ(TzelVariableFactory::CreateVariable(&kNothing)->VariableItem()->Name(), "Nothing");
}

TEST_F(Variable, IsAskedForEachRunAndGoesWithItsLastClient) {
  printerName = "Left";
  TZWDeShapeBase& variable = *Document.AddVariable(&kPrinterName);
  auto& first = Showing(variable);
  auto& second = Showing(variable);
  EXPECT_EQ(first.GetText(), "Left");
  printerName = "Right";
  EXPECT_THAT(Print(Document, first, 1), ElementsAre("Right"));
  EXPECT_EQ(Named<TzelVariable>(*Reload(), "Variable1").GetClientCount(), 2);

  first.GetDataLink()->ClearLink();
  second.GetDataLink()->ClearLink();
  second.GetDataLink()->SetVariable(&variable);
  first.Destroy();
  EXPECT_NE(Document.ShapeByName("Variable1"), nullptr);
  second.Destroy();
  Add<TSampleObject>();
  EXPECT_EQ(Document.ShapeByName("Variable1"), nullptr);
}

TEST_F(Variable, OfAMissingPlugInIsReportedAndDropped) {
  Showing(*Document.AddVariable(&kPrinterName));
  TzelRegisterVariables::UnregisterAll(this);
  EXPECT_EQ(Reload()->ShapeByName("Variable1"), nullptr);
  ASSERT_EQ(Errors.size(), 1);
  EXPECT_TRUE(Errors[0].contains("TPrinterName"));
}

}  // namespace
}  // namespace orv::testing
