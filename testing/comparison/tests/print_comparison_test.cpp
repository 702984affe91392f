// Paper shows what the screen shows, by each road. When the variable ORV_TEST_PICTURES names a
// folder, the labels are saved there beside each other.
#include <gtest/gtest.h>

#include <QDir>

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
      const char* const roadName = kRoadNames[static_cast<size_t>(road)];
      int number = 0;
      for (const ComparedLabel& label : FComparison->Compare(labelFile, road)) {
        Save(label, QString("%1-%2-%3.png")
                        .arg(QFileInfo(labelFile).completeBaseName(), roadName)
                        .arg(++number));
        EXPECT_LE(label.Difference.Distance, mostDots)
            << roadName << ", label " << number << ", at " << label.Difference.Place.x() << ", "
            << label.Difference.Place.y();
      }
    }
  }

  const base::testing::TemporaryRoot FRoot;

 private:
  static void Save(const ComparedLabel& label, const QString& name) {
    const QString folder = qEnvironmentVariable("ORV_TEST_PICTURES");
    if (!folder.isEmpty()) PictureOf(label).save(QDir(folder).filePath(name));
  }

  std::optional<PrintComparison> FComparison;
};

TEST_F(PrintComparisonTest, Samples) {
  const QDir folder(FromHostPath(base::InstalledFolder() / "Samples"));
  SetSamplesVariable(folder.path());
  for (const QString& name : folder.entryList({"*.zel"})) {
    if (name.startsWith("Laser")) continue;  // printers leave its layer out
    SCOPED_TRACE(name.toStdString());
    ExpectAlike(folder.filePath(name), 2);
  }
}

struct HardLabel {
  const char* Name;
  // As data/samples describes them, on a label of 100 x 60 mm.
  const char* Objects;
  const char* Records = "";
  int MostDots = 2;
};

constexpr HardLabel kHardLabels[] = {
    {"Texts", R"(
       <Text Text="AVAW Left" at="5,10" Kerning="True"/>
       <Text Text="Centre" at="50,10" Alignment="taCenter"/>
       <Text Text="Right" at="95,10" Alignment="taRightJustify"/>
       <Text Text="Squeezed" at="5,20" Squeeze="70"/>
       <Text Text="Tracked" at="40,20" Tracking="0.5"/>
       <Text Text="Underlined" at="65,20" TextFont.Style="[fsUnderline]"/>
       <Text Text="Bold" at="5,30" TextFont.Style="[fsBold]"/>
       <Text Text="Serif" at="30,30" TextFont.Name="Liberation Serif"/>)"},
};

class HardLabels : public PrintComparisonTest, public ::testing::WithParamInterface<HardLabel> {};

INSTANTIATE_TEST_SUITE_P(, HardLabels, ::testing::ValuesIn(kHardLabels),
                         [](const auto& info) { return std::string(info.param.Name); });

TEST_P(HardLabels, ArePrintedAsShown) {
  const HardLabel& hard = GetParam();
  const std::string records = hard.Records[0] ? " records=\"records.csv\"" : "";
  std::filesystem::create_directory(FRoot / "Data");
  base::WriteFileSafely(FRoot / "Data" / "records.csv", hard.Records);
  base::WriteFileSafely(FRoot / "label.xml", "<Label width=\"100\" height=\"60\"" + records + ">" +
                                                 hard.Objects + "</Label>");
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

}  // namespace
}  // namespace orv::testing
