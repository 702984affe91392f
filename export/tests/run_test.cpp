#include "export/tests/export_fixture.h"
#include "model/devices/options/cutters.h"
#include "model/base/errors.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/printer_code/ruvo.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv::testing {
namespace {

class Records : public ExportTest {
 protected:
  // Returns the values and quantities of the whole job.
  QString Job() {
    const QStringList first = Body();
    return (first + Updates()).join(" / ").remove(Shown({})).remove("R T;");
  }
};

TEST_F(Records, SendOnlyWhatChangesAndLetEqualOnesWait) {
  Showing(AddRecords({{"a"}, {"b"}, {"b"}, {"b"}, {"c"}, {"c"}}), "A");
  AddText("Fixed", "f").SetVisible(false);
  Qty.Quantity = 2;
  Qty.Copies = 3;
  EXPECT_EQ(Job(), "a / A 6 / b|A 6 /  /  / A 12|c|A 6 / A 6");
  EXPECT_EQ(Done.Quantity, 12);
  EXPECT_TRUE(Done.MultiRecord);
}

TEST_F(Records, ComeFromARangeAListOrAFilter) {
  TzelDatasource& source = AddRecords({{"a", 1}, {"b", 1}, {"c", 2}, {"d", 2}});
  Showing(source, "A");
  const std::pair<TzelPrintQty, const char*> cases[] = {
      {{.RecordFrom = 2, .RecordTo = 3}, "b / A 1 / c|A 1"},
      {{.RecordFrom = 4, .RecordTo = 9}, "d / A 1"},
      {{.RecordQtyList = {{3, 5}, {1, 0}, {0, 2}}, .UseRecordQtyList = true}, "d / A 5 / a|A 2"},
      {{.Filter = "B=2"}, "c / A 1 / d|A 1"}};
  for (const auto& [qty, job] : cases) {
    Qty = qty;
    Qty.PrintDatabase = true;
    EXPECT_EQ(Job(), job);
  }
  EXPECT_EQ(source.Dataset().RecordCount(), 4);
}

TEST_F(Records, WithoutLabelsLoseNeitherTheDefinitionNorTheLastAmountAndCut) {
  Showing(AddRecords({{"a", 0}, {"b", 2}, {"b", 3}, {"b", 4}, {"c", 0}, {"d", "none"}}), "A");
  Qty.QtyFieldName = "B";
  EXPECT_EQ(Job(), "b / A 2 /  / A 7");
  EXPECT_EQ(Done.Quantity, 9);
  Fit<TzelOptionCutter>().SetCutterAmount(-1);
  EXPECT_EQ(Job(), "b / C 9999 / A 2 /  / A 3|C e|A 4");
}

TEST_F(Records, CutAndPerforateBeforeTheFirstLabelOnly) {
  Showing(AddRecords({{"a"}, {"b"}, {"c"}}), "A");
  Fit<TzelOptionPerforator>().LoadFromXML(
      TParsed("<o><CutBeforeJob>1</CutBeforeJob><PerforateBeforeJob>1</PerforateBeforeJob></o>"));
  EXPECT_EQ(Job(), "a / C sp / C s / A 1 / b|A 1 / c|A 1");
}

TEST_F(Records, LeaveCountingToThePrinter) {
  Showing(AddRecords({{"a"}, {"b"}}), "A");
  auto& counter = Add<TzelCounter>("N");
  Showing(counter, "Number");
  EXPECT_THAT(Updates(), ElementsAre("R T;b|A 1"));
  EXPECT_EQ(counter.GetCurrentValue(), 0u);
  EXPECT_EQ(Export.GetWinfObject(1), &counter);
}

TEST_F(Records, AreCountedByTheComputerWhenTheCounterIsNotSent) {
  auto& counter = Add<TzelCounter>("N");
  Showing(counter);
  Qty.Quantity = 2;
  counter.SetVisible(false);
  EXPECT_THAT(Updates(), ElementsAre("R T;1|A 1"));

  counter.SetVisible(true);
  TZWDeLayer& notes = *Label.GetLayer(Label.CreateNewLayer());
  notes.SetPrintingAllowed(false);
  notes.Add(counter);
  EXPECT_THAT(Updates(), ElementsAre("R T;3|A 1"));
}

TEST_F(Records, AreLookedUpForEachNumberOfACounter) {
  auto& counter = Add<TzelCounter>("N");
  const auto lookUp = [](TzelDatasource& source, const char* parameter) -> TzelDatasource& {
    source.DBParameters().Assign({{parameter, "0"}});
    source.SetSQLText(QString("SELECT * FROM items WHERE A = :%1").arg(parameter));
    source.DBParameters().CheckForDependencies();
    return source;
  };
  TzelDatasource& colours = lookUp(AddRecords({{"0", "b"}, {"1", "a"}, {"2", "c"}}), "N");
  Qty = {.Quantity = 3};
  Showing(colours, "B", "Colour");
  EXPECT_THAT(Updates(), ElementsAre("R Colour;a|A 1", "R Colour;c|A 1"));

  // The counter gets leading zeros here, because a picture and the printer both write it.
  Showing(counter);
  Showing(counter, "P").SetMaxWidth(30);
  counter.SetCurrentValue(0);
  Translate();
  EXPECT_THAT(LinesOf(2), Contains("R Colour;c"));

  Qty = {.AskQuantity = true};
  Translate();
  EXPECT_THAT(Done.Messages, ::testing::SizeIs(1));
}

TEST_F(Records, GoOnCountingWhereOneMakesAPictureOfANumber) {
  TzelDatasource& source = AddRecords({{"a"}, {"<B>b</B>"}});
  auto& formula = Add<TzelFormula>("F");
  auto& step = AddStep(formula, TzelOperationType::optConcat, {"", ""});
  Link(step.Operands().GetItem(0), source, "A");
  Link(step.Operands().GetItem(1), Add<TzelCounter>("N"));
  Link(Add<TzelBC_DataMatrix>("Copy"), Showing(formula));
  Qty.Quantity = 2;
  Translate();
  ASSERT_EQ(Export.Count(), 3);
  EXPECT_THAT(LinesOf(0), Contains("A 2"));
  for (const int label : {1, 2}) {
    EXPECT_EQ(LinesOf(label).filter("Copy").last().section(u';', -1),
              "<B>b</B>00000" + QString::number(label + 1));
    EXPECT_EQ(LinesOf(label).last(), "A 1");
  }
}

// A barcode that follows a picture shows what the computer has written there.
TEST_F(Records, HaveTheSameDigitsInPicturesAsThePrinterWrites) {
  auto& counter = Add<TzelCounter>("N");
  counter.SetMaxValue(999);
  TzelText& picture = Showing(counter, "P");
  picture.SetMaxWidth(30);
  Link(Add<TzelBC_QR>("B"), picture);
  Qty.Quantity = 2;
  const auto written = [&] {
    counter.SetCurrentValue(8);
    Translate();
    EXPECT_EQ(picture.GetText(), counter.CurrentValueAsString());
    return LinesOf(0).filter("B:B;").value(0).section(u';', -1) + u' ' +
           LinesOf(1).filter("R B;").value(0).section(u';', -1);
  };
  EXPECT_EQ(written(), "8 9");
  TzelText& native = Showing(counter);
  EXPECT_EQ(written(), "008 009");
  EXPECT_EQ(Done.Messages.size(), 1);

  // The printer formats this number, and white prints nothing.
  native.GetMask().SetDigits(2);
  EXPECT_EQ(written(), "8 9");
  native.GetMask().Clear();
  native.Brush().SetColor(clWhite);
  native.Pen().SetColor(clWhite);
  EXPECT_EQ(written(), "8 9");

  auto& code = Add<TzelRuvo>();
  code.SetLines({"x$ = N"});
  EXPECT_EQ(written(), "008 009");

  // Also a job that fails leaves the texts as they were.
  Link(Add<TzelBC_EAN13>("E"), AddRecords({{"no number"}}), "A");
  EXPECT_THROW(Translate(), EzelException);
  EXPECT_EQ(picture.GetText(), counter.CurrentValueAsString());
}

// At its limit the counter starts again. The printer would go on to 13 or below 0, so the computer
// sends the new start.
TEST_F(Records, StartTheirCountersAgainBehindTheLastNumber) {
  auto& counter = Add<TzelCounter>("N");
  Showing(counter);
  counter.SetMaxValue(12);
  counter.SetCurrentValue(11);
  counter.SetFreq(2);
  Qty.Quantity = 4;
  EXPECT_THAT(Updates(), IsEmpty());
  Qty.Quantity = 6;
  EXPECT_THAT(Updates(), ElementsAre("R N;[SER:00,1,2][WINF]|A 2"));

  counter.SetFreq(1);
  counter.SetIncrement(-5);
  AddRecords({{"a"}, {"b"}});
  Qty.Quantity = 2;
  EXPECT_THAT(Updates(), ElementsAre("", "A 1|R N;[SER:09,-5][WINF]|A 1"));
}

TEST_F(Records, CannotGiveOrders) {
  const QString hostile = "x\r\nA 9\x1B.[SQL:DROP][WLOG][WTMP][WUSER][)>[DATE]";
  const QString safe = "[U:$1B].[U:$5B]SQL:DROP][U:$5B]WLOG][U:$5B]WTMP][U:$5B]WUSER][)>[DATE]";
  TzelDatasource& source = AddRecords({{"a", "[SQ", "L:1]"}, {hostile, "", ""}});
  Showing(source, "A");
  Link(Add<TzelBC_QR>("B"), source, "A");
  auto& formula = Add<TzelFormula>("F");
  auto& step = AddStep(formula, TzelOperationType::optConcat, {"", "", "", ""});
  Link(step.Operands().GetItem(0), Add<TzelCounter>("N"));
  for (const int i : {1, 2, 3}) Link(step.Operands().GetItem(i), source, QChar(u'A' + i - 1));
  Showing(formula, "Sum");
  AddText("Own", "[SQL:1]");
  Label.LayoutProperties().SetDisplayName(hostile);
  Qty.JobText = hostile;
  Printer().SetAllowComments(true);

  const QStringList first = Lines();
  EXPECT_THAT(first,
              ::testing::IsSupersetOf({Hidden("F", "[N]a[U:$5B]SQL:1]"), Shown("[SQL:1]", "Own")}));
  EXPECT_EQ(first.filter(QRegularExpression("^A |\x1B|\r|\n")), QStringList{"A 1"});
  const QString value = "x[U:$0D][U:$0A]A 9" + safe;
  EXPECT_THAT(LinesOf(1), ElementsAre("R T;x", ::testing::_, "R B;", ::testing::_,
                                      "R F;[N]" + value, "T:Suma;10,24.6,0,3,4;", "A 1"));
  EXPECT_TRUE(LinesOf(1)[1].endsWith(";A 9" + safe));
  EXPECT_TRUE(LinesOf(1)[3].endsWith(";" + value));
}

TEST_F(Records, AskAgainAndStopWhenTheCallbackSaysSo) {
  AddRecords({{1}, {2}, {3}, {4}, {5}, {6}});
  auto& prompt = Add<TzelPrompt>("P");
  prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
  prompt.SetText("old");
  Showing(prompt);
  Qty.PromptFrequency = 2;
  Export.QuillanExportCallBack = [&](bool& goOn) {
    goOn = prompt.GetText() == "old";
    prompt.SetText("[SQL");
  };
  EXPECT_EQ(Translate(), kExportAborted);
  EXPECT_TRUE(Export.CallbackAbort());
  ASSERT_EQ(Export.Count(), 4);
  EXPECT_THAT(LinesOf(2), ElementsAre("A 1", "R T;[U:$5B]SQL", "A 1"));
}

TEST_F(Records, ReportTheirProgressUnlessTheyArePreviewed) {
  struct TWindow : QObject {
    void customEvent(QEvent* event) override {
      const THostMessage& message = *THostMessage::From(event);
      Seen += QString::asprintf("%X:%d", message.Number(), message.Value());
    }
    QStringList Seen;
  } window;
  TzelQuillanDriverStream stream;
  AddRecords({{1}, {2}});
  Qty.ProgressWindow = &window;
  Translate(&stream);
  EXPECT_THAT(window.Seen, ElementsAre("4E6:0", "4E9:2", "4EA:2", "4E9:2", "4EA:2"));
  EXPECT_EQ(stream.CurrentLabel, 2);

  Qty.Preview = true;
  Translate(&stream);
  EXPECT_EQ(window.Seen.size(), 5);
  EXPECT_EQ(Export.Count(), 1);
}

class CountedPictures : public ExportTest {
 protected:
  CountedPictures() {
    Showing(Counter).Brush().SetStyle(TBrushStyle::bsClear);
    Qty.Quantity = 3;
    Qty.Copies = 2;
  }

  // Returns the quantity of each element, which must have sent its own picture.
  QStringList Amounts() {
    Translate();
    QStringList amounts;
    for (int i = 0; i < Export.Count(); ++i) {
      EXPECT_EQ(DownloadsOf(Export.GetImageStream(i)).size(), 1u);
      amounts += LinesOf(i).filter(QRegularExpression("^[AC] ")).join(u'|');
    }
    return amounts;
  }

  TzelCounter& Counter = Add<TzelCounter>("N");
};

TEST_F(CountedPictures, GetAnElementForEachLabel) {
  Fit<TzelOptionCutter>().SetCutterAmount(-1);
  EXPECT_THAT(Amounts(), ElementsAre("C 9999|A 2", "A 2", "C e|A 2"));
  EXPECT_EQ(Counter.GetCurrentValue(), 3u);
  Counter.SetResetAfterPrinting(true);
  Translate();
  EXPECT_EQ(Counter.GetCurrentValue(), 3u);
}

TEST_F(CountedPictures, WarnWhenTheComputerDoesNotKnowTheAmount) {
  const std::pair<TzelPrintQty, size_t> cases[] = {
      {{.Quantity = 3}, 0}, {{.AskQuantity = true}, 1}, {{.InfinitePrint = true}, 1}};
  for (const auto& [qty, warnings] : cases) {
    Qty = qty;
    Translate();
    EXPECT_THAT(Done.Messages, ::testing::SizeIs(warnings));
  }
  EXPECT_THAT(Amounts(), ElementsAre("A 999999"));
}

TEST_F(CountedPictures, CountOnThroughRecords) {
  AddRecords({{"a"}, {"b"}});
  EXPECT_EQ(Amounts(), QStringList(6, "A 2"));
  EXPECT_EQ(Counter.GetCurrentValue(), 6u);
}

TEST_F(CountedPictures, KeepTheirAmountWhenTheLabelIsStored) {
  const TStandaloneServices services;
  Qty.OutputMode = TzelOutputMode::Database;
  EXPECT_THAT(Amounts(), ElementsAre("A 6"));
  EXPECT_THAT(Done.Messages, ::testing::SizeIs(1));
  EXPECT_EQ(Counter.GetCurrentValue(), 0u);
}

using OutputModes = ExportTest;

TEST_F(OutputModes, GiveATemplateWithEveryFieldThatCanBeFilledIn) {
  AddText("Name", "Bolt");
  Showing(Add<TzelCounter>("N"));
  Qty.OutputMode = TzelOutputMode::StoreInPrinter;
  Qty.GenerateReplaceTemplate = Qty.NoPrint = true;
  Qty.MemoryDevice = TzelDeviceMemory::zelmIFFS;
  Qty.OutputFileName = "Box";
  {
    const TStandaloneServices services;
    EXPECT_THAT(Updates(), ElementsAre("R Name;Bolt|A 1"));
    EXPECT_EQ(Export.GetAdditionnalLayoutInfo(1), "M l LBL;/iffs/Box\r\n");
    EXPECT_EQ(LinesOf(0).first(), "M s LBL;/iffs/Box");
    EXPECT_THAT(LinesOf(0).last(2), ElementsAre(Shown("[N]"), "M s LBL"));
  }
  EXPECT_THAT(Updates(), IsEmpty());
  EXPECT_EQ(Done.OutputMode, TzelOutputMode::Print);
}

}  // namespace
}  // namespace orv::testing
