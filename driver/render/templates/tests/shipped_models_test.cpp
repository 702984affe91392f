// Tests the templates in data/printers/ with the values that they get in a real job.
#include <gmock/gmock.h>

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/shape_elements.h"
#include "driver/render/graphics/graphic_object.h"
#include "driver/render/job/job.h"
#include "driver/render/page/page_frame.h"
#include "driver/render/symbologies/type_groups.h"
#include "driver/render/templates/tests/expansion.h"
#include "driver/render/testing/test_barcodes.h"
#include "driver/render/text/text_object.h"

namespace thermdrv::testing {
namespace {

using ::testing::HasSubstr;
using ::testing::Not;
using ::testing::StartsWith;

constexpr Rect kBox{20, 30, 120, 90};

const char* SampleData(int type) {
  if (IsEan13(type)) return "590123412345";
  if (IsEan8(type)) return "9638507";
  if (type == "UPC_A"_barcode) return "03600029145";
  if (type == "MAXICODE"_barcode) return "001840123456789text";
  return "425261";
}

// Returns a typical barcode font with a line of text, and with the check digit for EAN and UPC.
BarcodeFontRecord SampleFont(int16_t type) {
  return {.Type = type,
          .Linear = {80, 0x01030103, 2, IsEanOrUpc(type) ? 0x814 : 0x14},
          .Pdf417 = {.Height = 6, .Width = 2, .Security = 2, .Columns = 11, .Rows = 1},
          .DataMatrix = {.Width = 4, .Height = 4, .Columns = 48, .Rows = 16, .ECC = 200},
          .MaxiCode = {2},
          .QR = {2, 'M', 9, 4},
          .RSS = {80, 2, 2, 0x14}};
}

void DrawBarcodes(TestContext& context) {
  for (const ModelBarcode& barcode : context->Model->Barcodes) {
    // Aztec symbols cannot be printed with a barcode font.
    if (barcode.Type == "AZTEC"_barcode) {
      std::string record =
          BarcodeRecord(barcode.Type, AztecRecord{.Module = 4, .Correction = 23}, "425261");
      DrawBarcodeObject(context, kBox, ViewOf(record));
    } else {
      EmitTextObject(context, {.Position = kBox.TopLeft(),
                               .Font = AddBarcodeFont(context, SampleFont(barcode.Type)),
                               .Text = SampleData(barcode.Type),
                               .Map = true});
    }
  }
}

// Prints a label with every kind of element, and with texts in the first `fonts` fonts.
std::string PrintLabel(TestContext& context, int fonts) {
  context->DocNameAnsi = "Sample.lbl";
  StartPageOutput(context);
  const std::vector<uint8_t> dots(4 * 16, 0x55);
  context->PageState = PageStage::Raster;
  EmitGraphicObject(context, 16, 16, {dots.data(), 32, 16, 4});
  context->PageState = PageStage::Elements;
  for (int font = 1; font <= fonts; ++font)
    EmitTextObject(context,
                   {.Position = {20, 50}, .Font = font, .XExp = 17, .YExp = 40, .Text = "Text"});
  AddPageElement(context, {20, 30, 120, 32}, LineShape{});
  AddPageElement(context, {20, 30, 22, 90}, LineShape{});
  AddPageElement(context, kBox, BoxShape{2, 4});
  AddPageElement(context, kBox, EllipseShape{2});
  DrawBarcodes(context);
  SendPagePasses(context);
  EndJobOutput(context);
  SendPlainEscape(context, "TestPrint"_slot);
  return context.TakeOutput();
}

int CountLines(std::string_view job, const std::string& start) {
  int count = 0;
  for (size_t at = 0; (at = job.find("\n" + start, at)) != std::string_view::npos; ++at) ++count;
  return count;
}

// Turns on all options of the settings pages, to test the other branches of the templates.
Settings AllOptions() {
  Settings options = {{"Orientation"_param, 1}, {"NativeGr"_param, 0}, {"Cutter"_param, 2},
                      {"PauseLabel"_param, 1},  {"XOffset"_param, 10}, {"PeelOff"_param, 10},
                      {"Switch1"_param, 2}};
  for (const int number :
       {"Switch3"_param, "Switch4"_param, "Switch5"_param, "Switch6"_param, "Switch7"_param,
        "Switch8"_param, "Switch9"_param, "Switch10"_param, "Switch11"_param, "Switch16"_param})
    options.emplace_back(number, 1);
  return options;
}

TEST(ShippedModels, EachPrintsEverySlotAndBarcodeWithoutATemplateError) {
  for (int block = 0; block < kCDatBlockCount - 1; ++block)
    for (const Settings& settings : {Settings(), AllOptions()}) {
      const char* name = ModelBlocks()[block]->Name;
      SCOPED_TRACE(name);
      TestContext context(name, settings);
      const int fonts = context->Param("NumFonts"_param);
      ::testing::internal::CaptureStderr();
      const std::string job = PrintLabel(context, fonts);
      ASSERT_EQ(::testing::internal::GetCapturedStderr(), "");

      ASSERT_EQ(CountLines(job, "B"), std::ssize(context->Model->Barcodes));
      ASSERT_EQ(CountLines(job, "T"), fonts + 1);
      ASSERT_EQ(CountLines(job, "G"), 4);
      for (const char* picture : {"d ", "I", "e "})
        ASSERT_EQ(CountLines(job, picture), 1) << picture;
      // A parameter that the element does not set would appear in the job with one of these values.
      for (const char* unset : {"{32767}", "{32767*90}", "{UX(32767,0)}"})
        ASSERT_THAT(job, Not(HasSubstr(Expanded(context, unset))));
    }
}

TEST(ShippedModels, TheCommandsOfALabel) {
  TestContext context("ORVT104203");
  const std::string job = PrintLabel(context, 2);
  const size_t start = job.find("J Sample");
  EXPECT_EQ(job.substr(start, job.rfind("m m") - start),
            "J Sample\r\n"
            "S l1;0.00,0.00,50,53,104\r\n"
            "H 100,0,T,R0\r\n"
            "O P\r\n"
            "I2.00,2.00,0,1,1;CEF4000\r\n"
            "T2.50,6.26,0,3,5.00;Text\r\n"
            "T2.50,6.26,0,3,5.00,s;Text\r\n"
            "G2.50,3.75,0;R:12.51,0.25[F:100%]\r\n"
            "G2.50,3.75,0;R:0.25,7.51[F:100%]\r\n"
            "G2.50,3.75,0;R:12.51,7.51,0.50,0.25\r\n"
            "G8.76,7.51,0;C:6.26,3.75,0.25\r\n"
            "B2.50,3.75,0,aztec+EL23,0.50;425261\r\n"
            "B2.50,3.75,0,EAN13,10.01,0.25;5901234123457\r\n"
            "B2.50,3.75,0,EAN8,10.01,0.25;96385074\r\n"
            "B2.50,3.75,0,UPCA,10.01,0.25;036000291452\r\n"
            "B2.50,3.75,0,UPCE,10.01,0.25;4252614\r\n"
            "B2.50,3.75,0,2OF5INTERLEAVED,10.01,0.25,3;425261\r\n"
            "B2.50,3.75,0,CODE39,10.01,0.25,3;425261\r\n"
            "B2.50,3.75,0,CODE39FULL,10.01,0.25,3;425261\r\n"
            "B2.50,3.75,0,CODE128,10.01,0.25;[U:CODEA]425261\r\n"
            "B2.50,3.75,0,CODE128,10.01,0.25;[U:CODEB]425261\r\n"
            "B2.50,3.75,0,CODE128,10.01,0.25;[U:CODEC]425261\r\n"
            "B2.50,3.75,0,CODE128,10.01,0.25;[U:CODEC]425261\r\n"
            "B2.50,3.75,0,CODE128,10.01,0.25;[U:CODEC][U:FNC1]425261\r\n"
            "B2.50,3.75,0,EAN128,10.01,0.25;[U:CODEC]425261\r\n"
            "B2.50,3.75,0,CODABAR,10.01,0.25,3;425261\r\n"
            "B2.50,3.75,0,CODE93,10.01,0.25;425261\r\n"
            "B2.50,3.75,0,MSI,10.01,0.25,3;425261\r\n"
            "B2.50,3.75,0,2OF5INTERLEAVED,10.01,0.25,3;425261\r\n"
            "B2.50,3.75,0,PLESSEY,10.01,0.25,3;425261\r\n"
            "B2.50,3.75,0,postnet;425261\r\n"
            "B2.50,3.75,0,postnet;425261\r\n"
            "B2.50,3.75,0,pdf417+EL2,0.75,0.25,1;425261\r\n"
            "B2.50,3.75,0,micropdf417+COLS1,0.75,0.25;425261\r\n"
            "B2.50,3.75,0,datamatrix+ROWS16+COLS48,0.50;425261\r\n"
            "B2.50,3.75,0,eandatamatrix+ROWS16+COLS48,0.50;425261\r\n"
            "B2.50,3.75,0,maxicode+mode2;123456789,840,001,text[U:$04]\r\n"
            "B2.50,3.75,0,qrcode+ELM+MODEL2,0.50;425261\r\n"
            "B2.50,3.75,0,RSS14+TRUNCATED,10.01,0.25;425261\r\n"
            "A 1\r\n"
            "e IMG;CEF4000\r\n");
}

TEST(ShippedModels, AJobBeginsByCancellingWhatTheUserWantsToBeRidOf) {
  for (const auto& [jobs, command] :
       {std::pair(0, ""), std::pair(1, "\x1B\x63\r\n"), std::pair(2, "\x1Bt\r\n")}) {
    TestContext context("ORVT104203", {{"Switch14"_param, jobs}});
    BeginJobOutput(context);
    EXPECT_THAT(context.TakeOutput(), StartsWith(std::string(command) + "m m\r\n"));
  }
}

TEST(ShippedModels, TextIsSqueezedOnlyWhenItWasAskedFor) {
  TestContext context("ORVT104203");
  BeginJobOutput(context);
  const auto command = [&](int font, int em, int percent) {
    const int width = GetModelFont(context.Pdev(), font)->Width * em * percent / (200 * 100);
    EmitTextObject(context, {.Font = font, .XExp = width, .YExp = em, .Text = "a"});
    return context.TakeQueued();
  };
  for (int font = 1; font <= 8; ++font)
    for (int em = 3; em < 500; ++em)
      ASSERT_THAT(command(font, em, 100), Not(HasSubstr(",q"))) << em;
  EXPECT_THAT(command(1, 200, 50), HasSubstr(",q50;"));
  EXPECT_THAT(command(1, 200, 105), HasSubstr(",q105;"));
}

TEST(ShippedModels, APostalCodeOutsideTheUnitedStatesKeepsLettersAndZeros) {
  TestContext context("ORVT104203");
  for (const char* code : {"SW1A1A", "01067"}) {
    MaxiCodeRecord record{.Mode = 3, .Country = "276", .ServiceClass = "001", .Message = "a"};
    base::SetText(record.PostalCode, std::string(code) + ' ');
    EXPECT_THAT(Drawn(context, BarcodeRecord("MAXICODE"_barcode, record)),
                HasSubstr(std::string("+mode3;") + code + ",276,001,a"));
  }
}

TEST(ShippedModels, ContentIsPlainCountedOrAClock) {
  TestContext context("ORVT104203");
  const auto content = [&](const std::string& data) {
    const std::string command = Drawn(
        context, BarcodeRecord("CODE39"_barcode, ShortLinearRecord{.Bars = {80, 1, 3}}, data));
    return command.substr(command.find(';') + 1);
  };
  const std::string longest(kLongestTemplateValue - 1, '1');
  EXPECT_EQ(content(longest), longest + "\r\n");
  context->DateTimeOffset2 = 3;
  context->ElementKind = kDateField;
  EXPECT_EQ(content("MM"), "[MONTH02:0,3,0]\r\n");
  context->CountStep = 2;
  context->CountNum = 5;
  EXPECT_EQ(content("001"), "[SER:001,2,5]\r\n");
}

}  // namespace
}  // namespace thermdrv::testing
