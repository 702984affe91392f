#include <gtest/gtest.h>
#include <sys/stat.h>

#include "base/fixed_text.h"
#include "driver/render/elements/custom_commands.h"
#include "driver/render/elements/element_params.h"
#include "driver/render/elements/graphic_numbers.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/shape_elements.h"
#include "driver/render/testing/test_device.h"

namespace thermdrv {
namespace {

using testing::Settings;
using testing::TestContext;

class Shapes : public TestContext {
 public:
  explicit Shapes(const Settings& settings = {})
      : TestContext(settings, {{"HorzLine"_slot, "H{x},{y},{width},{height} "},
                               {"VertLine"_slot, "V{x},{y},{width},{height} "},
                               {"Rect"_slot, "R{x},{y},{width},{height},{xThick},{yThick} "},
                               {"Ellipse"_slot, "E{xThick},{FillStyle} "},
                               {"Inverse"_slot, "I{x},{y},{width},{height},{Flag} "}}) {
    Pdev().PageState = PageStage::Elements;
  }
};

TEST(ElementQueue, ExpandsForEachPassAndCountsOnce) {
  TestContext context({{"PassesRequired"_param, 2}}, {{"Rect"_slot, "{CharNum}/{PassCount} "},
                                                      {"Text"_slot, "T{CharNum} "},
                                                      {"Ellipse"_slot, "{1/}"}});
  EXPECT_TRUE(EmitElementEscape(context, "Rect"_slot, kBoxElement));
  EXPECT_TRUE(EmitElementEscape(context, "Text"_slot, kTextElement));
  EXPECT_FALSE(EmitElementEscape(context, "Ellipse"_slot, kEllipseElement));
  EXPECT_TRUE(EmitElementEscape(context, "Rect"_slot, kBoxElement | kOverlayElement));
  EXPECT_EQ(context.TakeQueued(), "0/0 0/1 T1 T1 1/0 1/1 ");
  EXPECT_EQ(context->CurrentPass, 0);
  EXPECT_EQ(context->PageElementCount, 1);
  EXPECT_EQ(context->OverlayElementCount, 1);
}

TEST(ShapeElements, BoxesAndLinesFollowThePageAndTheModel) {
  const std::pair<Settings, const char*> cases[] = {
      {{{"BoxEnabled"_param, 1}}, "R10,20,100,50,2,3 V5,0,10,200 "},
      {{{"BoxEnabled"_param, 1}, {"BoxMaxThickY"_param, 1}, {"Orientation"_param, 3}},
       "R530,10,50,100,1,2 H400,5,200,10 "},
      {{}, "H10,20,100,2 H10,68,100,2 V10,20,3,50 V107,20,3,50 V5,0,10,200 "},
  };
  for (const auto& [settings, expected] : cases) {
    Shapes context(settings);
    EXPECT_TRUE(AddPageElement(context, {10, 20, 110, 70}, BoxShape{2, 3}));
    EXPECT_TRUE(AddPageElement(context, {5, 0, 15, 200}, LineShape{}));
    EXPECT_EQ(context.TakeQueued(), expected);
  }
}

TEST(ShapeElements, JoinTheOverlayOnlyInItsStageAndNeverWhenInverse) {
  Shapes context({{"EllMaxThick"_param, 4}});
  context->PageState = PageStage::Raster;
  EXPECT_FALSE(AddPageElement(context, {0, 0, 9, 9}, LineShape{}));

  context->PageState = PageStage::FixedElements;
  AddPageElement(context, {0, 0, 9, 9}, EllipseShape{9, 0, 2});
  AddPageElement(context, {0, 0, 9, 9}, InverseShape{});
  EXPECT_EQ(context->ElementQueue.at(0).Flags, kEllipseElement | kOverlayElement);
  EXPECT_EQ(context->ElementQueue.at(1).Flags, kInverseElement);
  EXPECT_EQ(context.TakeQueued(), "E4,2 I0,0,9,9,0 ");
}

TEST(StoredLabel, IsSentOnlyWhatHasChangedAfterItsPlaceIsCleared) {
  Shapes context({{"Download"_param, 5}, {"PrinterType"_param, 300}});
  context.UsePrivateMode();
  EXPECT_TRUE(ElementNeedsOutput(context, {10, 20, 30, 40}, "one", 7));
  EXPECT_FALSE(ElementNeedsOutput(context, {10, 20, 30, 40}, "one", 8));
  EXPECT_EQ(context.TakeOutput(), "");

  EXPECT_TRUE(ElementNeedsOutput(context, {10, 20, 50, 40}, "two", 9));
  EXPECT_EQ(context.TakeOutput(), "I10,20,20,20,1 ");
  EXPECT_EQ(context->Param("CharNum"_param), 7);

  const std::string tooLongToKeep(41, 'x');
  EXPECT_TRUE(ElementNeedsOutput(context, {}, tooLongToKeep, 9));
  EXPECT_TRUE(ElementNeedsOutput(context, {}, tooLongToKeep, 9));
}

TEST(GraphicNumbers, AnObjectKeepsItsNumberWhereTheModelSaysSo) {
  for (const auto& [keeps, second] : {std::pair{1, 0}, {0, 1}}) {
    TestContext context({{"UseSameID"_param, keeps}});
    context.UsePrivateMode();
    EXPECT_EQ(RegisterPageGraphic(context).Number, 0);
    EXPECT_EQ(RegisterPageGraphic(context).Number, second);
    EXPECT_EQ(FindPageGraphicByKey(context, 9001).Number, second + 1);
    EXPECT_EQ(FindPageGraphicByKey(context, 9001).Number, second + 1);
  }
}

TEST(GraphicNumbers, RunOnInTheRegistryAndWrap) {
  const std::u16string key = u"HKEY_CURRENT_USER\\Software\\Kovena\\Tamblor\\Thermal";
  testing::TestDevice device;
  device.StartPage();
  device.Set("AdvancedDlg"_param, 237);
  EXPECT_EQ(NextGraphicNumber(device), 0);
  EXPECT_EQ(platform::ReadRegistry(key, u"GraphMax")->AsDword(), 1000u);
  platform::WriteRegistry(key, u"GraphNum", platform::RegistryValue::Dword(1000));
  EXPECT_EQ(NextGraphicNumber(device), 1000);
  EXPECT_EQ(NextGraphicNumber(device), 1);
}

TEST(ElementParams, EachClockKeepsItsSequenceNumber) {
  TestContext context;
  context.AddVariable({.Number = 4});
  context.AddVariable({.Number = 9});
  std::vector<int32_t> numbers;
  for (const auto& [variable, offset] : {std::pair{9, 1}, {4, 1}, {9, 2}, {9, 0}, {5, 1}}) {
    context->ElementFont = variable;
    context->DateTimeOffset2 = offset;
    numbers.push_back(AssignDateTimeSequence(context));
  }
  EXPECT_EQ(numbers, (std::vector{0, 1, 0, -1, -1}));
}

TEST(CustomCommands, AreFilesTemplatesOrPlainText) {
  const base::testing::TemporaryFolder folder;
  base::WriteFileSafely(folder / "form", "from a file");
  ASSERT_EQ(mkfifo((folder / "pipe").c_str(), 0600), 0);
  constexpr int kOurs = 850;
  const std::tuple<uint16_t, std::string, const char*, int> cases[] = {
      {1, folder / "form", "from a file", 0},
      {1, folder / "pipe", "", 0},
      {1, "/dev/zero", "", 0},
      {2, "{PageWidth}", "800", 0},
      {3, "{PageWidth}", "{PageWidth}", 0},
      {4, "off", "", 0},
      {2, "O D\\r\\n", "O D\r\n", kOurs},
      {3, "O D", "O D\r\n", kOurs},
  };
  for (const auto& [kind, text, expected, printerType] : cases) {
    TestContext context({{"PrinterType"_param, printerType}});
    CustomCommands& commands = context->DevMode.Private.Commands[1];
    commands.Kinds[2] = kind;
    base::SetText(commands.Texts[2], text);
    SendCustomCommand(context, CustomCommand::AfterStartPage);
    EXPECT_EQ(context.TakeOutput(), expected) << text;
  }
}

}  // namespace
}  // namespace thermdrv
