#include "export/tests/export_fixture.h"
#include "model/document/prompts/prompt.h"
#include "model/document/variables/variable.h"
#include "model/document/variables/variable_registry.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"

namespace orv::testing {
namespace {

class Fields : public ExportTest {
 protected:
  TzelPrompt& AddSelection() {
    auto& prompt = Add<TzelPrompt>("P");
    prompt.ChoiceList().SetStrings({"blue", "red"});
    prompt.SetDefaultText("red");
    prompt.SetRepeatIfRecordNotFound(false);
    return prompt;
  }
  TzelDatasource& AddQuery() {
    TzelDatasource& source = AddRecords({{"a", 1}}, TzelKindOfDBSource::zelkofDBConnector);
    source.DBConnection().DBCIPAddress = "db";
    return source;
  }
};

TEST_F(Fields, Counters) {
  auto& counter = Add<TzelCounter>("CNT");
  EXPECT_THAT(Objects(), IsEmpty());
  Showing(counter);
  counter.SetMaxValue(9999);
  counter.SetCurrentValue(15);
  EXPECT_THAT(Objects(), ElementsAre("T:CNT;0,0,0,3,3;[SER:0015][WINF][I]", Shown("[CNT]")));
  Qty.Copies = 3;
  counter.SetKindOfCounter(TzelNumberBase::zelnbHexa);
  UseBoard(3);
  EXPECT_EQ(Objects()[0], "T:CNT;0,0,0,3,3;[SER:000F,1,3][C:0,16][I]");
  EXPECT_EQ(Export.GetWinfObject(0), nullptr);
  counter.SetStandaloneSave(true);
  counter.SetIncrement(10);
  counter.SetFreq(2);
  EXPECT_THAT(Objects(),
              ElementsAre("E TMP;CNT", "T:XCNT;0,0,0,3,3;[RTMP:6][I]",
                          "T:SCNT;0,0,0,3,3;[+:XCNT,A][C:0,16][WTMP][I]", Shown("[SCNT]")));
}

TEST_F(Fields, Prompts) {
  auto& prompt = Add<TzelPrompt>("LOT");
  Showing(prompt);
  prompt.SetPrompt("Lot number");
  prompt.SetDefaultText("A1");
  prompt.SetDeletePrevious(true);
  prompt.SetAmountRepeat(true);
  EXPECT_EQ(Objects()[0], Hidden("LOT", "[?:Lot number,A1,,D,R,J]"));
  prompt.SetEnterCount(1);
  prompt.SetInputLength(6);
  prompt.SetMaskAllowedChars(TzelPromptMaskAllowedChars{2});
  prompt.SetPromptCase(TzelPromptCase::zelPromptCaseUpper);
  prompt.SetSpaceCharacterAllowed(false);
  EXPECT_EQ(Objects()[0], Hidden("LOT", "[?:Lot number,A1,1,D,L6,M!444444,R,J]"));
  prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
  EXPECT_THAT(Objects(), ElementsAre(Shown("A1")));
}

TEST_F(Fields, PromptsHoldNothingThatWouldEndTheirFunction) {
  auto& prompt = Add<TzelPrompt>("W");
  Showing(prompt);
  prompt.SetPrompt("Weight, net [kg]");
  prompt.SetRepeatIfRecordNotFound(false);
  for (const auto& [text, sent] :
       {std::pair("1.234,50", "1234.50"), {"2,5", "2.5"}, {"a, b", "a; b"}}) {
    prompt.SetDefaultText(text);
    EXPECT_EQ(Objects()[0], Hidden("W", "[?:Weight; net (kg)," + QString(sent) + ",]"));
  }
}

TEST_F(Fields, SelectionsNeedANewerBoard) {
  Showing(AddSelection());
  EXPECT_THAT(Objects(), ElementsAre(Hidden("SP", "blue[U:GS]red"), Hidden("P", "[SELECT:P,SP,2,]"),
                                     Shown("[SPLIT:SP,P]")));
  UseBoard(7);
  EXPECT_THAT(Objects(), ElementsAre(Hidden("P", "[?:P,red,]"), Shown("[P]")));
}

TEST_F(Fields, LeaveTheNamesOfObjectsToThem) {
  auto& counter = Add<TzelCounter>("N");
  counter.SetStandaloneSave(true);
  Showing(counter, "C");
  Showing(AddSelection(), "D");
  AddText("L", "a\nb\nc");
  const QStringList told = Objects();
  for (const char* const name : {"SN", "XN", "SP", "La"}) AddText(name, "own");
  const QStringList lines = Objects();
  for (QString line : told) {
    line.replace(QRegularExpression("\\b(SN|XN|SP|La)\\b"), "\\1$");
    EXPECT_THAT(lines, Contains(line));
  }
}

TEST_F(Fields, AreNotTakenForThePrintersFunctions) {
  Showing(Add<TzelCounter>("I"), "Shown");
  AddText("DAY", "x").SetPrefix("(");
  // No other object refers to this text, so it has no field of its own. It keeps its name, by which
  // a stored label is filled in.
  AddText("DATE", "own");
  const QStringList lines = Objects();
  EXPECT_THAT(lines, Contains(Shown("[I$]", "Shown")));
  EXPECT_THAT(lines.filter(QRegularExpression("^T:I\\$;")), ::testing::SizeIs(1));
  EXPECT_THAT(lines, Contains(Shown("([DAY$]", "DAY$a")));
  EXPECT_THAT(lines, Contains(Shown("own", "DATE")));
}

TEST_F(Fields, Variables) {
  struct TItem : TzelVariableItem {
    using TzelVariableItem::TzelVariableItem;
    QString GetResult() const override { return "a\\r[SQL"; }
  };
  static constexpr TzelVariableItemClass kKind{"TItem", MakeVariableItem<TItem>};
  TzelRegisterVariables::Register(
      {.Name = "V", .VariableItemClass = &kKind, .WidgetVariableClass = &TzelVariable::kClass});
  TzelCustomVariable& variable = *Label.AddVariable(&kKind);
  Showing(variable);
  EXPECT_EQ(Objects()[0], "T:" + variable.GetQuillanName() + ";0,0,0,3,3;a[U:$0D][U:$5B]SQL[I]");
}

class Dates : public Fields {
 protected:
  Dates() {
    Showing(Date);
    Date.SetDefaultFormat("dd.yyyy H024");
    Date.DayOffset().SetEnabled(true);
  }
  TzelDateTime& Date = Add<TzelDateTime>("DT");
};

TEST_F(Dates, TakeTheirOffsetsToThePrintersClock) {
  EXPECT_EQ(Objects()[0], Hidden("DT", "[DAY02].[YYYY] [H024]"));
  Date.DayOffset().SetOffset(3);
  Date.WeekOffset().SetEnabled(true);
  Date.WeekOffset().SetOffset(2);
  Date.MinuteOffset().SetEnabled(true);
  Link(Date.MinuteOffset(), Add<TzelPrompt>("P"));
  EXPECT_THAT(Objects(), Contains(Hidden("DT", "[DAY02:17,0,0].[YYYY:17,0,0] [H024:0,P,0]")));
  Date.SetDefaultFormat("dd");
  Date.DayOffset().SetEnabled(false);
  EXPECT_THAT(Objects(), Contains(Hidden("DT", "[DAY02:14,0,0]")));
  Link(Date.WeekOffset(), Add<TzelPrompt>("W"));
  EXPECT_THAT(Objects(), ::testing::IsSupersetOf(
                             {Hidden("DT$A", "[*:7,W][D:0,0]"), Hidden("DT", "[DAY02:DT$A,0,0]")}));
  Date.DayOffset().SetEnabled(true);
  EXPECT_THAT(Objects(), ::testing::IsSupersetOf({Hidden("DT$B", "[+:DT$A,3][D:0,0]"),
                                                  Hidden("DT", "[DAY02:DT$B,0,0]")}));
  Date.SetUseHostDateTime(true);
  const QStringList lines = Objects();
  EXPECT_THAT(lines, Contains(Hidden("DT", Date.GetText())));
}

TEST_F(Dates, TakeTheChosenTextAsTheirOffsetAndNotItsNumber) {
  Date.SetDefaultFormat("dd");
  Link(Date.DayOffset(), AddSelection());
  EXPECT_THAT(Objects(), ::testing::IsSupersetOf(
                             {Hidden("DT$A", "[SPLIT:SP,P]"), Hidden("DT", "[DAY02:DT$A,0,0]")}));
}

// The printer's clock adds hours without changing the day, and adds weeks before months.
TEST_F(Dates, ComeFromTheComputerWhereThePrinterWouldPrintAnotherDay) {
  Date.HourOffset().SetEnabled(true);
  Date.HourOffset().SetOffset(36);
  Date.SetDefaultFormat("H024");
  EXPECT_EQ(Objects()[0], Hidden("DT", "[H024:36,0,0]"));
  Date.SetDefaultFormat("dd.mm.yyyy");
  const QStringList lines = Objects();
  EXPECT_EQ(lines[0], Hidden("DT", Date.GetText()));
  EXPECT_THAT(Done.Messages, IsEmpty());

  Date.HourOffset().SetEnabled(false);
  Date.WeekOffset().SetEnabled(true);
  Date.WeekOffset().SetOffset(1);
  EXPECT_EQ(Objects()[0], Hidden("DT", "[DAY02:7,0,0].[MONTH02:7,0,0].[YYYY:7,0,0]"));
  Date.MonthOffset().SetEnabled(true);
  Date.MonthOffset().SetOffset(1);
  EXPECT_EQ(Objects()[0], Hidden("DT", Date.GetText()));

  // A stored label may be printed on another day, so the printer must calculate the date.
  const TStandaloneServices services;
  Qty.OutputMode = TzelOutputMode::StoreInPrinter;
  EXPECT_THAT(Objects(), Contains(Hidden("DT", "[DAY02:7,1,0].[MONTH02:7,1,0].[YYYY:7,1,0]")));
  EXPECT_EQ(Done.Messages.size(), 1);
}

TEST_F(Dates, FollowTheShelfLifeOfEachRecord) {
  Date.SetDefaultFormat("dd");
  Link(Date.DayOffset(), AddRecords({{3}, {30}, {30}}), "A");
  EXPECT_THAT(Updates(), ElementsAre("R DT;[DAY02:30,0,0]|A 1", "A 1"));
}

TEST_F(Dates, TakeOffsetsFromThePrintersQuery) {
  TzelDatasource& source = AddQuery();
  Date.YearOffset().SetEnabled(true);
  Link(Date.DayOffset(), source, "A");
  Link(Date.YearOffset(), source, "B");
  EXPECT_THAT(
      Objects(),
      ElementsAre("E SQL;db:1001", Hidden("ART", "[SQL:SELECT * FROM items]"),
                  Hidden("DT$B", "[SPLIT:ART,2]"), Hidden("DT$A", "[SPLIT:ART,1]"),
                  Hidden("DT", "[DAY02:DT$A,0,DT$B].[YYYY:DT$A,0,DT$B] [H024]"), Shown("[DT]")));
}

TEST_F(Fields, QueriesStandBetweenTheirParametersAndTheirColumns) {
  TzelDatasource& source = AddQuery();
  Showing(source, "B").GetMask().SetDigits(3);
  AddSelection();
  source.SetSQLText(" SELECT * FROM [items]\r\nWHERE 1 OR A = :P OR B = :P2\n");
  source.DBParameters().Clear();
  source.DBParameters().Add().Name = "P";
  TzelDBParameter& second = source.DBParameters().Add();
  second.Name = "P2";
  second.ParamType = TzelDBParameterType::zeldbpNumeric;
  source.DBParameters().CheckForDependencies();
  EXPECT_THAT(Objects(),
              ElementsAre("E SQL;db:1001", Hidden("_O_Bracket", "["), Hidden("_C_Bracket", "]"),
                          Hidden("SP", "blue[U:GS]red"), Hidden("P", "[SELECT:P,SP,2,]"),
                          Hidden("ART$A", "[SPLIT:SP,P]"),
                          Hidden("ART",
                                 "[SQL:SELECT * FROM {_O_Bracket}items{_C_Bracket} WHERE 1 OR A = "
                                 "'{ART$A}' OR B = {P2}]"),
                          Hidden("T$A", "[SPLIT:ART,2]"), Shown("[*:1,T$A][C:0][D:3,0]")));
}

TEST_F(Fields, QueriesFindTheirParametersByTheNamesThatPrintersKnow) {
  TzelDatasource& source = AddQuery();
  Showing(source, "A");
  source.SetSQLText("SELECT * FROM items WHERE A = :Lot AND B = :Shift");
  source.DBParameters().Clear();
  for (const char* const name : {"Lot", "Shift"}) source.DBParameters().Add().Name = name;
  Add<TzelPrompt>("Lot").SetQuillanName("L1");
  auto& asked = Add<TzelPrompt>("Shift");
  asked.SetPromptUse(TzelPromptUse::zelpuFormular);
  asked.SetDefaultText("3'a");
  source.DBParameters().CheckForDependencies();
  EXPECT_THAT(Objects(),
              ::testing::IsSupersetOf(
                  {Hidden("ART$A", "3''a"),
                   Hidden("ART", "[SQL:SELECT * FROM items WHERE A = '{L1}' AND B = '{ART$A}']")}));
}

TEST_F(Fields, AQueryThatFollowsItsOwnColumnIsStillWritten) {
  TzelDatasource& source = AddQuery();
  Link(source.DBParameters().Add(), Showing(source, "A"));
  EXPECT_THAT(Objects(), Contains(Hidden("ART", "[SQL:SELECT * FROM items]")));
}

}  // namespace
}  // namespace orv::testing
