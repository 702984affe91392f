#include <gtest/gtest.h>

#include "driver/render/elements/shape_elements.h"
#include "driver/render/job/job.h"
#include "driver/render/page/drawn_page.h"
#include "driver/render/page/label_page.h"
#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using testing::Settings;

// A page of 32 x 8 dots. The model's commands are the names of their slots; commands that it rarely
// needs are missing.
class Page : public testing::TestContext {
 public:
  explicit Page(const Settings& settings)
      : TestContext({{"PageWidth"_param, 32}, {"PageHeight"_param, 8}}) {
    Set(settings);
    NameAllSlots();
    for (const int slot :
         {"StartDoc"_slot, "StartDoc2"_slot, "StartCrcPage"_slot, "EndCrcPage"_slot, "GrLine"_slot,
          "GrEnd"_slot, "DlGrLine"_slot, "DlGrEnd"_slot, "Text2"_slot})
      SetTemplate(slot, "");
    SetTemplate("Text"_slot, "{Data} ");
    AddFont({});
  }

  void DrawLine() {
    BeginJobOutput(*this);
    Pdev().PageState = PageStage::Elements;
    AddPageElement(*this, {0, 0, 9, 1}, LineShape{});
  }

  // Sends a page with dots at (17, 2) and (17, 5), or a blank one, and returns the output.
  std::string Send(bool blank = false) {
    std::array<uint8_t, 32> bits;
    bits.fill(0xFF);
    if (!blank) bits[2 * 4 + 2] = bits[5 * 4 + 2] = 0xBF;
    SendDrawnPage(*this, {.sizlBitmap = {32, 8}, .pvBits = bits.data(), .cjBits = 32, .lDelta = 4});
    return TakeOutput();
  }

  // Steps through one label of a label program that draws a line in each stage that allows it.
  // Returns the output with the number of each stage.
  std::string StepThroughLabel() {
    std::string trace;
    do {
      StepLabelPage(*this);
      const int stage = static_cast<int>(Pdev().PageState);
      trace += TakeOutput() + std::to_string(stage) + ' ';
      SetTemplate("HorzLine"_slot, "Line" + std::to_string(stage) + ' ');
      AddPageElement(*this, {0, 0, 9, 1}, LineShape{});
    } while (Pdev().PageState != PageStage::Idle && trace.size() < 1000);
    return trace;
  }
};

TEST(DrawnPage, GoesOutInTheOrderThatTheFamilyNeeds) {
  const std::pair<Settings, const char*> cases[] = {
      {{}, "StartPage BeforeGraphic GrStart AfterGraphic HorzLine EndPage "},
      {{{"Download"_param, 3}, {"DeleteGr"_param, 1}},
       "BeforeGraphic DlGrStart AfterGraphic StartPage DlGrRecall HorzLine EndPage "
       "DlGrDelete "},
      {{{"PassesRequired"_param, 2}},
       "StartPage BeforeGraphic GrStart AfterGraphic HorzLine EndPage "
       "HorzLine EndPage "},
      {{{"AdvancedDlg"_param, 241}},
       "StartPage HorzLine BeforeGraphic GrStart AfterGraphic EndPage "},
      {{{"AdvancedDlg"_param, 241}, {"GrMaxCount"_param, 1}},
       "StartPage HorzLine BeforeGraphic GrStart EndPage "},
      {{{"MCSlotType1"_param, kMemorySlot}, {"MCSlotSize1"_param, -1}},
       "StartPage BeforeGraphic HorzLine OUT OF MEMORY! EndPage "},
      {{{"MinVBlockSize"_param, 9}}, "StartPage "},
  };
  for (const auto& [settings, expected] : cases) {
    Page page(settings);
    for (int label = 0; label < (page->Param("MinVBlockSize"_param) > 8 ? 1 : 2); ++label) {
      page.DrawLine();
      EXPECT_EQ(page.Send(), std::string("ClearPrinter ") + expected);
    }
  }
}

TEST(DrawnPage, APrinterOfOneGraphicGetsTheInkedRowsWithTheLast) {
  Page page({{"GrMaxCount"_param, 1}});
  page.SetTemplate("GrStart"_slot, "{x},{y},{width},{height} ");
  EXPECT_EQ(page.Send(), "ClearPrinter StartPage BeforeGraphic 16,2,16,4 EndPage ");
  EXPECT_EQ(page.Send(true), "ClearPrinter StartPage BeforeGraphic EndPage ");
}

TEST(DrawnPage, ItsOneGraphicReachesDownToTheLastInkedRow) {
  constexpr int kRows = 1000;
  testing::TestContext page(
      {{"PageWidth"_param, 32}, {"PageHeight"_param, kRows}, {"GrMaxCount"_param, 1}},
      {{"GrStart"_slot, "{y},{height}"}});
  std::vector<uint8_t> bits(4 * kRows, 0xFF);
  bits[4 * 10] = bits[4 * 990] = 0;
  SendDrawnPage(
      page, {.sizlBitmap = {32, kRows}, .pvBits = bits.data(), .cjBits = 4 * kRows, .lDelta = 4});
  EXPECT_EQ(page.TakeOutput(), "10,981");
}

TEST(DrawnPage, ABatchIsCutOnceBehindItsLastLabel) {
  Page page({{"BatchCut"_param, 1}, {"Download"_param, 3}, {"DeleteGr"_param, 1}});
  page.SetTemplate("EndPage"_slot, "C {BatchCut?\"e\":\"\"+Cutter} A 1 ");
  page.SetTemplate("EndDoc"_slot, "EndDoc ");
  page.DrawLine();
  std::string job = page.Send() + '|';
  page.DrawLine();
  job += page.Send() + '|';
  EndJobOutput(page);
  EXPECT_EQ(job + page.TakeOutput(),
            "ClearPrinter BeforeGraphic DlGrStart AfterGraphic StartPage DlGrRecall HorzLine |"
            "C 9999 A 1 DlGrDelete "
            "ClearPrinter BeforeGraphic DlGrStart AfterGraphic StartPage DlGrRecall HorzLine |"
            "C e A 1 DlGrDelete EndDoc ");
}

TEST(DrawnPage, CountsLabelsAndSumsThePage) {
  // With a cut after the batch, the end of the page is sent later.
  for (const int batchCut : {0, 1}) {
    testing::TestContext context(
        {{"Quantity"_param, 5}, {"PrinterType"_param, 1020}, {"BatchCut"_param, batchCut}},
        {{"StartCrcPage"_slot, "<"},
         {"StartPage"_slot, "1234"},
         {"EndPage"_slot, "56789"},
         {"EndCrcPage"_slot, ">{CrcPage}"}});
    uint8_t blank[4] = {0xFF, 0xFF, 0xFF, 0xFF};
    SendDrawnPage(context, {.sizlBitmap = {32, 1}, .pvBits = blank, .cjBits = 4, .lDelta = 4});
    EXPECT_EQ(context->PageNum, 5);
    EXPECT_EQ(context->UniquePageNum, 1);
    EndJobOutput(context);
    EXPECT_EQ(context.TakeOutput(), "<123456789>" + std::to_string(0xFEE8));
  }
}

TEST(DrawnPage, TemplatesOfATextModeModelGetTheUsualEndOfTheLabel) {
  testing::TestContext context({{"Download"_param, 7}, {"CustomFonts"_param, 1}},
                               {{"EndPage"_slot, "{CustomEsc(1)}"}});
  uint8_t blank[4] = {0xFF, 0xFF, 0xFF, 0xFF};
  SendDrawnPage(context, {.sizlBitmap = {32, 1}, .pvBits = blank, .cjBits = 4, .lDelta = 4});
  EXPECT_EQ(context.TakeOutput(), "\r\n\f\r\n");
}

TEST(DrawnPage, EachInkIsAPictureOfItsOwn) {
  testing::TestContext context({{"PageWidth"_param, 8}, {"PageHeight"_param, 1}},
                               {{"GrStart"_slot, " {Color}:"}, {"GrLine"_slot, "{HEXSTR(Data)}"}});
  uint8_t band[4] = {0x21, 0x50, 0xF2, 0x11};
  SendDrawnPage(context, {.sizlBitmap = {8, 1},
                          .iBitmapFormat = platform::BMF_4BPP,
                          .pvBits = band,
                          .cjBits = 4,
                          .lDelta = 4});
  EXPECT_EQ(context.TakeOutput(), " 0:7B 1:BC");
}

TEST(LabelPage, StepsThroughTheStagesOfEachFamily) {
  const struct {
    Settings Model;
    const char *First, *Second;
  } cases[] = {
      {{},
       "ClearPrinter StartPage BeforeGraphic 5 AfterGraphic 7 Line7 EndPage 1 ",
       "StartPage BeforeGraphic 5 AfterGraphic 7 Line7 EndPage 1 "},
      {{{"Download"_param, 4}},
       "ClearPrinter BeforeGraphic 5 AfterGraphic 7 6 8 StartPage Line8 Line7 EndPage 1 ",
       "BeforeGraphic 6 8 StartPage Line8 Line7 EndPage 1 "},
      {{{"Download"_param, 4}, {"PrinterType"_param, 850}},
       "ClearPrinter BeforeGraphic 5 AfterGraphic 7 6 8 StartPage Line8 Line7 EndPage 1 ",
       "BeforeGraphic 6 8 StartPage Line8 EndPage 1 "},
      {{{"MCSlotType1"_param, 0x10}},
       "ClearPrinter StartPage BeforeGraphic OverlayStart 5 AfterGraphic 7 Line7 OverlayEnd 6 8 "
       "Line8 OverlayRecall EndPage 1 ",
       "StartPage BeforeGraphic 6 8 Line8 OverlayRecall EndPage 1 "},
      {{{"AdvancedDlg"_param, 241}, {"SendVariables"_param, 1}},
       "3 4 ClearPrinter StartPage 7 Line7 BeforeGraphic 5 AfterGraphic EndPage 1 ",
       "3 4 StartPage 7 Line7 BeforeGraphic 5 AfterGraphic EndPage 1 "},
      {{{"AdvancedDlg"_param, 514}},
       "ClearPrinter StartPage 5 7 Line7 6 8 Line8 EndPage StartPage 5 7 Line7 6 8 Line8 EndPage "
       "1 ",
       "StartPage 5 7 Line7 6 8 Line8 EndPage StartPage 5 7 Line7 6 8 Line8 EndPage 1 "},
  };
  for (const auto& c : cases) {
    Page page(c.Model);
    page->Model->MemoryCards[0].Flags = page->Param("MCSlotType1"_param);
    page.UsePrivateMode();
    EXPECT_EQ(page.StepThroughLabel(), c.First);
    EXPECT_EQ(page.StepThroughLabel(), c.Second);
  }
}

TEST(LabelPage, InverseAreasComeAfterWhatTheyInvert) {
  Page page({});
  page.UsePrivateMode();
  while (page->PageState != PageStage::FixedElements) StepLabelPage(page);
  page.TakeOutput();
  AddPageElement(page, {0, 0, 9, 9}, InverseShape{});
  AddPageElement(page, {0, 0, 9, 1}, LineShape{});
  StepLabelPage(page);
  EXPECT_EQ(page.TakeOutput(), "HorzLine Inverse EndPage ");
}

TEST(LabelPage, EachRecalledLabelHasAllPasses) {
  Page page({{"PassesRequired"_param, 2}});
  page.UsePrivateMode();
  page->CurrentRecallModes = 1;
  for (int label = 0; label < 2; ++label)
    EXPECT_EQ(page.StepThroughLabel(),
              "RecallStart 9 10 11 RecallEnd RecallStart 10 11 RecallEnd 1 ");
}

TEST(LabelPage, ClearsThePrinterOnceBeforeItGivesUpPictures) {
  Page page({{"Download"_param, 4}});
  page.UsePrivateMode();
  std::vector<int> stages;
  do {
    if (page->PageState == PageStage::Raster) page->FreeMem = -1;
    StepLabelPage(page);
    stages.push_back(static_cast<int>(page->PageState));
  } while (page->PageState != PageStage::Idle);
  EXPECT_EQ(stages, (std::vector{5, 7, 6, 2, 5, 7, 6, 8, 1}));
  EXPECT_TRUE(page.TakeOutput().ends_with("StartPage OUT OF MEMORY! EndPage "));
}

TEST(LabelPage, ABufferedJobKeepsAllItsLabels) {
  testing::TestContext context({{"AdvancedDlg"_param, 502}},
                               {{"StartDoc"_slot, "[]"}, {"EndPage"_slot, "label "}});
  context.UsePrivateMode();
  while (context->PageNum < 2) StepLabelPage(context);
  EndJobOutput(context);
  EXPECT_EQ(context.TakeOutput(), "000010label label ");
}

}  // namespace
}  // namespace thermdrv
