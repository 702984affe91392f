// Tests that the printed label matches the screen, with each way of printing. Set ORV_TEST_PICTURES
// to a folder to save the labels there side by side.
#include <gtest/gtest.h>

#include <QDir>
#include <QPainter>

#include "base/installed_folder.h"
#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "host/samples/label_builder.h"
#include "host/start/samples_variable.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/start.h"
#include "packages/framework/documents/document.h"
#include "testing/comparison/print_comparison.h"

namespace orv::testing {
namespace {

// The tolerance for texts and figures, because two rasterisers differ at edges.
constexpr int kEdges = 3;
// The tolerance for barcodes. A module on the screen is not a whole number of dots. Printers round
// it and extend the symbol to the right, but the screen extends it to both sides.
constexpr int kRoundedModules = 7;
// The tolerance for codes that can be encoded in several ways, such as a QR code with another mask.
// Single modules then differ, which are six dots wide.
constexpr int kOtherModules = 12;

struct HardLabel {
  const char* Name;
  int MostDots;
  // The label in the format of data/samples.
  const char* Text;
  // The content of its table "records.csv".
  const char* Records = "";
};

constexpr HardLabel kHardLabels[] = {
    {"Texts", kEdges, R"(<Label width="100" height="60">
       <Text Text="AVAW Left" at="5,10" TextFont.Height="6"/>
       <Text Text="Centre" at="50,10" TextFont.Height="6" Alignment="taCenter"/>
       <Text Text="Right" at="95,10" TextFont.Height="6" Alignment="taRightJustify"/>
       <Text Text="Squeezed" at="5,20" TextFont.Height="6" Squeeze="70"/>
       <Text Text="Tracked" at="35,20" TextFont.Height="6" Tracking="0.5"/>
       <Text Text="Bold" at="70,20" TextFont.Height="6" TextFont.Style="[fsBold]"/>
       <Text Text="Slanted" at="5,30" TextFont.Height="6" TextFont.Style="[fsItalic]"/>
       <Text Text="Serif" at="35,30" TextFont.Height="6" TextFont.Name="Liberation Serif"/>
       <Text Text="Ελληνικά €" at="60,30" TextFont.Height="6"/>
       <Text Text="It breaks where its width ends" at="5,40" TextFont.Height="4" MaxWidth="30"/>
       <Text Text="One&#10;Two" at="95,40" TextFont.Height="4" Alignment="taRightJustify"/>
       <Text Text="Affixes" at="50,50" TextFont.Height="4" Prefix="&lt;" Suffix="&gt;"/>
     </Label>)"},
    {"TurnedTexts", kEdges, R"(<Label width="100" height="60" inches="true">
       <Text Text="Slope" at="10,25" TextFont.Height="5" Rotation="30"/>
       <Text Text="Up&#10;and" at="40,20" TextFont.Height="5" Rotation="90" Alignment="taCenter"/>
       <Text Text="Over" at="60,15" TextFont.Height="5" Rotation="180" Alignment="taRightJustify"/>
       <Text Text="Down" at="85,20" TextFont.Height="5" Rotation="270"/>
       <Text Text="Slope" at="10,50" TextFont.Height="5" Rotation="30"
             TextFont.Name="Liberation Serif"/>
       <Text Text="Up" at="40,50" TextFont.Height="5" Rotation="90" Alignment="taRightJustify"
             TextFont.Name="Liberation Serif"/>
       <Text Text="Over" at="60,45" TextFont.Height="5" Rotation="180" Alignment="taCenter"
             TextFont.Name="Liberation Serif"/>
     </Label>)"},
    // Printers add their own margin to a negative text without a frame.
    {"NegativeTexts", 7, R"(<Label width="100" height="20">
       <Text Text="Left" at="5,10" TextFont.Height="6" Negative="True"/>
       <Text Text="Centre" at="50,10" TextFont.Height="6" Negative="True" Alignment="taCenter"/>
       <Text Text="Over" at="75,10" TextFont.Height="6" Negative="True" Rotation="180"/>
     </Label>)"},
    {"Figures", kEdges, R"(<Label width="100" height="60">
       <Rectangle box="5,5 25,15" Brush.Style="bsClear" Pen.Width="0.5"/>
       <Rectangle box="30,5 50,15" Brush.Style="bsSolid" Pen.Width="0.5"/>
       <Rectangle box="55,5 75,15" Brush.Style="bsClear" Pen.Width="0.5" Rotation="30"/>
       <Rectangle box="80,5 95,15" Brush.Style="bsClear" Pen.Width="0.5" RoundedRadius="2"/>
       <Ellipse box="5,20 25,30" Brush.Style="bsClear" Pen.Width="0.5"/>
       <Ellipse box="30,20 50,30" Brush.Style="bsSolid" Rotation="20"/>
       <Rectangle box="70,40 95,55" Brush.Style="bsSolid" Brush.Color="12632256"/>
       <Polygon points="60,20 75,20 67,33" Brush.Style="bsSolid"/>
       <PolyLine points="5,45 30,45" Pen.Width="1" EndShape="zelLshArrowed"/>
       <PolyLine points="40,40 60,50" Pen.Width="1" StartShape="zelLshRounded"/>
     </Label>)"},
    {"LinearBarcodes", kRoundedModules, R"(<Label width="100" height="60">
       <BC_Code39 Text="AB-12" at="5,15" NarrowElement="0.25" Height="10"/>
       <BC_Code128 Text="Label 128" at="50,15" NarrowElement="0.25" Height="10"/>
       <BC_2of5Interleaved Text="12345678" at="5,30" NarrowElement="0.25" Height="10"/>
       <BC_EAN13 Text="400638133393" at="50,30" NarrowElement="0.33" Height="10"/>
       <BC_ITF14 Text="1540014128876" at="5,45" NarrowElement="0.25" Height="10" Bars="True"/>
       <BC_EAN128 Text="(10)AB" at="50,45" NarrowElement="0.25" Height="10"/>
     </Label>)"},
    {"MatrixBarcodes", kOtherModules, R"(<Label width="100" height="60">
       <BC_QR Text="https://example.org/a" at="5,25" DotSize="0.5"/>
       <BC_DataMatrix Text="Matrix label" at="30,25" DotSize="0.5"/>
       <BC_EANDatamatrix Text="(01)09501101530003" at="55,25" DotSize="0.5"/>
       <BC_Aztec Text="Aztec label" at="80,25" DotSize="0.5"/>
       <BC_PDF417 Text="Stacked label" at="5,55"/>
       <BC_MicroPDF417 Text="Micro label" at="60,55"/>
     </Label>)"},
    {"TurnedBarcodes", kRoundedModules, R"(<Label width="100" height="60">
       <BC_Code39 Text="A1" at="20,30" NarrowElement="0.25" Height="8" Rotation="90"/>
       <BC_Code39 Text="A1" at="60,20" NarrowElement="0.25" Height="8" Rotation="180"/>
       <BC_Code39 Text="A1" at="70,10" NarrowElement="0.25" Height="8" Rotation="270"/>
       <BC_DataMatrix Text="123456" at="20,50" DotSize="0.5" Rotation="90"/>
       <BC_Code128 Text="Centre" at="60,50" NarrowElement="0.25" Height="8" Alignment="taCenter"/>
     </Label>)"},
    {"Calculations", kEdges, R"(<Label width="80" height="40" columns="2">
       <Counter name="Number" CurrentValue="97" MaxValue="99"/>
       <Prompt name="Lot" Prompt="Lot" DefaultText="ab12"/>
       <DateTime name="BestBefore" DefaultFormat="dd.mm.yyyy" DayOffset.Enabled="True"
                 DayOffset.Offset="30"/>
       <Formula name="Name">
         <Step operation="Uppercase"><Operand source="Lot"/></Step>
         <Step operation="Concat"><Operand/><Operand value="-"/><Operand source="Number"/></Step>
       </Formula>
       <Formula name="Third">
         <Step operation="Division"><Operand source="Number"/><Operand value="3"/></Step>
         <Step operation="Round"><Operand/><Operand value="-2"/></Step>
       </Formula>
       <Formula name="Size">
         <Step operation="IfElse">
           <Operand source="Number"/><Operand value="3"/><Operand value="97"/>
           <Operand value="large"/><Operand value="small"/>
         </Step>
       </Formula>
       <Text source="Number" at="5,10" Prefix="No. "/>
       <Text source="Name" at="75,10" Alignment="taRightJustify"/>
       <Text source="Third" at="5,20" TextFont.Name="Liberation Serif"/>
       <Text source="Size" at="50,20" Alignment="taCenter"/>
       <Text source="BestBefore" at="5,30" Rotation="30"/>
       <Text source="Number" at="50,30" Mask.Digits="5" Mask.MissingChar="0"/>
     </Label>)"},
    {"UnlikeRecords", kEdges, R"(<Label width="100" height="60" records="records.csv">
       <Text name="Left" field="Name" at="5,10" TextFont.Height="4"/>
       <Text field="Name" at="95,10" TextFont.Height="4" Alignment="taRightJustify"/>
       <Text field="Name" at="50,25" TextFont.Height="4" TextFont.Name="Liberation Serif"/>
       <Text field="Name" at="5,30" TextFont.Height="4" Rotation="30" Prefix="&lt;"/>
       <Text source="Left" at="50,45" TextFont.Height="4" Alignment="taCenter"/>
       <Text field="Price" at="5,55" TextFont.Height="4" Mask.Digits="1" Mask.DigitsAfterComma="2"/>
     </Label>)",
     "Name;Price\nA;3.5\n;12\n<b> & [C], much longer;0.25\n\"Two\nlines\";1000\n"},
    {"UnlikeCodes", 16, R"(<Label width="100" height="60" records="records.csv">
       <BC_QR field="Code" at="5,25" DotSize="0.5"/>
       <BC_DataMatrix field="Code" at="30,25" DotSize="0.5" Rotation="180"/>
       <BC_Aztec field="Code" at="60,25" DotSize="0.5"/>
       <BC_PDF417 field="Code" at="5,58"/>
       <Text field="Name" at="65,40" TextFont.Height="4"/>
       <Text field="Name" at="65,50" TextFont.Height="4" Negative="True"/>
     </Label>)",
     "Code;Name\nA1;Sugar\nA1 and much more than before;\"Sugar, "
     "<B>MILK</B>\"\nB2;\"Two\nlines\"\n"},
    {"GrowingCovers", 7, R"(<Label width="100" height="60" records="records.csv">
       <Rectangle box="20,5 60,15" Brush.Style="bsSolid"/>
       <Rectangle box="40,20 95,55" Brush.Style="bsClear" Pen.Width="1"/>
       <Ellipse box="30,30 60,50" Brush.Style="bsClear" Pen.Width="0.5"/>
       <PolyLine points="70,2 80,58 90,2" Pen.Width="0.5"/>
       <Text field="Name" at="5,13" TextFont.Height="6" Brush.Color="16777215"/>
       <Text field="Name" at="5,35" TextFont.Height="6" Negative="True"/>
     </Label>)",
     "Name\nA\n\nSugar, milk, wheat flour\nA\n"},
    {"CoveredObjects", kEdges, R"(<Label width="100" height="60">
       <Rectangle box="5,5 60,15" Brush.Style="bsSolid"/>
       <Text Text="White" at="10,13" TextFont.Height="6" Brush.Color="16777215"/>
       <Text Text="Below" at="5,30" TextFont.Height="8"/>
       <Rectangle box="10,25 18,28" Brush.Style="bsSolid" Brush.Color="16777215"/>
       <BC_Code39 Text="AB" at="40,45" NarrowElement="0.25" Height="10" Interpretation="False"/>
       <Ellipse box="45,38 55,42" Brush.Style="bsSolid" Brush.Color="16777215"/>
     </Label>)"},
};

class PrintComparisonTest : public ::testing::Test {
 protected:
  PrintComparisonTest() {
    StartModel();
    OpenCatalogues();
    FComparison.emplace();
  }
  ~PrintComparisonTest() override {
    FComparison.reset();
    CloseCatalogues();
    StopModel();
  }

  void ExpectAlike(const QString& labelFile, int mostDots) {
    for (const PrintRoad road : {PrintRoad::Program, PrintRoad::Driver}) {
      const char* const name = kRoadNames[static_cast<size_t>(road)];
      int number = 0;
      for (const ComparedLabel& label : FComparison->Compare(labelFile, road)) {
        Save(label, QString("%1-%2-%3.png")
                        .arg(QFileInfo(labelFile).completeBaseName(), name)
                        .arg(++number));
        EXPECT_LE(label.Difference.Distance, mostDots)
            << name << ", label " << number << ", at " << label.Difference.Place.x() << ", "
            << label.Difference.Place.y();
      }
      EXPECT_GT(number, 0);
    }
  }

  const base::testing::TemporaryRoot FRoot;
  std::optional<PrintComparison> FComparison;

 private:
  static void Save(const ComparedLabel& label, const QString& name) {
    const QString folder = qEnvironmentVariable("ORV_TEST_PICTURES");
    if (!folder.isEmpty()) PictureOf(label).save(QDir(folder).filePath(name));
  }
};

TEST_F(PrintComparisonTest, SamplesArePrintedAsShown) {
  const QDir folder(FromHostPath(base::InstalledFolder() / "Samples"));
  SetSamplesVariable(folder.path());
  const QStringList names = folder.entryList({"*.zel"});
  EXPECT_FALSE(names.isEmpty());
  for (const QString& name : names) {
    if (name.startsWith("Laser")) continue;  // no printer prints the layer of these labels
    SCOPED_TRACE(name.toStdString());
    // The modules of the QR sample are ten dots wide, so it needs a larger tolerance.
    ExpectAlike(folder.filePath(name), name.startsWith("QR") ? 20 : kRoundedModules);
  }
}

TEST_F(PrintComparisonTest, OtherResolutionsToo) {
  const QDir folder(FromHostPath(base::InstalledFolder() / "Samples"));
  SetSamplesVariable(folder.path());
  for (const int dotsPerInch : {203, 600}) {
    SCOPED_TRACE(dotsPerInch);
    FComparison.reset();
    FComparison.emplace(dotsPerInch);
    ExpectAlike(folder.filePath("Type plate.zel"), kRoundedModules);
  }
  FComparison.reset();
  EXPECT_THROW(PrintComparison(150), std::runtime_error);
}

class HardLabels : public PrintComparisonTest, public ::testing::WithParamInterface<HardLabel> {};

INSTANTIATE_TEST_SUITE_P(, HardLabels, ::testing::ValuesIn(kHardLabels),
                         [](const auto& info) { return std::string(info.param.Name); });

TEST_P(HardLabels, ArePrintedAsShown) {
  const HardLabel& hard = GetParam();
  std::filesystem::create_directory(FRoot / "Data");
  base::WriteFileSafely(FRoot / "Data" / "records.csv", hard.Records);
  base::WriteFileSafely(FRoot / "label.xml", hard.Text);
  SetSamplesVariable(FromHostPath(FRoot.Path()));
  const QString file = FromHostPath(FRoot / (std::string(hard.Name) + ".zel"));
  {
    TzelDocument document;
    samples::BuildLabel(document.ObjectsDB(), FromHostPath(FRoot / "label.xml"));
    document.ObjectsDB().SetFileName(file);
    document.ObjectsDB().Save(false);
  }
  ExpectAlike(file, hard.MostDots);
}

TEST(TestPrinters, ReportAFieldThatShowsItself) {
  EXPECT_THROW(
      DrawJob("S l1;0,0,50,53,100\r\nT:A;0,10,0,3,4;[B] x\r\nT:B;0,20,0,3,4;[A]\r\nA 1\r\n", {300}),
      std::runtime_error);
}

TEST(DotDifferences, TellHowFarABoxWasMoved) {
  const auto paint = [](int x) {
    QImage picture(100, 100, QImage::Format_RGB32);
    picture.fill(Qt::white);
    QPainter(&picture).fillRect(x, 20, 30, 50, Qt::black);
    return picture;
  };
  EXPECT_EQ(GreatestDifference(paint(20), paint(20)).Distance, 0);
  EXPECT_EQ(GreatestDifference(paint(20), paint(27)).Distance, 7);
  // When a colour is missing in one picture, the distance is the size of the picture.
  EXPECT_EQ(GreatestDifference(paint(200), paint(20)).Distance, 100);
}

}  // namespace
}  // namespace orv::testing
