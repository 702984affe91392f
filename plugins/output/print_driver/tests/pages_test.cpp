// Tests the positions of everything that is printed on the paper.
#include "drawing/containers/shape_tree.h"
#include "model/document/groups/group.h"
#include "model/objects/printer_code/ruvo.h"
#include "packages/framework/printing/label_checks.h"
#include "plugins/output/print_driver/label_painter.h"
#include "plugins/output/print_driver/tests/driver_fixture.h"
#include "plugins/output/testing/symbologies.h"

namespace orv::testing {
namespace {

class OnEitherPrinter : public PrintDriverTest, public ::testing::WithParamInterface<bool> {
 protected:
  OnEitherPrinter() { GetParam() ? UseCups() : UseOwnPrinter(); }
};
INSTANTIATE_TEST_SUITE_P(, OnEitherPrinter, ::testing::Bool(),
                         [](const auto& info) { return info.param ? "Cups" : "Own"; });

TEST_P(OnEitherPrinter, LabelsLandInTheirColumnsInEachRotation) {
  using enum TzelLayoutOrientation;
  constexpr struct {
    TzelLayoutOrientation Orientation;
    int Rotation;
    double LabelWidth;  // the printed width
    QRectF Box;
  } kCases[] = {{zelLayPortrait, 0, 30, {3, 2, 10, 5}},
                {zelLayPortrait, 90, 20, {2, 17, 5, 10}},
                {zelLayPortrait, 180, 30, {17, 13, 10, 5}},
                {zelLayPortrait, 270, 20, {13, 3, 5, 10}},
                {zelLayLandscape, 0, 30, {2, 7, 5, 10}}};
  TzelLayoutProperties& layout = FLabel.LayoutProperties();
  layout.Margins().SetLeft(2);
  layout.Margins().SetTop(4);
  layout.LayoutGrid().SetColumns(3);
  layout.LayoutGrid().SetColumnsGap(1.5);
  AddHalfBlackPicture(FLabel, {3, 2, 10, 5});
  AddBox(FLabel, {8, 2, 5, 5});
  FQty.Quantity = 4;

  for (const auto& [orientation, rotation, labelWidth, box] : kCases) {
    for (const bool transparent : {false, true}) {
      SCOPED_TRACE(::testing::Message() << rotation << " degrees, transparent " << transparent);
      layout.SetLayoutOrientation(orientation);
      FDevice.SetRotation(rotation);
      FQty.ForceTransparentPrinting = transparent;
      ASSERT_EQ(Print(), kTranslated) << FQty.ErrorMessage.toStdString();
      const std::vector<TPage> pages = TakePages();
      ASSERT_EQ(pages.size(), 2u);
      EXPECT_NEAR(pages[0].Dots.width() * 25.4 / 300, 100, 0.3);
      EXPECT_NEAR(pages[0].Dots.height() * 25.4 / 300, 40, 0.3);
      for (int column = 0; column < 3; ++column) {
        const QPointF corner(2 + column * (labelWidth + 1.5), 4);
        EXPECT_TRUE(
            LiesAt(pages[0].InkIn({corner, QSizeF(labelWidth, 36)}), box.translated(corner)));
      }
      EXPECT_TRUE(LiesAt(pages[1].InkIn(), box.translated(2, 4)));
    }
  }
}

TEST_P(OnEitherPrinter, WhatStandsOutOfALabelSparesItsNeighbour) {
  FLabel.LayoutProperties().LayoutGrid().SetColumns(2);
  AddBox(FLabel, {25, 4, 20, 5});
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_TRUE(LiesAt(TakePages().at(0).InkIn(), {25, 4, 5, 5}));
}

TEST_F(PrintDriverTest, OnlyWhatIsMeantToBePrintedIs) {
  UseCups();
  AddBox(FLabel, {1, 1, 3, 3}).SetInvisible(true);
  AddText(FLabel, "Hidden").SetInvisible(true);
  AddShape<TzelRuvo>(FLabel);
  Place(AddShape<TzelPicture>(FLabel), {20, 1, 8, 8});
  auto& hidden = AddShape<TzelGroup>(FLabel);
  AddBox(FLabel, {10, 12, 4, 4}, &hidden);
  hidden.SetVisible(false);
  hidden.GetItem(0)->SetVisible(true);
  TZWDeLayer* const draft = FLabel.GetLayer(FLabel.CreateNewLayer());
  AddBox(FLabel, {24, 14, 4, 4}, draft);
  draft->SetPrintingAllowed(false);

  ASSERT_EQ(Print(), kTranslated);
  // Objects that are not printed would appear grey, so every pixel that is not white counts as ink.
  TPage page = TakePages().at(0);
  page.Dots = page.Dots.createMaskFromColor(qRgb(255, 255, 255), Qt::MaskOutColor);
  page.Dots.setColorTable({qRgb(255, 255, 255), qRgb(0, 0, 0)});
  EXPECT_TRUE(LiesAt(page.InkIn(), {10, 12, 4, 4}));
}

TEST_F(PrintDriverTest, OnlyObjectsThatWouldBeCutAreNamed) {
  QString message;
  const auto isCut = [&](const QRectF& place, int rotation) {
    FLabel.GetActiveLayer()->Clear();
    const TzelRectangle& box = AddBox(FLabel, place);
    FDevice.SetRotation(rotation);
    message.clear();
    const bool found = CheckObjectsInOffsetArea(FDevice, FLabel, nullptr, message);
    EXPECT_EQ(message.contains(box.Name()), found);
    return found;
  };
  // This printer cannot print the outer 5.5 mm on either side.
  UseOwnPrinter({115, 40});
  SetLabelSize(FLabel, 115, 40);
  EXPECT_FALSE(isCut({6, 0, 103, 40}, 0));
  EXPECT_TRUE(isCut({4, 2, 10, 5}, 0));
  EXPECT_TRUE(isCut({4, 2, 10, 5}, 180));
  EXPECT_FALSE(isCut({10, 2, 10, 5}, 180));

  FDevice.FollowLabel({.PaperWidth = 50, .PaperHeight = 40});
  SetLabelSize(FLabel, 50, 40);
  EXPECT_FALSE(isCut({0, 0, 50, 40}, 0));

  UseCups({25, 20});
  SetLabelSize(FLabel, 30, 20);
  EXPECT_FALSE(isCut({3, 2, 20, 5}, 0));
  EXPECT_TRUE(isCut({3, 2, 24, 5}, 0));
  EXPECT_TRUE(message.contains("needs a page of 30 mm × 20 mm")) << message.toStdString();

  // On rolls of 57 mm, this label is turned, but a parcel label is always too wide.
  UseCups({105, 50}, PrivateCups::kNarrowQueue);
  SetLabelSize(FLabel, 105, 50);
  EXPECT_FALSE(isCut({0, 0, 105, 50}, 0));
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_TRUE(LiesAt(TakePages().at(0).InkIn(), {0, 0, 105, 50}));
  UseCups({105, 148}, PrivateCups::kNarrowQueue);
  SetLabelSize(FLabel, 105, 148);
  EXPECT_FALSE(isCut({2, 2, 50, 140}, 0));
  EXPECT_TRUE(isCut({2, 2, 60, 140}, 0));

  // This queue leaves 4 mm white at the left edge.
  UseCups({30, 20}, PrivateCups::kQueue);
  SetLabelSize(FLabel, 30, 20);
  EXPECT_FALSE(isCut({5, 0, 25, 20}, 0));
  EXPECT_TRUE(isCut({3, 2, 20, 5}, 0));
  // With the paper rotated, the white margin is at the bottom.
  FDevice.SetGDIPaperSize({.PaperWidth = 20, .PaperHeight = 30, .Orientation = kLandscape});
  EXPECT_FALSE(isCut({0, 0, 30, 15}, 0));
  EXPECT_TRUE(isCut({3, 12, 20, 5}, 0));
}

TEST_F(PrintDriverTest, EverySymbologyIsReadBackFromCups) {
  const TPlacedBarcodes barcodes = AddSymbologies(FLabel);
  UseCups({200, 290});
  for (const bool transparent : {false, true}) {
    FQty.ForceTransparentPrinting = transparent;
    ASSERT_EQ(Print(), kTranslated);
    ExpectAllReadBack(TakePages().at(0), barcodes);
  }
}

TEST_F(PrintDriverTest, EveryDarkSymbolIsReadBackFromABlackLabelPrinterOfCups) {
  const TPlacedBarcodes barcodes = AddSymbologies(FLabel, TZWDeKindOfLayer::zwdekol200);
  for (const ShapePtr& barcode : MembersOf(*FLabel.GetActiveLayer()))
    barcode->Pen().SetColor(clBlue);
  UseCups({200, 290}, PrivateCups::kLabelQueue);
  ASSERT_EQ(Print(), kTranslated);
  ExpectAllReadBack(PrintedPagesOf(FCups->JobFile(1), 203).at(0), barcodes);
}

TEST_F(PrintDriverTest, AQueueWithoutADriverGetsColours) {
  UseCups();
  AddBox(FLabel, {3, 2, 10, 5}).Brush().SetColor(clRed);
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_EQ(TakePages().at(0).ColorAt({8, 4}), QColor(Qt::red));
}

// CUPS rounds the page size down to whole points. It would print only the middle part of a larger
// page.
TEST_F(PrintDriverTest, ThePageIsAsLargeAsCupsTakesItFor) {
  int job = 0;
  for (const QSizeF label : {QSizeF(100, 50), QSizeF(80, 55), QSizeF(58.3, 40.7)}) {
    UseCups(label, PrivateCups::kLabelQueue);
    ASSERT_EQ(Print(), kTranslated);
    double width = 0, height = 0;
    const std::string media = PrivateCups::JobOption(++job, "media");
    ASSERT_EQ(std::sscanf(media.c_str(), "Custom.%lfx%lfmm", &width, &height), 2) << media;
    const QSizeF points = PageSizeOf(FCups->JobFile(job)) * 72 / 25.4;
    EXPECT_EQ(std::floor(width * 72 / 25.4), std::round(points.width()));
    EXPECT_EQ(std::floor(height * 72 / 25.4), std::round(points.height()));
  }
}

TEST_F(PrintDriverTest, ATurnedBarcodeIsReadBackFromOurOwnPrinter) {
  UseOwnPrinter({40, 70});
  SetLabelSize(FLabel, 70, 40);
  auto& barcode = *FLabel.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_Code128"));
  barcode.SetBounds(20, 20, 0, 60);
  barcode.SetText("Turned");
  FDevice.SetRotation(90);
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_EQ(TakePages().at(0).Turned().Barcode("Code128"), "Turned");
}

TEST_F(PrintDriverTest, EachAxisIsScaledByItsOwnResolution) {
  AddBox(FLabel, {3, 2, 10, 5});
  QImage dots(600, 600, QImage::Format_RGB32);
  dots.fill(Qt::white);
  dots.setDotsPerMeterX(8000);
  dots.setDotsPerMeterY(16000);
  QPainter canvas(&dots);
  TLabelPainter(FLabel, FQty, 90, canvas).Paint(0);
  canvas.end();
  EXPECT_TRUE(LiesAt(TPage{dots.scaled(1200, 600), 406}.InkIn(), {2, 17, 5, 10}));
}

}  // namespace
}  // namespace orv::testing
