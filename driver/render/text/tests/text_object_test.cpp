#include "driver/render/text/text_object.h"
#include "driver/modeldb/parameters/families.h"

#include <gtest/gtest.h>

#include "driver/modeldb/text/fields.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using testing::Settings;

constexpr DeviceFont kFixedFont = {.Height = 20, .Width = 10, .Descent = 4, .MaxPitch = 5};

class Texts : public testing::TestContext {
 public:
  Texts(const Settings& settings, const char* text, const DeviceFont& font = kFixedFont)
      : TestContext(settings, {{"Text"_slot, text}}) {
    AddFont(font);
  }

  std::string Emit(TextObject text) {
    text.Font = 1;
    EmitTextObject(*this, text);
    return TakeQueued();
  }
  std::string Emit(std::string_view text) { return Emit(TextObject{.Text = text}); }
};

TEST(TextObject, NamesThePointThatThePrinterExpects) {
  const struct {
    Settings Model;
    TextObject Text;
    const char* Expected;
  } cases[] = {
      {{{"FontTopPos"_param, 1}}, {}, "100,200,0"},
      {{{"FontTopPos"_param, 2}}, {}, "100,240,0"},
      {{{"FontTopPos"_param, 3}}, {}, "100,232,0"},
      {{{"FontTopPos"_param, 3}}, {.LineCount = 2}, "100,282,0"},
      {{{"FontTopPos"_param, 3}}, {.Rotation = 1}, "132,250,1"},
      {{{"FontTopPos"_param, 3}, {"Orientation"_param, 2}}, {}, "700,368,2"},
      {{{"FontTopPos"_param, 5}, {"TopDown"_param, 1}}, {}, "100,358,0"},
      {{{"FontTopPos"_param, 0}}, {}, "100,210,0"},
      {{{"FontTopPos"_param, 1}, {"FntEnabled"_param, 0xC000}},
       {.Flags = kCentredText},
       "250,200,0"},
      {{{"FontTopPos"_param, 4}, {"FntEnabled"_param, 0x8000}},
       {.Rotation = 2, .Flags = kRightAlignedText},
       "400,200,2"},
      {{{"FontTopPos"_param, 1}}, {.Flags = kRightAlignedText}, "100,200,0"},
      {{{"FontTopPos"_param, 1}, {"PrinterType"_param, 1140}}, {}, "200,700,1"},
  };
  for (auto [model, text, expected] : cases) {
    text.Position = {100, 200};
    text.Width = 300, text.Height = 50, text.YExp = 2;
    text.Text = "a", text.Map = true;
    EXPECT_EQ(Texts(model, "{x},{y},{Rot}").Emit(text), expected);
  }
}

TEST(TextObject, TellsWhenTheFontIsThatOfTheTextBefore) {
  Texts context({}, "{Repeated}");
  std::string told = context.Emit("a");
  told += context.Emit("b");
  told += context.Emit({.XExp = 2, .Text = "c"});
  EXPECT_EQ(told, "010");
}

TEST(TextObject, TrailingSpacesAndEmptyTextsAreALabelProgramsToKeep) {
  Texts context({{"SendEmptyElements"_param, 1}}, "<{Data}>");
  EXPECT_EQ(context.Emit("ab  "), "<ab>");
  EXPECT_EQ(context.Emit("  "), "");
  context.UsePrivateMode();
  EXPECT_EQ(context.Emit("ab  "), "<ab  >");
  EXPECT_EQ(context.Emit(""), "<>");
}

TEST(TextObject, ConvertsUnicodeAsTheFontNeeds) {
  const struct {
    int32_t PrinterType;
    int16_t CodePage;
    std::u16string_view Text;
    const char* Expected;
  } cases[] = {
      // The last byte looks like a space, but belongs to a UTF-16 character.
      {850, -1, u"1\u20AC ", "16:3100AC20"},
      {850, -1, u"\u0627", "24:2706"},
      {1, 932, u"\u65E5a", "16:93FA61"},
      {1, 2022, u"\uFF71a", "16:B161"},
  };
  for (const auto& c : cases) {
    Texts context({{"PrinterType"_param, c.PrinterType}}, "{Flag/65536}:{HEXSTR(Data)}",
                  {.Codepage = c.CodePage, .Unicode = 1, .UnicodeEncoding = 1});
    EXPECT_EQ(context.Emit(BytesOfUtf16(c.Text)), c.Expected);
  }
}

TEST(TextObject, FontAndFieldChooseTheCommand) {
  Texts context({}, "Text:{Flag}:{Data} ");
  context.SetTemplate("Text2"_slot, "Text2");
  context.SetTemplate("TextRFID"_slot, "Tag:{RFIDReadData}:{RFIDReadID}");
  context.SetTemplate("RecallElement"_slot, "Recall:{Flag}:{Data}");
  context->Model->TimePictures = {"hh:mm|[H]:[M]"};
  context->ElementKind = kTimeField;
  EXPECT_EQ(context.Emit("hh:mm"), "Text:1:[H]:[M] Text2");

  context->ElementKind = kTagIdField;
  context->RfidElementFieldType = 4;
  EXPECT_EQ(context.Emit("id"), "Tag:1:1");
  EXPECT_EQ(context.Emit("id"), "Tag:0:1");
  EXPECT_EQ(context->FieldFlags, 4);

  DeviceFont& font = context->Model->Fonts[0];
  font.CardSlot = 2;
  font.RecallTemplate = AppendToStringPool(context->Model->RecallTemplates, "Card:{MCID}");
  EXPECT_EQ(context.Emit("a"), "Card:2");

  context->CurrentRecallModes = 1;
  EXPECT_EQ(context.Emit("a"), "");
  EXPECT_EQ(context.TakeOutput(), "Recall:301:a");

  font.BarcodeFont = 0;
  EXPECT_EQ(context.Emit("123"), "");
  EXPECT_EQ(context->BarcodeTextRuns.at(0).Text, "123");
}

TEST(TextObject, PrintsAVariableAsALabelProgramDefinedIt) {
  Texts context({{"AdvancedDlg"_param, 203}, {"EscapingType"_param, 7}}, "{Flag/65536}:{Data}");
  context.UseLabelProgram(kExportToForm);
  context.AddVariable({.Kind = kInputVariable, .Number = 1, .Value = "\"a\"", .PrintOptions = {1}});
  context.AddVariable({.Kind = kConcatVariable, .Number = 2, .Prefix = "No. "})
      .Values[kConcatValue] = "\033\033#003001";
  context->ElementFont = 1;
  EXPECT_EQ(context.Emit("sample"), "0:\\\"a\\\"");
  EXPECT_EQ(context.Emit("\033\033#003001"), "0:\033\033#009001ESC007");
  context->ElementFont = 2;
  EXPECT_EQ(context.Emit("sample"), "256:\"No. \"V00");
}

TEST(TextObject, TextBetweenFieldMarkersIsRawData) {
  Texts context({{"AdvancedDlg"_param, 201},
                 {"Switch7"_param, 1},
                 {"Switch8"_param, 0x247B0000},
                 {"Switch9"_param, 0x7D240000}},
                "<{Data}>");
  EXPECT_EQ(context.Emit("${^XA}$"), "^XA\n");
  EXPECT_EQ(context.Emit("${_1B}$"), "\033");
  EXPECT_EQ(context.Emit("${open"), "<${open>");
}

TEST(TextObject, OneFamilyFillsInTheTimeOfProduction) {
  EXPECT_EQ(Texts({{"AdvancedDlg"_param, kIndustrial}}, "{Data}").Emit("(8008)000000000000"),
            "(8008)[YY][MONTH02][DAY02][H024][MIN][SEC]");
}

}  // namespace
}  // namespace thermdrv
