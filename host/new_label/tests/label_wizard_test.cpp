#include "host/new_label/label_wizard.h"

#include "common/testing/dialog_driver.h"
#include "host/settings/host_settings.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/document/settings/layout_properties.h"
#include "packages/framework/controls/spin_edit.h"

namespace orv {
namespace {

using ::testing::StartsWith;
using enum TNewDocumentAction;

class LabelWizard : public DevicesFixture {
 protected:
  void Run(TNewDocumentAction action, const std::function<void(QDialog&)>& use) {
    UseDialog(
        [&] {
          FResult = ShowLabelWizard(nullptr, FSettings, action, "Labels (*.zel)|*.zel", FLayout);
        },
        use);
  }

  static double Length(QDialog& dialog, const char* caption) {
    return Control<TzelSpinEdit>(dialog, caption).FloatValue();
  }

  THostSettings FSettings;
  TzelLayoutProperties FLayout;
  std::optional<TLabelWizardResult> FResult;
};

TEST_F(LabelWizard, ThePaperFollowsTheLabelAndItsGaps) {
  Run(Wizard, [](QDialog& dialog) {
    Click(dialog, "Next");
    Type(dialog, "LabelColumns", "2");
    Type(dialog, "LabelWidth", "50");
    Type(dialog, "Horizontal gap", "4");
    Type(dialog, "PageHeight", "60");
    emit Control<TzelSpinEdit>(dialog, "PageHeight").editingFinished();
    EXPECT_EQ(Length(dialog, "PageHeight"), 53);
    Choose(dialog, "Country", "zellyCountryGR");
    Type(dialog, "DisplayName", "Shelf");
    QTest::keyClick(&Control(dialog, "Description"), Qt::Key_Return);
  });
  ASSERT_TRUE(FResult);
  EXPECT_EQ(FResult->WizardStatus, TWizardStatus::NewLabel);
  EXPECT_EQ(FLayout.PageWidth(), 54);
  EXPECT_EQ(FLayout.PageHeight(), 53);
  EXPECT_EQ(FLayout.LayoutGrid().Columns(), 2);
  EXPECT_EQ(FLayout.LayoutGrid().ColumnsGap(), 4);
  EXPECT_EQ(FLayout.LayoutCountry(), TzelLayoutCountry::zellyCountryGR);
  EXPECT_EQ(FLayout.DisplayName(), "Shelf");
}

TEST_F(LabelWizard, InchesAreConvertedOnceAndRememberedAsMillimetres) {
  Run(EmptyLabel, [](QDialog& dialog) {
    Type(dialog, "LeftPos", "60");
    Choose(dialog, "Unit", "zelmuINCH");
    Type(dialog, "LabelWidth", "2");
    Click(dialog, "Next");
  });
  EXPECT_EQ(FLayout.MeasuringUnit(), TzelMeasuringUnit::zelmuINCH);
  EXPECT_DOUBLE_EQ(FLayout.Width(), 50.8);
  EXPECT_EQ(FLayout.Height(), 50);
  EXPECT_EQ(FLayout.Margins().Left(), 60);

  Run(EmptyLabel, [](QDialog& dialog) {
    EXPECT_EQ(Control<TzelSpinEdit>(dialog, "LabelWidth").value(), 2);
    EXPECT_EQ(Length(dialog, "LeftPos"), 60);
  });
  EXPECT_FALSE(FResult);
}

TEST_F(LabelWizard, TakesAStockWithItsRibbon) {
  Run(Wizard, [](QDialog& dialog) {
    Click(dialog, "New label from existing format");
    Click(dialog, "Next");
    const auto lists = dialog.findChildren<QTreeWidget*>();
    SelectRow(*lists[0], "Paper");
    EXPECT_FALSE(Control(dialog, "Next").isEnabled());
    SelectRow(*lists[0], "40 x 30 mm (2 across)");
    lists[1]->sortByColumn(4, Qt::AscendingOrder);
    // Sorted as numbers: "110" would come first as a text.
    EXPECT_EQ(lists[1]->topLevelItem(0)->text(4), "85");
    SelectRow(*lists[1], "RB-110");
    Click(dialog, "Next");
  });
  EXPECT_EQ(FLayout.Media().LabelID(), 1062);
  EXPECT_EQ(FLayout.Media().GetRibbon().RibbonID(), 110);
  EXPECT_EQ(FLayout.Width(), 40);
  EXPECT_EQ(FLayout.PageWidth(), 42);
  EXPECT_EQ(FLayout.PageHeight(), 33);
  EXPECT_EQ(FLayout.LayoutGrid().Columns(), 2);
}

TEST_F(LabelWizard, WarnsOfACatalogueThatDoesNotFit) {
  OpenCatalogue(kMediaConnection, QSqlDatabase::database(kDevicesConnection).databaseName());
  Run(Wizard, [](QDialog& dialog) {
    Click(dialog, "New label from existing format");
    EXPECT_THAT(MessageOf([&] { Click(dialog, "Next"); }).toStdString(),
                StartsWith("Your media database is out of date"));
    EXPECT_FALSE(Control(dialog, "Next").isEnabled());
  });
}

TEST_F(LabelWizard, ADuplicateNeedsAFileAndLeavesTheLayoutAlone) {
  FLayout.SetWidth(7);
  Run(Wizard, [](QDialog& dialog) {
    Click(dialog, "Duplicate an existing label");
    EXPECT_FALSE(Control(dialog, "Next").isEnabled());
    dialog.findChild<QLineEdit*>("edFileName")->setText("/labels/a.zel");
    Click(dialog, "Clear label content");
    Click(dialog, "Do not display this wizard by default");
    Click(dialog, "Next");
  });
  ASSERT_TRUE(FResult);
  EXPECT_EQ(FResult->DuplicateLabelName, "/labels/a.zel");
  EXPECT_TRUE(FResult->ClearLabelContent);
  EXPECT_EQ(FLayout.Width(), 7);
  EXPECT_FALSE(THostSettings().LabelCreatorWizard());
}

}  // namespace
}  // namespace orv
