#include "model/base/errors.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

using enum TzelOperationType;
using ::testing::ElementsAre;
using Formula = WidgetTest;

TEST_F(Formula, ChainsItsSteps) {
  auto& formula = Add<TzelFormula>();
  const auto& text = Showing(formula);
  EXPECT_EQ(formula.ResultType(), TzelFormulaResultType::zelfrUnknown);
  auto& sum = AddStep(formula, optAddition, {2, 3});
  auto& unit = AddStep(formula, optConcat, {"", "kg"});
  auto& upper = AddStep(formula, optUpper, {""});
  EXPECT_EQ(text.GetText(), "5KG");

  sum.SetActive(false);
  EXPECT_EQ(text.GetText(), "KG");
  sum.SetActive(true);
  upper.SetActive(false);
  unit.ExchangeItems(0, 1);
  unit.Operands().GetItem(0).SetConstValue("kg ");
  unit.SetPrevArgPosition(1);
  unit.Operands().GetItem(0).SetConstValue("lb ");
  EXPECT_EQ(text.GetText(), "LB 5");

  unit.SetIndex(0);
  EXPECT_EQ(unit.PrevArgPosition(), -1);
  EXPECT_EQ(sum.PrevArgPosition(), 0);
  EXPECT_EQ(text.GetText(), "3");
  formula.GetFormulaConstruction().Delete(0);
  EXPECT_EQ(sum.PrevArgPosition(), -1);
  formula.GetFormulaConstruction().Clear();
  EXPECT_EQ(text.GetText(), "");
}

TEST_F(Formula, FollowsItsSourcesLabelByLabel) {
  auto& formula = Add<TzelFormula>();
  auto& counter = Add<TzelCounter>();
  auto& prompt = Add<TzelPrompt>();
  auto& step = AddStep(formula, optConcat, {"", "-", ""});
  LinkOf(step, 0).SetVariable(&prompt);
  LinkOf(step, 2).SetVariable(&counter);
  prompt.SetText("lot");
  EXPECT_THAT(Print(Document, Showing(formula), 2), ElementsAre("lot-0", "lot-1"));

  const auto isConst = [&](int index) { return step.Operands().GetItem(index).IsConst(); };
  EXPECT_FALSE(isConst(0));
  prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
  EXPECT_TRUE(isConst(0) && isConst(1) && !isConst(2));
}

TEST_F(Formula, RefusesToPrintAPriceFromATextWithDigitsThatIsNoNumber) {
  const TUserLocale locale("en_US");
  auto& formula = Add<TzelFormula>();
  const auto& text = Showing(formula);
  auto& step = AddStep(formula, optMultiplication, {"", 2});
  for (const char* price : {"3.49", "3,49", "", "free"}) {
    step.Operands().GetItem(0).SetConstValue(price);
    EXPECT_NO_THROW(CheckFormulas(Document.WidgetList())) << price;
  }
  step.Operands().GetItem(0).SetConstValue("3,49");
  EXPECT_EQ(text.GetText(), "6.98");
  for (const char* price : {"3.49 EUR", "1,299"}) {
    step.Operands().GetItem(0).SetConstValue(price);
    EXPECT_THROW(CheckFormulas(Document.WidgetList()), EzelException) << price;
  }
  step.SetActive(false);
  EXPECT_NO_THROW(CheckFormulas(Document.WidgetList()));

  auto& perKilogram = AddStep(formula, optDivision, {0, "0,5"});
  EXPECT_NO_THROW(CheckFormulas(Document.WidgetList()));
  for (const char* weight : {"0", "0.00", "half", ""}) {
    perKilogram.Operands().GetItem(1).SetConstValue(weight);
    EXPECT_THROW(CheckFormulas(Document.WidgetList()), EzelException) << weight;
  }
}

TEST_F(Formula, MayCalculateWronglyWhatAnIfElseLeavesOut) {
  constexpr int kGreater = 3;
  auto& weight = Add<TSampleText>();
  auto& price = Add<TzelFormula>();
  LinkOf(AddStep(price, optDivision, {10, ""}), 1).SetVariable(&weight);
  auto& chosen = Add<TzelFormula>();
  const auto& text = Showing(chosen);
  // The IfElse step uses a price that is calculated in the other formula, and then in an earlier
  // step of the same one.
  auto& step = AddStep(chosen, optIfElse, {"", kGreater, 0, "", "no price"});
  LinkOf(step, 0).SetVariable(&weight);
  LinkOf(step, 3).SetVariable(&price);
  for (const bool inOneFormula : {false, true}) {
    if (inOneFormula) {
      auto& division = AddStep(chosen, optDivision, {"", ""});
      division.SetIndex(0);
      division.Operands().GetItem(0).SetConstValue(10);
      LinkOf(division, 1).SetVariable(&weight);
      step.SetPrevArgPosition(3);
    }
    weight.SetText("4");
    EXPECT_EQ(text.GetText(), "2.5");
    for (const char* none : {"0", ""}) {
      weight.SetText(none);
      EXPECT_EQ(text.GetText(), "no price");
      EXPECT_NO_THROW(CheckFormulas(Document.WidgetList()));
      // When the printer evaluates the IfElse, it may still choose the price, so an invalid price
      // is an error.
      EXPECT_THROW(price.CheckNumbers([&](const auto& formula) { return &formula == &chosen; }),
                   EzelException);
    }
  }
  const auto& unitPrice = Showing(price);
  EXPECT_EQ(unitPrice.GetText(), "10");
  EXPECT_THROW(CheckFormulas(Document.WidgetList()), EzelException);
}

TEST_F(Formula, LooksAtEachStepOnceToSeeWhetherItIsShown) {
  auto* last = &Add<TzelFormula>();
  AddStep(*last, optAddition, {"3 EUR", 1});
  for (int i = 0; i < 40; ++i) {
    auto& next = Add<TzelFormula>();
    auto& sum = AddStep(next, optAddition, {"", ""});
    for (const int operand : {0, 1}) LinkOf(sum, operand).SetVariable(last);
    last = &next;
  }
  EXPECT_NO_THROW(CheckFormulas(Document.WidgetList()));
}

TEST_F(Formula, RefusesToCompareANumberThatCouldMeanTwo) {
  const TUserLocale locale("de_DE");
  auto& formula = Add<TzelFormula>();
  Showing(formula);
  constexpr int kEqual = 0, kGreater = 3;
  auto& step = AddStep(formula, optIfElse, {"", kGreater, 100, "heavy", "light"});
  for (const char* weight : {"1299", "1.299,5", "1,299", "1.2", "", "heavy", "A 1.299"}) {
    step.Operands().GetItem(0).SetConstValue(weight);
    EXPECT_NO_THROW(CheckFormulas(Document.WidgetList())) << weight;
  }
  step.Operands().GetItem(0).SetConstValue("1.299");
  EXPECT_THROW(CheckFormulas(Document.WidgetList()), EzelException);
  // "1.299" may also be an article number, so it is allowed in a comparison.
  step.Operands().GetItem(1).SetConstValue(kEqual);
  EXPECT_NO_THROW(CheckFormulas(Document.WidgetList()));
}

TEST_F(Formula, IsEditedAsACopyThatRefusesCycles) {
  auto& first = Add<TzelFormula>();
  auto& second = Add<TzelFormula>();
  auto& third = Add<TzelFormula>();
  AddStep(first, optConcat, {"a"});
  LinkOf(AddStep(second, optUpper, {""}), 0).SetVariable(&first);
  LinkOf(AddStep(third, optHex, {""}), 0).SetVariable(&second);

  const auto copy = MakeShape<TzelFormula>();
  copy->AssignFormulaContruction(first);
  copy->AssignID(first);
  copy->AssignClients(first);
  TzelFormulaConstructionItem& step = copy->GetFormulaConstruction().GetItem(0);
  EXPECT_FALSE(LinkOf(step, 0).SetVariable(&first));
  EXPECT_FALSE(LinkOf(step, 0).SetVariable(&third));
  {
    const TPartUpdate update(copy->GetFormulaConstruction());
    step.Operands().GetItem(0).SetConstValue("b");
    EXPECT_EQ(step.GetAsString(), "b");
  }
  EXPECT_EQ(third.GetText(), "41");
  first.AssignFormulaContruction(*copy);
  EXPECT_EQ(third.GetText(), "42");
}

TEST_F(Formula, ReportsAStepThatItCannotLoad) {
  auto& formula = Add<TzelFormula>();
  AddStep(formula, optModulo16, {"1"});
  AddStep(formula, optReadUSER, {"", 0});
  AddStep(formula, optConcat, {"", "x"});
  EXPECT_EQ(formula.GetOperandDatalinkEnum()[2]->AsInteger(), 1);
  const auto loaded = Reload();
  ASSERT_EQ(Errors.size(), 1);
  EXPECT_TRUE(Errors[0].contains("TzelOpModulo16"));
  EXPECT_EQ(Named<TzelFormula>(*loaded, "Formula1").GetFormulaConstruction().Count(), 2);
}

TEST_F(Formula, StopsACycleAndEndlessGrowthInAFile) {
  auto& first = Add<TzelFormula>();
  auto& second = Add<TzelFormula>();
  auto& placeholder = Add<TzelCounter>();
  LinkOf(AddStep(first, optConcat, {"", "a"}), 0).SetVariable(&placeholder);
  LinkOf(AddStep(second, optConcat, {"", "b"}), 0).SetVariable(&first);
  for (int i = 0; i < 20; ++i) AddStep(second, optHex, {""});
  // Sources are stored as identifiers. With the identifier of the second formula, the loaded
  // formulas refer to each other in a cycle.
  placeholder.AssignID(second);
  Document.GetActiveLayer()->Add(Document.GetActiveLayer()->Extract(second));
  LinkOf(second.GetFormulaConstruction().GetItem(0), 0).SetVariable(&first);
  const auto loaded = Reload();
  EXPECT_EQ(Errors.size(), 1);
  EXPECT_LE(Named<TzelFormula>(*loaded, "Formula2").GetText().size(), 1 << 16);
}

}  // namespace
}  // namespace orv::testing
