#include "model/document/operations/formula_helper.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

using enum TzelOperationType;
using ::testing::ElementsAre;

std::unique_ptr<TzelOperation> Make(TzelOperationType type) {
  return BuiltInOperation(type).Create(BuiltInOperation(type), {});
}

TEST(Operations, ComputeTheirResults) {
  const TUserLocale locale("de_DE");
  const std::tuple<TzelOperationType, QVariantList, QString> cases[] = {
      {optAddition, {1, "2,5", "x"}, "3,5"},
      {optAddition, {"x", 0.1, 0.2}, "0,3"},
      {optSubtraction, {10, 1, 2}, "7"},
      {optDivision, {10, 0}, "10"},
      {optDivision, {1, 8}, "0,125"},
      {optMultiplication, {1000, "1000", ""}, "1000000"},
      {optMultiplication, {-1, 0}, "0"},
      {optModulo, {-17, "5"}, "-2"},
      {optModulo, {17, 0}, "17"},
      {optRound, {2.3456, -2}, "2,35"},
      {optRound, {"1,005", -2}, "1,01"},
      {optRound, {-250, 2}, "-300"},
      {optRound, {2.3456, 1}, "0"},
      {optRound, {6e19, 25}, "1E20"},
      {optRound, {2.3456, "x"}, "2,3456"},
      {optConcat, {5.0, QVariant(), "kg"}, "5kg"},
      {optLeft, {"DEFGHI", 2}, "DE"},
      {optLeft, {"DEFGHI", -1}, "DEFGHI"},
      {optLeft, {"DEFGHI", 0}, ""},
      {optLeft, {"DEFGHI"}, "DEFGHI"},
      {optRight, {"DEFGHI", "2"}, "HI"},
      {optRight, {"DEFGHI", 10}, "DEFGHI"},
      {optRight, {"DEFGHI", -2}, ""},
      {optMid, {"DEFGHI", 0, 2}, "DE"},
      {optMid, {"DEFGHI", 3, -1, 1, 1, 2}, "FGHID"},
      {optMid, {"DEFGHI", INT64_MAX - 0LL, INT64_MAX - 0LL}, ""},
      {optLower, {"ÄB"}, "äb"},
      {optUpper, {"äb"}, "ÄB"},
      {optTrim, {"\t a b\x01"}, "a b"},
      {optTrimLeft, {" a "}, "a "},
      {optTrimRight, {" a "}, " a"},
      {optMask, {19.99, "", 3, 2}, "019,99"},
      {optMask, {"ab", "*", 4, "x"}, "**ab"},
      {optModulo10, {"400638133393"}, "1"},
      {optModulo10, {" 4 006381 33393 "}, "1"},
      {optModulo10, {""}, "0"},
      {optModulo11, {"123"}, "3"},
      {optModulo11, {"05"}, "0"},
      {optModulo16, {"88"}, "A"},
      {optModulo16, {"A37859B"}, "+"},
      {optModulo36, {"AB?"}, "L"},
      {optModulo43, {"CODE 39"}, "R"},
      {optIfEqual, {1, "1", "same", "other"}, "same"},
      {optIfEqual, {"a", "A", "same"}, "a"},
      {optIfElse, {"5", 1, "10", "S", "B"}, "S"},
      {optIfElse, {5, "", "5,0", "S", "B"}, "S"},
      {optIfElse, {"5,5", "4", 5, "S", "B"}, "S"},
      {optIfElse, {"9007199254740993", 3, "9007199254740992", "S", "B"}, "S"},
      {optIfElse, {"a", QVariant(), "a", "S", "B"}, "S"},
      {optIfElse, {"a", 2, "a", "S"}, "a"},
      {optIfElse, {5, 0, "five", "S", "B"}, "B"},
      {optIfElse, {5, -1, 5, "S", "B"}, "B"},
      {optSplit, {"a[U:GS]b[U:GS]c", 2}, "b"},
      {optSplit, {"a[U:GS]b[U:GS]c", 0}, ""},
      {optLen, {"ä€"}, "2"},
      {optHex, {"AB[U:LF]€"}, "4142A20AC"},
      {optWriteLOG, {"x", "log"}, "x"},
  };
  for (auto [type, arguments, text] : cases) {
    const auto operation = Make(type);
    operation->DoOperation(arguments);
    EXPECT_EQ(operation->GetAsString(), text) << operation->Class().Name;
  }
  EXPECT_THAT(TzelFormulaHelper::Explode(",", ",a,,b,"), ElementsAre("", "a", "", "b"));
  EXPECT_THAT(TzelFormulaHelper::Explode(",", "a,b,c", 2), ElementsAre("a", "b,c"));
}

TEST(Operations, MidIsEditedInPairs) {
  const auto mid = Make(optMid);
  EXPECT_THAT(mid->IndexesToDelete(2), ElementsAre());
  EXPECT_THAT(mid->IndexesToDelete(6), ElementsAre(5, 6));
  EXPECT_EQ(mid->GetOperandIndex(5), 1);
  EXPECT_TRUE(mid->GetAlternateColor(8));
  EXPECT_FALSE(mid->GetAlternateColor(5));
}

class TFailing : public TzelOperationString {
  using TzelOperationString::TzelOperationString;
  void Compute(QString& result, QVariantList&) override {
    result += "!";
    throw std::runtime_error("halfway");
  }
};

using OperationRegistry = WidgetTest;

TEST_F(OperationRegistry, TakesThoseOfPlugIns) {
  using namespace TzelRegisterOperation;
  static constexpr TzelOperationClass kFailing{"TFailing", MakeOperation<TFailing>};
  int plugin = 0;
  EXPECT_FALSE(Register({&plugin, "Extras", "CONCAT", "String", "", &kFailing}));
  EXPECT_TRUE(Register({&plugin, "Extras", "Fail", "modulos", "", &kFailing}));
  EXPECT_EQ(GetDescription(GetPlugin()), "Extras");
  EXPECT_THAT(GetCategories(), ElementsAre("Conditions", "Math", "Miscellaneous", "Modulos",
                                           "Standalone files", "String"));
  EXPECT_EQ(GetOperationByCategory("Modulos").front().Name, "Fail");
  EXPECT_EQ(FindOperationByClassName("tfailing"), nullptr);
  EXPECT_EQ(FindOperationByClassName("TzelOpModulo11"), nullptr);
  EXPECT_TRUE(ShouldBeUsedOnlyOnce(*FindOperation("readtmp")));

  auto& formula = Add<TzelFormula>();
  TzelFormulaConstructionItem& step = AddStep(formula, optIfElse, {"a"});
  EXPECT_EQ(step.GetParameterName(3), "then");
  EXPECT_EQ(step.GetParameterValues(1).value(2), "<=");
  step.SetOperation(FindOperation("fail"));
  EXPECT_EQ(formula.GetText(), "a!");

  UnregisterAll(&plugin);
  EXPECT_FALSE(PluginExists());
  EXPECT_NE(FindOperation("Concat"), nullptr);
}

}  // namespace
}  // namespace orv::testing
