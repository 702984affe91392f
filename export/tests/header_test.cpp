#include "export/tests/export_fixture.h"
#include "model/devices/options/cutters.h"
#include "model/devices/options/peel_off.h"
#include "model/devices/options/tear_off.h"
#include "model/document/widgets/counter.h"
#include "model/objects/printer_code/ruvo.h"

namespace orv::testing {
namespace {

using ::testing::IsSupersetOf;

class Header : public ExportTest {
 protected:
  Header() {
    UseBoard(4);
    Label.LayoutProperties().SetDisplayName("Box");
    Qty.JobText = "Run1";
  }

  // Returns the first line with this start, or an empty text.
  QString Line(const QString& start) {
    const QStringList lines = Lines();
    const auto found =
        std::ranges::find_if(lines, [&](auto& line) { return line.startsWith(start); });
    return found == lines.end() ? QString() : *found;
  }
  // Loads settings from XML, because stored settings are not checked against the model.
  static void Load(auto& item, const QString& settings) {
    item.LoadFromXML(TParsed("<o>" + settings + "</o>"));
  }
  void AddCode(const QString& line, TRuvoCodePosition position) {
    auto& block = Add<TzelRuvo>();
    block.SetLines({"<ruvo>", line, "", "</RUVO>"});
    block.SetRuvoCodePosition(position);
  }

  TzelLayoutProperties& Layout = Label.LayoutProperties();
};

TEST_F(Header, OfAPlainLabel) {
  Printer().SetPrintSpeed(100);
  Printer().SetBackfeedSpeed(50);
  Printer().SetTemperature(10);
  Printer().SetBackfeed(TzelDeviceBackFeed::zelbfAlways);
  Qty.Quantity = 5;
  EXPECT_THAT(Lines(), ElementsAre("m m", "zO", "J Box", "j Run1", "S l1;0,0,50,53,100;Box",
                                   "H 100,10,T,R0,B50", "O D", "A 5"));
  EXPECT_EQ(Export.GetImageDelete(0), "e IMG;*\r\n");
  EXPECT_EQ(Export.GetFontDelete(0), "");

  UseBoard(3);
  Printer().SetPrintSpeed(100);
  Printer().SetTemperature(10);
  Export.GenerateReset = true;
  EXPECT_THAT(Lines(), ElementsAre("r", "m m", "J Box", "S l1;0,0,50,53,100;Box", "H 100,10,T",
                                   "O ", "A 5"));
}

TEST_F(Header, InInchesWithCountryColumnsAndPrompt) {
  Layout.SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  Layout.SetLayoutCountry(TzelLayoutCountry::zellyCountryZH);
  Layout.SetWidth(101.6);
  Layout.Margins().SetLeft(12.7);
  Layout.LayoutGrid().SetColumns(2);
  Layout.LayoutGrid().SetColumnsGap(2.54);
  Printer().SetPrintSpeed(100);
  Printer().SetSlashedZero(true);
  Qty.PromptBeforeStart = true;
  EXPECT_THAT(Lines(), IsSupersetOf({"l ZH", "m i", "z0", "S l1;0.5,0,1.9685,2.0866,4,4.1,2;Box",
                                     "T:PromptForS;0,0,0,3,3;[I][?:Press enter,,,M!]"}));
  EXPECT_TRUE(Line("H ").startsWith("H 3.937,"));
  EXPECT_EQ(Done.Columns, 2);
}

TEST_F(Header, TakesTheSizeOfTheRequestAndTurnsIt) {
  Qty.OverrideWidth = 30;
  Qty.OverrideHeight = 20;
  Qty.OverridePageHeight = 22;
  Qty.OverrideColumns = 1;
  Printer().SetPrintImageRotation(TzelDevicesRotations::zelPRot90degrees);
  EXPECT_EQ(Line("S "), "S l1;0,0,30,32,20;Box");
}

TEST_F(Header, KeepsTheGapOfALabelThatIsHigherThanItsPage) {
  Layout.SetHeight(80);
  EXPECT_EQ(Line("S "), "S l1;0,0,80,83,100;Box");
}

TEST_F(Header, OfAColorPrinterIsTwiceAsWideAndTurnsTheObjectsItself) {
  UsePrinter(kColorModel).SetRotate180(true);
  Printer().SetHeadsOffsetY(1.5);
  Printer().SetBackfeed(TzelDeviceBackFeed::zelbfSmart);
  AddText("T", "a");
  EXPECT_THAT(Lines(), IsSupersetOf({"S l1;0,0,50,53,200;Box", "O H1.5,P", "T:T;90,30,180,3,4;a"}));
}

TEST_F(Header, ListsSwitchesAndAccessories) {
  Printer().SetBackfeed(TzelDeviceBackFeed::zelbfAlways);
  Printer().SetMirrored(true);
  Printer().SetNegative(true);
  Printer().SetRotate180(true);
  Printer().SetSingleBuffer(true);
  Load(Fit<TzelOptionTearOff>(), "<TearOffOffset>2.5</TearOffOffset>");
  Load(Fit<TzelOptionApplicator>(),
       "<PeelOffOffset>1</PeelOffOffset><StartDelaySupportAir>10</StartDelaySupportAir>"
       "<LockTime>30</LockTime><BlowTime>40</BlowTime>");
  EXPECT_THAT(Lines(), IsSupersetOf({"O M,N,R,S,T2.5,D,A0=10,A3=30,A4=40", "P1"}));

  UseBoard(3);
  Load(Fit<TzelOptionApplicator>(), "<LockTime>30</LockTime>");
  EXPECT_THAT(Lines(), IsSupersetOf({"O ", "P"}));
  EXPECT_THAT(Done.Messages,
              ElementsAre("The applicator parameters are not supported by this CPU"));

  Printer().Options().Clear();
  Load(Fit<TzelOptionBeltApplicator>(),
       "<ApplyRunningDelay>1</ApplyRunningDelay><ConveyorSpeed>200</ConveyorSpeed>");
  EXPECT_EQ(Line("O "), "O A0=20,A1=200");
}

TEST_F(Header, CutsAndPerforatesBeforeTheAmount) {
  Load(Fit<TzelOptionPerforator>(),
       "<Amount>3</Amount><Disp1>1</Disp1><Disp2>2</Disp2><CutBeforeJob>1</CutBeforeJob>"
       "<PerforatorActivated>1</PerforatorActivated><PerforatorDisp1>-1</PerforatorDisp1>"
       "<PerforateBeforeJob>1</PerforateBeforeJob><PerforatingDepth>4</PerforatingDepth>");
  EXPECT_THAT(Body(), ElementsAre("C sp", "C p,-1", "C s", "C 3,1,2", "A 1"));
  EXPECT_TRUE(Line("O ").startsWith("O C4,"));

  Printer().Options().Clear();
  Load(Fit<TzelOptionCutter>(), "<Amount>3</Amount><Disp2>2.5</Disp2>");
  EXPECT_THAT(Body(), ElementsAre("C 3,0,2.5", "A 1"));
}

TEST_F(Header, DropsTheNegativeOffsetOfALeftPrinterButLeavesTheLayoutAlone) {
  Layout.SetOffsetX(-2);
  Layout.SetOffsetY(1);
  EXPECT_EQ(Line("D "), "D -2,1");
  UsePrinter(kLeftModel);
  EXPECT_EQ(Line("D "), "D 0,1");
  EXPECT_EQ(Layout.OffsetX(), -2);
}

TEST_F(Header, Amounts) {
  const TStandaloneServices services;
  const std::pair<TzelPrintQty, const char*> cases[] = {
      {{.Quantity = 3, .Copies = 2}, "A 6"},
      {{.Quantity = 0}, "A 999999"},
      {{.InfinitePrint = true}, "A 999999"},
      {{.InfinitePrint = true, .OutputMode = TzelOutputMode::File}, "A "},
      {{.NoPrint = true}, "A [NO]1"},
      {{.AskQuantity = true}, "A [?]"},
      {{.AskQuantity = true, .RepeatLabel = true, .RepeatLastFileContent = true}, "A [?,R]|Mr"}};
  for (const auto& [qty, lines] : cases) {
    Qty = qty;
    EXPECT_EQ(Body().join(u'|'), lines);
  }
}

TEST_F(Header, PutsCodeAndDeclarationsWhereTheyBelongWhateverWasInsertedBefore) {
  using enum TRuvoCodePosition;
  const TStandaloneServices services;
  Qty.OutputMode = TzelOutputMode::StoreInPrinter;
  Qty.MemoryDevice = TzelDeviceMemory::zelmCF;
  Qty.OutputFileName = "Pallet";
  Printer().SetAllowComments(true);
  Fit<TzelOptionCutter>().SetCutterAmount(-1);
  auto& counter = Add<TzelCounter>("N");
  counter.SetStandaloneSave(true);
  AddCode("end1", zelruvoAtEnd);
  AddCode("end2", zelruvoAtEnd);
  AddCode("late", zelruvoBeforeQuantity);
  Showing(counter);
  AddCode("first1", zelruvoBeginning);
  AddCode("first2", zelruvoBeginning);
  AddCode("early", zelruvoAfterJobStart);

  const QString job =
      Lines().join(u'|').replace(QRegularExpression("<RUVO>\\|(\\w+)\\|</RUVO>"), "<\\1>");
  EXPECT_THAT(
      job.toStdString(),
      ::testing::MatchesRegex(
          R"(; LABEL -> Box = \|; CREATED: .*, Driver version: [0-9.]+\|M s LBL;/card/Pallet\|)"
          R"(m m\|zO\|<first1>\|<first2>\|J Box\|j Run1\|S [^|]*\|H [^|]*\|O [^|]*\|E TMP;N\|)"
          R"(<early>\|T:XN;[^|]*\|T:SN;[^|]*\|T:T;[^|]*\|<late>\|C e\|A 1\|M s LBL\|<end1>\|<end2>)"));
}

TEST_F(Header, PrintsOnlyLayersOfThePrintersResolution) {
  AddText("T", "a");
  Label.GetActiveLayer()->SetKindOfLayer(TZWDeKindOfLayer::zwdekol300);
  EXPECT_THAT(Objects(), ElementsAre(Shown("a")));
  UsePrinter(kModel600);
  EXPECT_THAT(Objects(), IsEmpty());
  EXPECT_THAT(Done.Messages,
              ElementsAre("Layout is empty, do the layer(s) resolution match device's one?"));
  // Adds another layer that is printed but has no objects to print.
  Label.GetActiveLayer()->SetKindOfLayer(TZWDeKindOfLayer::zwdekolLaser);
  Label.CreateNewLayer();
  EXPECT_THAT(Objects(), IsEmpty());
  EXPECT_TRUE(Done.Messages.join(u'|').contains("Laser only"));
}

TEST_F(Header, NeedsOneOfOurPrinters) {
  Label.Devices().SetCurrentDevice(Label.Devices().New(TzelDeviceType::zeldtFLLaser));
  EXPECT_EQ(Translate(), kExportWrongDevice);
  Label.Devices().Clear();
  EXPECT_EQ(Translate(), kExportDone);
  EXPECT_EQ(Export.Count(), 0);
}

}  // namespace
}  // namespace orv::testing
