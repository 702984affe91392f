#include "export/tests/export_fixture.h"
#include "model/base/errors.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"

namespace orv::testing {
namespace {

using ::testing::AllOf;
using ::testing::HasSubstr;
using enum TzelOperationType;

struct TStep {
  TzelOperationType Type;
  // "N" stands for the counter, "@A" for the field A, and "<" for the previous result.
  QVariantList Operands;
};

class Formulas : public ExportTest {
 protected:
  Formulas() { Showing(Formula); }

  void Build(const std::vector<TStep>& steps) {
    Formula.GetFormulaConstruction().Clear();
    for (const auto& [type, operands] : steps) {
      TzelFormulaConstructionItem& step = AddStep(Formula, type, operands);
      for (int i = 0; i < operands.size(); ++i) {
        const QString operand = operands[i].toString();
        if (operand == "N") Link(step.Operands().GetItem(i), Counter);
        if (operand == "<") step.SetPrevArgPosition(i);
        if (operand.startsWith(u'@')) Link(step.Operands().GetItem(i), *Source, operand.mid(1));
      }
    }
  }
  // Returns the fields of the formula as "F$A=content|F=content".
  QString Chain() {
    return Objects()
        .filter(QRegularExpression("^T:F"))
        .join(u'|')
        .replace(QRegularExpression("\\bT:([^;]+);0,0,0,3,3;\\[I\\]"), "\\1=");
  }

  TzelCounter& Counter = Add<TzelCounter>("N");
  TzelFormula& Formula = Add<TzelFormula>("F");
  TzelDatasource* Source = nullptr;
};

TEST_F(Formulas, BecomeChainsOfFields) {
  Source = &AddRecords({{"a", 1}}, TzelKindOfDBSource::zelkofDBConnector);
  const std::pair<std::vector<TStep>, const char*> cases[] = {
      {{{optAddition, {"N", "1,5", 2}}}, "F=[+:N,1.5,2]"},
      {{{optSubtraction, {"N", 1}}}, "F=[-:N,1]"},
      {{{optDivision, {"N", 2}}}, "F=[/:N,2]"},
      {{{optDivision, {"N", 2, 3}}}, ""},
      {{{optMultiplication, {"N", "1.234,50"}}}, "F=[*:N,1234.5]"},
      {{{optModulo, {"N", 2}}}, "F=[%:N,2]"},
      {{{optRound, {"N", 2}}}, "F$A=[/:N,100][D:10,0][R:m]|F=[*:F$A,100][D:10,0]"},
      {{{optRound, {"N", -2}}}, "F$A=[*:N,100][D:10,0][R:m]|F=[/:F$A,100][D:10,2][R:m]"},
      {{{optHex, {"N"}}}, "F=[HEX:N]"},
      {{{optConcat, {"XY", "N"}}}, "F=XY[N]"},
      {{{optLeft, {"N", 2}}}, "F$A=[*:1,N][D:0,0]|F=[F$A,1,2]"},
      {{{optLeft, {"abc", "N"}}}, "F$A=abc|F=[F$A,1,N]"},
      {{{optRight, {"N", 2}}}, "F$A=[*:1,N][D:0,0]|F$B=[LEN:F$A]|F$C=[-:F$B,2,-1]|F=[F$A,F$C]"},
      {{{optRight, {"abc", "N"}}}, "F$A=abc|F$B=[LEN:F$A]|F$C=[-:F$B,N,-1]|F=[F$A,F$C]"},
      {{{optMid, {"abc", "N", 1, 3, 2}}}, "FA=abc|F=[FA,N,1][FA,3,2]"},
      {{{optLower, {"N"}}}, "F=[LOWER:N]"},
      {{{optUpper, {"a,b"}}, {optConcat, {"<", "N"}}}, "F$A$A=a,b|F$A=[UPPER:F$A$A]|F=[F$A][N]"},
      {{{optTrim, {"N"}}, {optTrimLeft, {"<"}}, {optTrimRight, {"<"}}},
       "F$A=[TRIM:N]|F$B=[LTRIM:F$A]|F=[RTRIM:F$B]"},
      {{{optMask, {"N", "*", 5, 2}}}, "F=[*:1,N][C:*][D:5,2]"},
      {{{optModulo10, {"N"}}, {optModulo36, {"<"}}, {optModulo43, {"<"}}},
       "F$A=[MOD10:N]|F$B=[MOD36:F$A]|F=[MOD43:F$B]"},
      {{{optSplit, {"N", 2}}}, "F=[SPLIT:N,2]"},
      {{{optSplit, {"a", "N"}}, {optLen, {"<"}}}, "F$A=a|F$B=[SPLIT:F$A,N]|F=[LEN:F$B]"},
      {{{optAddition, {"@B", 1}}, {optConcat, {"<", "@A"}}},
       "F$A=[SPLIT:ART,2]|F$B=[+:F$A,1]|F$C=[SPLIT:ART,1]|F=[F$B][F$C]"},
      {{{optIfElse, {"N", 2, "4,5", "low", "high"}}},
       "F$A0=[<:N,4.5]|F$A1=[=:N,4.5]|F$A2=[|:F$A0,F$A1]|F$A3=[=:0,F$A2]|"
       "F$A4=low|F$A5=[LEN:F$A4]|F$A6=[*:F$A2,F$A5][D:0,0]|"
       "F$A7=high|F$A8=[LEN:F$A7]|F$A9=[*:F$A3,F$A8][D:0,0]|F=[F$A4,1,F$A6][F$A7,1,F$A9]"},
      {{{optIfElse, {"N", 0, "x", "y"}}},
       "F$A0=x|F$A1=[==:N,F$A0]|F$A2=[=:0,F$A1]|F$A3=y|F$A4=[LEN:F$A3]|F$A5=[*:F$A1,F$A4][D:0,0]|"
       "F$A6=[N]|F$A7=[LEN:F$A6]|F$A8=[*:F$A2,F$A7][D:0,0]|F=[F$A3,1,F$A5][F$A6,1,F$A8]"},
      {{{optIfElse, {"N", 0, 5, "y"}}},
       "F$A0=[=:N,5]|F$A1=[=:0,F$A0]|F$A2=y|F$A3=[LEN:F$A2]|F$A4=[*:F$A0,F$A3][D:0,0]|"
       "F$A5=[N]|F$A6=[LEN:F$A5]|F$A7=[*:F$A1,F$A6][D:0,0]|F=[F$A2,1,F$A4][F$A5,1,F$A7]"},
      {{{optModulo, {"N", 5}}, {optIfElse, {"<", 0, 0, "y", "n"}}},
       "F$A=[%:N,5]|F$B0=[=:F$A,0]|F$B1=[=:0,F$B0]|F$B2=y|F$B3=[LEN:F$B2]|F$B4=[*:F$B0,F$B3][D:0,0]"
       "|"
       "F$B5=n|F$B6=[LEN:F$B5]|F$B7=[*:F$B1,F$B6][D:0,0]|F=[F$B2,1,F$B4][F$B5,1,F$B7]"},
      {{{optReadTMP, {"", 2, "t"}}}, "F=[RTMP,2]"},
      {{{optReadUSER, {"", 1}}, {optAddition, {"<", 1}}, {optWriteUSER, {"<"}}},
       "F$A=[RUSER]|F=[+:F$A,1][WUSER]"},
      {{{optUpper, {"N"}}, {optWriteTMP, {"<"}}, {optWriteLOG, {"<", "l"}}},
       "F=[UPPER:N][WTMP][WLOG]"},
      {{{optUpper, {"N"}}, {optWriteLOG, {"<", "l"}}}, "F=[UPPER:N][WLOG]"},
      {{{optWriteLOG, {"N", "l"}}}, "F=[N][WLOG]"},
      {{{optConcat, {"a", "b"}}, {optUpper, {"<"}}}, "F=AB"}};
  for (const auto& [steps, chain] : cases) {
    Build(steps);
    EXPECT_EQ(Chain(), chain);
    EXPECT_THAT(Done.Messages, IsEmpty());
  }
}

// Labels show accents on their letters, and no soft hyphens.
TEST_F(Formulas, SendTheirTextsAsShownUnlessABarcodeFollows) {
  const QString stored = "Gro\u0308\u00dfe ar\u00adticle ";
  Build({{optConcat, {stored, "N"}}});
  EXPECT_EQ(Chain(), "F=Gr\u00f6\u00dfe article [N]");
  Build({{optConcat, {stored, "N"}}, {optLeft, {"<", 3}}});
  EXPECT_EQ(Chain(), "F$A=[*:1,N][D:0,0]|F$B=" + stored + "[F$A]|F=[F$B,1,3]");
  Build({{optConcat, {stored, "N"}}});
  Link(Add<TzelBC_QR>("B"), *Label.ShapeByName("T"));
  EXPECT_EQ(Chain(), "F=" + stored + "[N]");
}

TEST_F(Formulas, CalculateWithDecimalCommasThatLabelsShow) {
  TzelText& price = AddText("PRICE", "3,49");
  Build({{optMultiplication, {"N", ""}}});
  Link(Formula.GetFormulaConstruction().GetItem(0).Operands().GetItem(1), price);
  EXPECT_EQ(Chain(), "F=[*:N,3.49]");

  const std::vector<TStep> choice = {{optIfElse, {"N", 3, 10, "1,50", "2,00"}}, {optTrim, {"<"}}};
  Build(choice);
  EXPECT_THAT(Chain().toStdString(), HasSubstr("F$A2=1,50|"));
  Build({choice[0], choice[1], {optMultiplication, {"<", "N"}}});
  EXPECT_THAT(Chain().toStdString(), AllOf(HasSubstr("F$A2=1.5|"), HasSubstr("F$A5=2|")));

  // When another formula uses the result, it gets the plain number, while the label still shows the
  // formatted price.
  Build(choice);
  auto& total = Add<TzelFormula>("SUM");
  Showing(total, "S");
  LinkOf(AddStep(total, optMultiplication, {"", 2}), 0).SetVariable(&Formula);
  const std::string lines = Objects().join(u'|').toStdString();
  EXPECT_THAT(lines, AllOf(HasSubstr("T:F$A2;0,0,0,3,3;[I]1,50|"),
                           HasSubstr("T:SUM$A$A2;0,0,0,3,3;[I]1.5|"),
                           HasSubstr("T:SUM;0,0,0,3,3;[I][*:SUM$A,2]|")));
  dynamic_cast<TzelText&>(*Label.ShapeByName("T")).GetMask().SetDigitsAfterComma(2);
  EXPECT_THAT(Objects().join(u'|').toStdString(),
              AllOf(HasSubstr("T:T$A$A2;0,0,0,3,3;[I]1.5|"), HasSubstr("[*:1,T$A][C:0][D:0,2]")));
}

TEST_F(Formulas, FindTheCounterThatHasReachedTheAmountOfAText) {
  TzelText& amount = AddText("AMOUNT", "12");
  Build({{optIfElse, {"N", 0, "", "last", ""}}});
  Link(Formula.GetFormulaConstruction().GetItem(0).Operands().GetItem(2), amount);
  EXPECT_THAT(Chain().toStdString(), HasSubstr("F$A0=[=:N,AMOUNT]|"));
  amount.SetText("A12");
  EXPECT_THAT(Chain().toStdString(), HasSubstr("F$A0=[==:N,AMOUNT]|"));
}

TEST_F(Formulas, OverPricesReadAlikeOnTheLabelsOfAllRecords) {
  const TUserLocale german("de_DE");
  Source = &AddRecords({{"19,99"}, {"3,49"}});
  TzelText& price = AddText("PRICE", "x");
  Link(price, *Source, "A");
  Build({{optMultiplication, {"", 3}}});
  Link(Formula.GetFormulaConstruction().GetItem(0).Operands().GetItem(0), price);
  EXPECT_THAT(Updates(), ElementsAre("R PRICE;3,49|R F;10,47|A 1"));
  EXPECT_EQ(Chain(), "F=59,97");

  // The price of a stored label is filled in later, so the printer calculates the total.
  const TStandaloneServices services;
  Qty.PrintDatabase = false;
  Qty.OutputMode = TzelOutputMode::StoreInPrinter;
  EXPECT_EQ(Chain(), "F=[*:PRICE,3]");
}

// The printer would write "0.5", so the computer calculates values with a decimal comma.
TEST_F(Formulas, CountForThePrinterWhereLabelsShowDecimalCommas) {
  const TUserLocale german("de_DE");
  Qty.Quantity = 2;
  const std::pair<std::vector<TStep>, QStringList> cases[] = {
      {{{optDivision, {"N", 2}}, {optConcat, {"<", " m"}}}, {"0,5 m", "R F;1 m|A 1"}},
      {{{optMultiplication, {"N", "1,5"}}}, {"1,5", "R F;3|A 1"}},
      {{{optMultiplication, {"N", 2}}}, {"[*:N,2]"}},
      {{{optModulo10, {"N"}}}, {"[MOD10:N]"}}};
  for (const auto& [steps, contents] : cases) {
    Build(steps);
    Counter.SetCurrentValue(1);
    EXPECT_EQ(Updates(), contents.mid(1));
    EXPECT_THAT(LinesOf(0), Contains(Hidden("F", contents.first())));
  }
  Qty.AskQuantity = true;
  Build({{optDivision, {"N", 2}}});
  EXPECT_EQ(Chain(), "F=[/:N,2]");
}

TEST_F(Formulas, TakeBracketsAroundAValueLiterally) {
  Build({{optConcat, {"[", "N", "]"}}});
  EXPECT_EQ(Chain(), "F=[U:$5B][N]]");
  TzelText& text = dynamic_cast<TzelText&>(*Label.ShapeByName("T"));
  text.SetPrefix("[");
  text.SetSuffix("]");
  EXPECT_EQ(Objects().last(), "T:Ta;10,20,0,3,4;[U:$5B][T]]");
}

TEST_F(Formulas, WithThePrintersClockDoNotStopItAtTheNextRecord) {
  Source = &AddRecords({{"a"}, {"b"}});
  auto& time = Add<TzelDateTime>("DT");
  time.SetDefaultFormat("H024");
  Build({{optConcat, {"@A", ""}}});
  Link(Formula.GetFormulaConstruction().GetItem(0).Operands().GetItem(1), time);
  EXPECT_THAT(Updates(), ElementsAre("R F;b[DT]|A 1"));
}

TEST_F(Formulas, StopAtAConstantThatTheyCannotCalculateWith) {
  const QLocale locale;
  QLocale::setDefault(QLocale("en_US"));
  Build({{optMultiplication, {"N", "1,299"}}});
  EXPECT_THROW(Translate(), EzelException);
  // The divisor is 0 or empty, first as a constant and then in a field that the printer knows.
  TzelText& field = AddText("D", "");
  for (const char* divisor : {"0", ""}) {
    field.SetText(divisor);
    Build({{optDivision, {"N", divisor}}});
    EXPECT_THROW(Translate(), EzelException);
    Link(Formula.GetFormulaConstruction().GetItem(0).Operands().GetItem(1), field);
    EXPECT_THROW(Translate(), EzelException);
  }
  QLocale::setDefault(locale);
}

TEST_F(Formulas, GoOnWithoutAPriceThatTheyLeaveOut) {
  Source = &AddRecords({{"4"}, {"0"}, {""}});
  Build({{optDivision, {10, "@A"}}, {optIfElse, {"@A", 3, 0, "<", "none"}}});
  EXPECT_THAT(Updates(), ElementsAre("R F;none|A 1", "A 1"));
  EXPECT_EQ(Chain(), "F=2.5");
}

TEST_F(Formulas, DeclareThePrintersFilesBehindTheJobStart) {
  Build({{optReadTMP, {"", 1, "my file"}}, {optWriteLOG, {"<", "my log"}}});
  const QStringList lines = Lines();
  EXPECT_THAT(lines.mid(lines.indexOf("J"), 3), ElementsAre("J", "E LOG;mylog", "E TMP;myfile"));
}

TEST_F(Formulas, WarnOfWhatThePrinterCannotDo) {
  UseBoard(4);
  Build({{optLen, {"N"}}, {optMid, {"<", 1, -1}}});
  Translate();
  EXPECT_THAT(
      Done.Messages,
      ElementsAre(
          "Operation 'Len' not supported for this CPU for object 'F'",
          "Parameter value '-1' in formula 'Mid' not supported for this CPU for object 'F'"));
  Build({{optConcat, {"a", "N"}}});
  Counter.SetVisible(false);
  EXPECT_EQ(Chain(), "F=a" + Counter.GetText());
  EXPECT_THAT(
      Done.Messages,
      ElementsAre(
          "The formula argument 'N' is not visible. Therefor it will be treated as static text"));
  Qty.ExpertMode = true;
  Translate();
  EXPECT_THAT(Done.Messages, IsEmpty());
}

TEST_F(Formulas, AreCalculatedHereWhenThePrinterDoesNotKnowAnOperation) {
  Qty.Quantity = 2;
  Counter.SetCurrentValue(7);
  Build({{optIfEqual, {"N", 7, "seven", "more"}}, {optUpper, {"<"}}});
  EXPECT_THAT(Updates(), ElementsAre("R F;MORE|A 1"));
  EXPECT_EQ(Done.Messages.value(0), "Operation '' not supported for this CPU for object 'F'");
}

// The screen shows the counter without leading zeros, so its first digits are others there.
TEST_F(Formulas, GetPartsOfTheNumberThatTheLabelShows) {
  TzelText& text = Showing(Counter, "Number");
  auto& inner = Add<TzelFormula>("E");
  Link(AddStep(inner, optConcat, {"No", ""}).Operands().GetItem(1), text);
  const auto cut = [&](TZWDeShapeBase& source) {
    Build({{optMid, {"", 1, 4}}});
    Link(Formula.GetFormulaConstruction().GetItem(0).Operands().GetItem(0), source);
    return Objects().filter(QRegularExpression("^T:[EF]")).join(u'|').remove(";0,0,0,3,3;[I]");
  };
  EXPECT_EQ(cut(text), "T:F$A[*:1,N][D:0,0]|T:F[F$A,1,4]");
  EXPECT_EQ(cut(inner), "T:ENo[Number]|T:E$0$A[*:1,N][D:0,0]|T:E$0No[E$0$A]|T:F[E$0,1,4]");

  auto& code = Add<TzelBC_Code128>("Code");
  Link(code, Counter);
  EXPECT_EQ(cut(code), "T:F$A[*:1,N][D:0,0]|T:F[F$A,1,4]");
  // The computer writes this number, because the text that it follows is a picture.
  TzelText& picture = Showing(Counter, "Picture");
  picture.SetMaxWidth(30);
  Link(code, picture);
  EXPECT_EQ(cut(code), "T:FA0|T:F[FA,1,4]");
  code.Destroy();

  Counter.SetMaxValue(99);
  Counter.SetCurrentValue(10);
  EXPECT_EQ(cut(text), "T:F[Number,1,4]");
  EXPECT_EQ(cut(inner), "T:ENo[Number]|T:F[E,1,4]");
}

// Asking each formula once for each way to it would take years.
TEST_F(Formulas, ThatUseOneAnotherTwiceAreAskedOnce) {
  constexpr int kCount = 60;
  TzelFormula* previous = nullptr;
  for (int i = 0; i < kCount; ++i) {
    auto& formula = Add<TzelFormula>("X" + QString::number(i));
    auto& step = AddStep(formula, optConcat, {"", ""});
    for (const int operand : {0, 1})
      if (previous) Link(step.Operands().GetItem(operand), *previous);
    previous = &formula;
  }
  Showing(*previous, "Last");
  EXPECT_EQ(Objects().filter("T:X").size(), kCount);
}

TEST_F(Formulas, FollowRecordsWithoutFreezingTheirCounter) {
  Source = &AddRecords({{"a"}, {"b"}, {"b"}});
  Build({{optUpper, {"@A"}}});
  EXPECT_THAT(Updates(), ElementsAre("R F;B|A 1", "A 1"));
  Build({{optConcat, {"@A", "N"}}, {optUpper, {"<"}}});
  EXPECT_THAT(Updates(), ElementsAre("R F$A;b[N]|A 1", "A 1"));
}

TEST_F(Formulas, GetTheFieldsThatOnlyALaterRecordNeeds) {
  Source = &AddRecords({{"12"}, {""}});
  Build({{optIfElse, {"N", 0, "@A", "last", ""}}});
  EXPECT_THAT(Updates().value(0).toStdString(),
              HasSubstr("|T:F$A8;0,0,0,3,3;[I][*:F$A2,F$A7][D:0,0]|R F;"));
}

TEST_F(Formulas, ThatCountAreNotFrozenByAReplaceTemplate) {
  const TStandaloneServices services;
  Qty.OutputMode = TzelOutputMode::File;
  Qty.GenerateReplaceTemplate = true;
  Build({{optConcat, {"a", "N"}}});
  EXPECT_THAT(Updates(), ElementsAre("A 1"));
  Build({{optConcat, {"a", "b"}}});
  EXPECT_THAT(Updates(), ElementsAre("R F;ab|A 1"));
}

}  // namespace
}  // namespace orv::testing
