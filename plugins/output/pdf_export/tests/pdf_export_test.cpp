#include "plugins/output/pdf_export/pdf_export.h"

#include <gmock/gmock.h>

#include <QCheckBox>
#include <QComboBox>

#include "base/testing/shell.h"
#include "drawing/editor/editor.h"
#include "model/document/groups/group.h"
#include "model/objects/text/text.h"
#include "packages/framework/controls/color_selector.h"
#include "packages/framework/documents/document.h"
#include "plugins/output/testing/symbologies.h"

namespace orv::testing {
namespace {

using ::testing::ContainsRegex;

class PdfExportTest : public ::testing::Test {
 protected:
  PdfExportTest() { SetLabelSize(FLabel, 100.3, 50.1); }

  // Sets the options as the user does on the tab of the Save dialog.
  void Choose(const TPdfOptions& options) {
    QWidget sheet;
    bool noOptions = false;
    FPlugin.CreateOptionsTab(sheet, noOptions);
    const QList<QComboBox*> choices = sheet.findChildren<QComboBox*>();
    choices.at(0)->setCurrentIndex(static_cast<int>(options.Page));
    choices.at(1)->setCurrentIndex(static_cast<int>(options.Quality));
    sheet.findChild<TzelColorSelector*>()->SetSelectedColor(options.BrushColor);
    EXPECT_TRUE(sheet.findChild<QCheckBox*>()->isChecked());
    sheet.findChild<QCheckBox*>()->setChecked(options.PrintBackground);
    FPlugin.OnCloseDialog(&sheet);
  }

  TPage Export() {
    EXPECT_TRUE(FPlugin.ExportFile(FDocument, FromHostPath(FFile)));
    const std::vector<TPage> pages = PagesOf(FFile);
    EXPECT_EQ(pages.size(), 1u);
    return pages.at(0);
  }

  // Returns a line for each picture and mask in the PDF.
  std::string Images() const {
    return base::testing::RunShell("pdfimages -list " + FFile.string());
  }

  const TStartedModel FModel;
  const base::testing::TemporaryFolder FFolder;
  const std::filesystem::path FFile = FFolder / "label.pdf";
  TzelPdfExport FPlugin;
  TzelDocument FDocument;
  TzelObjectsDB& FLabel = FDocument.ObjectsDB();
};

TEST_F(PdfExportTest, ThePageIsExactAndTheLabelKeepsItsSize) {
  constexpr struct {
    TPdfPage Page;
    bool IsLandscape;
    QSizeF Size;
    double Left;
  } kCases[] = {{TPdfPage::Layout, false, {100.3, 50.1}, 0},
                {TPdfPage::Layout, true, {50.1, 100.3}, 0},
                {TPdfPage::A4, false, {210, 297}, 10},
                {TPdfPage::A3, false, {297, 420}, 10}};
  FLabel.LayoutProperties().SetDescription("Äpfel (lose)");
  AddBox(FLabel, {5, 4, 20, 10});
  AddHalfBlackPicture(FLabel, {10, 30, 20, 10});
  for (const auto& [paper, isLandscape, size, left] : kCases) {
    FLabel.LayoutProperties().SetLayoutOrientation(TzelLayoutOrientation{isLandscape});
    Choose({.Page = paper});
    const TPage page = Export();
    EXPECT_NEAR(PageSizeOf(FFile).width(), size.width(), 0.01);
    EXPECT_NEAR(PageSizeOf(FFile).height(), size.height(), 0.01);
    EXPECT_TRUE(LiesAt(page.InkIn({0, 0, 60, 20}), {left + 5, 4, 20, 10}));
    EXPECT_TRUE(LiesAt(page.InkIn({0, 20, 60, 30}), {left + 10, 30, 10, 10}));
  }
  EXPECT_EQ(PdfInfo(FFile, "Subject"), "Äpfel (lose)");
}

TEST_F(PdfExportTest, PicturesAreCroppedAtThePageAndWholeWhenTurned) {
  AddHalfBlackPicture(FLabel, {-5, -2, 20, 10});
  AddHalfBlackPicture(FLabel, {85, 44, 24, 12});
  AddHalfBlackPicture(FLabel, {40, 20, 20, 10}).SetRotation(90);
  const TPage page = Export();
  EXPECT_TRUE(LiesAt(page.InkIn({0, 0, 30, 20}), {0, 0, 5, 8}));
  EXPECT_TRUE(LiesAt(page.InkIn({70, 40, 40, 20}), {85, 44, 12, 6.1}));
  EXPECT_TRUE(LiesAt({{}, page.InkIn({32, 0, 36, 50}).size()}, {0, 0, 10, 10}));
}

TEST_F(PdfExportTest, QualityDecidesResolutionAndSizeAndTheMaskIsKept) {
  Choose({.BrushColor = clLime});
  AddHalfBlackPicture(FLabel, {40, 15, 20, 20}).SetRotation(45);
  const TPage page = Export();
  EXPECT_EQ(page.ColorAt({0.1, 0.1}), Qt::green);
  EXPECT_EQ(page.ColorAt({100.1, 49.9}), Qt::green);
  EXPECT_EQ(page.ColorAt({38, 13}), Qt::green);  // a corner of the picture
  EXPECT_THAT(Images(), ContainsRegex("jpeg .* 600 +600 "));
  const uintmax_t standard = file_size(FFile);

  Choose({.Quality = TPdfQuality::Low});
  Export();
  EXPECT_LT(file_size(FFile), standard);
  Choose({.Quality = TPdfQuality::Highest});
  Export();
  EXPECT_THAT(Images(), ContainsRegex("jpeg .* 1200 +1200 "));
}

TEST_F(PdfExportTest, TheBackgroundPictureFillsThePageWhenItIsWanted) {
  QImage picture(8, 8, QImage::Format_RGB32);
  picture.fill(Qt::black);
  FLabel.UserSettings().BackgroundPicture().Picture().SetImage(picture);
  EXPECT_TRUE(Export().InkIn().isEmpty());
  Choose({.PrintBackground = true});
  EXPECT_TRUE(LiesAt(Export().InkIn(), {0, 0, 100.3, 50.1}));
}

TEST_F(PdfExportTest, MembersAreDrawnOnceAndByTheirOwnVisibility) {
  auto& shown = AddShape<TzelGroup>(FLabel);
  AddBox(FLabel, {5, 5, 10, 10}, &shown).SetInvisible(true);
  shown.Add(FLabel.GetActiveLayer()->Extract(AddHalfBlackPicture(FLabel, {20, 5, 10, 10})));
  auto& hidden = AddShape<TzelGroup>(FLabel);
  AddBox(FLabel, {35, 5, 10, 10}, &hidden);
  hidden.SetVisible(false);
  hidden.GetItem(0)->SetVisible(true);
  TZWDeLayer* const draft = FLabel.GetLayer(FLabel.CreateNewLayer());
  AddBox(FLabel, {50, 5, 10, 10}, draft);
  draft->SetPrintingAllowed(false);

  const TPage page = Export();
  EXPECT_TRUE(LiesAt(page.InkIn({0, 0, 48, 20}), {20, 5, 25, 10}));
  EXPECT_EQ(page.ColorAt({10, 10}), Qt::white);
  EXPECT_EQ(QString::fromStdString(Images()).count("jpeg"), 1);
  // The unprinted layer is visible.
  EXPECT_NE(page.Dots.copy(600, 70, 90, 90), page.Dots.copy(800, 70, 90, 90));
}

TEST_F(PdfExportTest, EverySymbologyIsReadBackAtTheLowestQuality) {
  const TPlacedBarcodes barcodes = AddSymbologies(FLabel);
  Choose({.Quality = TPdfQuality::Low});
  ExpectAllReadBack(Export(), barcodes);
}

TEST_F(PdfExportTest, ATurnedBarcodeIsWhole) {
  auto& barcode = *FLabel.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_Code128"));
  barcode.SetBounds(120, 80, 0, 30);
  barcode.SetText("Turn");
  barcode.SetRotation(90);
  EXPECT_EQ(Export().Turned().Barcode("Code128"), "Turn");
}

TEST_F(PdfExportTest, ADateIsThatOfToday) {
  TZWDeShapeBase& date = *FLabel.AddObject(TzelLayoutObject::zelDateTime);
  const QString today = date.GetText();
  auto& text = dynamic_cast<TzelText&>(*FLabel.AddObject(TzelLayoutObject::zelText));
  text.DataLink().SetVariable(&date);
  date.SetText("31.12.1999");
  TZWDeEditor editor;
  FLabel.SetSurface(&editor);
  FLabel.SetIsModified(false);
  Export();
  EXPECT_EQ(text.GetText(), today);
  EXPECT_FALSE(FLabel.IsModified() || editor.CanUndo());
  FLabel.SetSurface(nullptr);
}

TEST_F(PdfExportTest, APromptWithoutAnAnswerStopsNoExport) {
  auto& barcode = dynamic_cast<TzelBarcode&>(
      *FLabel.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_EAN13")));
  barcode.DataLink().SetVariable(FLabel.AddObject(TzelLayoutObject::zelPrompt));
  Export();
}

TEST_F(PdfExportTest, AFailedExportLeavesTheOldFile) {
  base::WriteFileSafely(FFile, "old");
  FLabel.LayoutProperties().SetWidth(0);
  EXPECT_FALSE(FPlugin.ExportFile(FDocument, FromHostPath(FFile)));
  EXPECT_EQ(base::ReadWholeFile(FFile), "old");
  EXPECT_TRUE(FLabel.GetDBState().IsEmpty());
}

}  // namespace
}  // namespace orv::testing
