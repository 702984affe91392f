#include <gmock/gmock.h>

#include "base/safe_file.h"
#include "model/testing/document_fixture.h"
#include "packages/aux/script_merge/tests/integrator.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using TElement = TzelCurrentLineElmProperties;

// A parser that records what each statement reports.
class TListingParser : public TZelBasicScriptToObjectsDBParser {
 public:
  std::vector<TElement> Elements;

 private:
  void GetInstructionResult(const QStringList&, QString&) override { Elements.push_back(Element); }
};

class BasicParserTest : public DocumentTest {
 protected:
  BasicParserTest() {
    Parser.OnError = [this](const QString& message, auto...) { Errors += message; };
    Parser.OnVarNotFound = [this](const QString& name) { Missing += name; };
    Parser.OnGetVarStrValue = [](const QString& name, QString& value) {
      if (name == "Known") value = "255";
      return name == "Known";
    };
    Parser.SetInstructionFileName(DefaultInstructionFile());
    Parser.LogosPath = PathOf("");
  }

  TElement Read(const QString& statements) {
    Parser.Elements = {{}};
    Parser.Translate("Sub Main\r\n" + statements + "\r\nEnd Sub");
    return Parser.Elements.back();
  }

  TListingParser Parser;
  QStringList Missing;
};

TEST_F(BasicParserTest, ReadsTheArgumentsOfEveryCommand) {
  TElement e = Read(R"(ZEL.Circle(5, 10, 20, "2,5", 2, 0, 359.5, "true"))");
  EXPECT_EQ(std::tuple(e.Origin, e.x, e.y, e.Width, e.Height, e.EndAngle, e.Fill),
            std::tuple(TZWDeShapeRefPos::zwrpTopRight, 10, 20, 5, 4, 360, true));
  e = Read(
      R"x(Call dcs.Text(1, 0, 0, "It's (a, b)", "Arial", 3, 0.5, 700, TRUE, 0, 0, 40) ' fits)x");
  EXPECT_EQ(std::tuple(e.Text, e.FontName, e.ExtraSpace, e.FontStyle.Size(), e.MaxWidth),
            std::tuple("It's (a, b)", "Arial", 50, 2, 40));
  e = Read(R"(ZEL.Barcode(1, 0, 0, "12", "CODE39", 8, 0.3, 2.5))");
  EXPECT_EQ(std::tuple(e.Text, e.BCParams.Interpretation, e.BCParams.Ratio, e.ProfileIndex),
            std::tuple("\"12\"", true, 2.5, -1));
  EXPECT_STREQ(e.BCodeClass->Name, "TzelBC_Code39");
  EXPECT_FALSE(Read("ZEL.Barcode(1, 0, 0, Known, Code39, 8, 0.3, 2.5)").BCParams.Interpretation);
  e = Read("ZEL.DataMatrix(1, 0, 0, Unknown, 0.4, 2, 1, 1, 3)");
  EXPECT_EQ(std::tuple(e.VarName, e.ProfileIndex, e.BCParams.PrintAsRectangle, e.BCParams.Border),
            std::tuple("Unknown", 2, true, 3));
  e = Read("ZEL.Rectangle_Rounded(1, 0, 0, 4, 5, 1, FALSE, 0.5)");
  EXPECT_EQ(std::tuple(e.Height, e.RoundedRadius, e.Fill, e.LineThickness),
            std::tuple(5, 1, false, 0.5));
  e = Read("ZEL.Rotation(-90)\nZEL.Rectangle_Filled(1, 0, 0, 4, 5)");
  EXPECT_EQ(std::tuple(e.Rotation, e.Fill, e.LineThickness), std::tuple(270, true, -1));
  EXPECT_EQ(Read("ZEL.PenColor(\"$00FF00\")").Color, TColor{0xFF00});
  EXPECT_EQ(Read("ZEL.BrushColor(Known)").Color, TColor{255});

  Parser.CoordsOrigin = TZWDeRulersOrigin::zwrulOrigCenter;
  Parser.LayoutWidth = 100;
  Parser.LayoutHeight = 50;
  e = Read("ZEL.Vector(-50, 25, 10, -5)");
  EXPECT_EQ(std::tuple(e.x, e.y, e.x1, e.y1), std::tuple(0, 0, 60, 30));
  EXPECT_EQ(Parser.CalcCoordBaseRef(9, 0, 0, 10, 4), TPointF(45, 27));
  EXPECT_THAT(Errors, ElementsAre());
  EXPECT_THAT(Missing, ElementsAre("Unknown"));
}

TEST_F(BasicParserTest, FindsPicturesOnlyInTheirFolder) {
  for (const char* const name : {"logo.jpg", "plan.plt"}) base::WriteFileSafely(Folder / name, "");
  EXPECT_EQ(Read(R"(ZEL.Image(1, 0, 0, "C:\art\logo"))").Text, PathOf("logo.jpg"));
  EXPECT_EQ(Read(R"(ZEL.Image(1, 0, 0, "../../x.PNG"))").Text, PathOf("x.PNG"));
  const TElement drawing = Read(R"(ZEL.ImportHPGL(1, 0, 0, "plan"))");
  EXPECT_EQ(std::tuple(drawing.Text, drawing.VectorFileKind),
            std::tuple(PathOf("plan.plt"), TVectorFileKind::vfkPlt));
}

TEST_F(BasicParserTest, TakesOnlyListedStatementsBehindSubMain) {
  Parser.Translate(
      "ZEL.Rotation(1)\n' Sub Main\nZEL.Rotation(2)\nPublic sub main()\n' ZEL.Rotation(3)\n"
      "ZEL.Unlisted(4)\nIf False Then ZEL.Rotation(5)\nEnd Sub : ZEL.Rotation(6)\nZEL.Rotation(7)");
  ASSERT_EQ(Parser.Elements.size(), 2);
  EXPECT_EQ(Parser.Elements[0].Rotation + Parser.Elements[1].Rotation, 12);
  EXPECT_FALSE(Parser.TranslationError());
}

TEST_F(BasicParserTest, AFaultyStatementEndsTheTranslation) {
  for (const auto& [statement, message] : std::initializer_list<std::pair<QString, const char*>>{
           {"ZEL.Circle 5", "Syntax error in line ZEL.Circle 5"},
           {"ZEL.Text(1, 0, 0, , Arial, 3, 0, 0)", "Syntax error"},
           {"ZEL.ActiveLayer(" + QString(1025, 'a') + ")", "Syntax error"},
           {"ZEL.Vector(0, 0, nan, 0)", "Merge : 'nan' is not a valid number ZEL.Vector"},
           {"ZEL.Barcode(1, 0, 0, Known, Morse, 8, 1, 2)", "Morse: kind of barcode not supported"},
           {"ZEL.Image(1, 0, 0, \"logo.xyz\")", "logo.xyz not found or unknown kind"},
           {"ZEL.Image(1, 0, 0, \"logo\")", "logo.jpg not found"}}) {
    Errors.clear();
    EXPECT_EQ(Read(statement + "\nZEL.Rotation(90)").Rotation, 0);
    EXPECT_TRUE(Parser.TranslationError());
    EXPECT_THAT(Errors.join('|').toStdString(), HasSubstr(message));
  }
}

TEST_F(BasicParserTest, WithoutAnInstructionListNothingCountsAsTranslated) {
  TListingParser parser;
  EXPECT_THROW(parser.Translate(QString()), EzelBasicXMLMergeExcept);
  parser.OnGetVarStrValue = Parser.OnGetVarStrValue;
  parser.SetInstructionFileName(PathOf("missing.txt"));
  parser.Translate("Sub Main\nZEL.Rotation(1)");
  EXPECT_TRUE(parser.TranslationError());
}

TEST_F(BasicParserTest, FitsATextByNarrowingAndThenByLowering) {
  auto& text = Add<TzelText>();
  text.TextFont().SetHeight(10);
  text.SetText("Stainless steel");
  const float width = text.GetWidth();
  Parser.MinCompFactor = 0.6f;
  Parser.VerifyTextWidth(text, width * 0.8f);
  EXPECT_EQ(std::tuple(text.Squeeze(), text.FontHeight()), std::tuple(80, 10));
  Parser.VerifyTextWidth(text, width * 0.3f);
  EXPECT_NEAR(text.GetWidth(), width * 0.3f, 0.5);
  EXPECT_NEAR(text.FontHeight(), 4.9, 0.2);
}

TEST_F(BasicParserTest, ReadsLaserProfilesByTheirPublishedNames) {
  base::WriteFileSafely(
      Folder / "laser.xml",
      "<Laser_Configuration><Laser_Configuration><FL_Job><Profiles><o/><o>"
      "<CurrentProfile>1</CurrentProfile><MarkingMode>2</MarkingMode>"
      "<Fill><MarkFill>True</MarkFill></Fill><Profiles><o/><o><Power>12,5</Power></o></Profiles>"
      "</o></Profiles></FL_Job></Laser_Configuration></Laser_Configuration>");
  Parser.ConfigFileName = PathOf("laser.xml");
  Parser.DPLParams.emplace_back();
  Parser.ReadConfigFile();
  ASSERT_EQ(Parser.FLParams.size(), 2);
  TzelFLParams& second = *Parser.FLParams[1];
  EXPECT_EQ(std::tuple(second.CurrentProfile(), second.MarkingMode(), second.Fill().MarkFill()),
            std::tuple(1, TzelMarkingMode::zelMM2Pass, true));
  EXPECT_EQ(second.Profiles().GetItem(1).Power(), 12.5);
  EXPECT_EQ(Parser.DPLParams.size(), 1);
}

}  // namespace
}  // namespace orv::testing
