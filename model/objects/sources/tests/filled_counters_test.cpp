#include "model/objects/sources/filled_counters.h"

#include <gmock/gmock.h>

#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/text/text.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

using enum TzelOperationType;

class FilledCounters : public WidgetTest {
 protected:
  FilledCounters() {
    Counter.SetMaxValue(99999999);
    Counter.SetCurrentValue(8);
  }

  TzelFormula& Of(TZWDeShapeBase& source, TzelOperationType type, const QVariantList& operands) {
    auto& formula = Add<TzelFormula>();
    LinkOf(AddStep(formula, type, operands), 0).SetVariable(&source);
    return formula;
  }
  QString TextOf(TZWDeShapeBase& source) {
    const TFilledCounters filled(Document, {&Counter});
    return source.GetText();
  }

  TzelCounter& Counter = Add<TzelCounter>();
};

TEST_F(FilledCounters, ShowTheirZerosOnlyWhereThesePrint) {
  auto& text = Add<TzelText>();
  text.DataLink().SetVariable(&Counter);
  auto& masked = Add<TzelText>();
  masked.GetMask().SetMask("00-00");
  masked.DataLink().SetVariable(&text);
  TzelFormula& joined = Of(text, optConcat, {"", "-1"});
  auto& element = Add<TzelBC_EAN128>();
  TzelBCConstructionItem& batch = element.GetBCConstruction().Add();
  batch.AI = "20";
  batch.FixedLength = true;
  batch.MaxLength = 2;
  batch.Datalink().SetVariable(&text);
  element.GetBCConstruction().Add().AI = "21";
  element.GetBCConstruction().GetItem(1).Datalink().SetVariable(&joined);
  auto& pzn = Add<TzelBC_PZN>();
  pzn.DataLink().SetVariable(&Counter);

  const std::pair<TZWDeShapeBase*, const char*> cases[] = {
      {&Counter, "00000008"},
      {&text, "00000008"},
      {&joined, "00000008-1"},
      {&masked, "00-08"},
      {&Of(masked, optConcat, {"", "-1"}), "00-08-1"},
      {&Of(Counter, optAddition, {"", 1}), "9"},
      {&Of(Counter, optLeft, {"", 2}), "8"},
      {&Of(text, optRight, {"", 2}), "8"},
      {&Of(joined, optLen, {""}), "3"},
      {&element, "(20)08(21)00000008-1"},
      {&pzn, "00000081"}};
  for (const auto& [source, printed] : cases) {
    const QString shown = source->GetText();
    EXPECT_EQ(TextOf(*source), printed);
    EXPECT_EQ(source->GetText(), shown);
  }
  EXPECT_EQ(text.GetText(), "8");
  EXPECT_EQ(Counter.GetCurrentValue(), 8U);
}

// A number that has reached its full length is the same with and without zeros.
TEST_F(FilledCounters, LeaveNothingBehind) {
  auto& text = Add<TzelText>();
  text.DataLink().SetVariable(&Of(Counter, optConcat, {"", "-1"}));
  TzelFormula& cut = Of(text, optLeft, {"", 2});
  {
    const TFilledCounters filled(Document, {&Counter});
    Counter.SetCurrentValue(Counter.GetMaxValue());
    Counter.PropagateChanges();
    EXPECT_EQ(cut.GetText(), "99");
  }
  text.DataLink().ClearLink();
  text.SetText("typed");
  EXPECT_EQ(cut.GetText(), "ty");
}

TEST_F(FilledCounters, OfLettersTakeTheFillCharacterOfTheirFirstText) {
  Counter.SetKindOfCounter(TzelNumberBase::zelnbHexa);
  Counter.SetMaxValue(0xFFFF);
  Counter.SetCurrentValue(0x2B);
  EXPECT_EQ(TextOf(Counter), "  2B");
  auto& text = Add<TzelText>();
  text.DataLink().SetVariable(&Counter);
  text.GetMask().SetMissingChar(u'*');
  EXPECT_EQ(TextOf(text), "**2B");
}

}  // namespace
}  // namespace orv::testing
