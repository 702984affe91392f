#include "model/document/settings/label_paper.h"
#include "model/testing/document_fixture.h"

namespace orv::testing {
namespace {

using SettingsTest = DocumentTest;
using enum TzelLayoutOrientation;

TEST(LayoutSize, IsExchangedAtRightAngles) {
  const struct {
    TzelLayoutOrientation Orientation;
    int Rotation, Angle, Width;
  } cases[] = {{zelLayLandscape, 0, 90, 2},
               {zelLayLandscape, 270, 0, 1},
               {zelLayPortrait, -90, -90, 2},
               {zelLayPortrait, 450, 450, 1}};
  for (const auto& [orientation, rotation, angle, expectedWidth] : cases) {
    int width = 1;
    int height = 2;
    EXPECT_EQ(GetLayoutSizeAgainstRotation(orientation, rotation, width, height), angle);
    EXPECT_EQ(width, expectedWidth);
  }
}

TEST_F(SettingsTest, ANewLayoutWritesOnlyWhatItMust) {
  QStringList names;
  const TParsed parsed(XmlOf(Document.LayoutProperties()));
  for (const pugi::xml_node child : pugi::xml_node(parsed))
    names += QString("%1=%2").arg(child.name(), child.child_value());
  EXPECT_EQ(names.join(' '),
            "MeasuringUnit=0 OffsetX=0 OffsetY=0 PageWidth=100 PageHeight=53 Height=50 "
            "RoundedCorner=0 Width=100 Description= DisplayName= DefaultGap=3 ShowLaserParams=0 "
            "Orientation=0 MediaType=0 AutoFontDownload=1 FileNameEncoding=0 DefExt=.jpg Margins= "
            "Media= LayoutGrid=");
}

TEST_F(SettingsTest, MissingElementsResetSomeValuesAndKeepOthers) {
  TzelLayoutProperties& layout = Document.LayoutProperties();
  layout.SetGap(7);
  layout.SetPageWidth(80);
  layout.SetLayoutOrientation(zelLayLandscape);
  layout.LoadFromXML(TParsed("<o/>"));
  EXPECT_EQ(layout.Gap(), 3);
  EXPECT_EQ(layout.LayoutOrientation(), zelLayPortrait);
  EXPECT_EQ(layout.PageWidth(), 80);

  TzelUserSettings& settings = Document.UserSettings();
  settings.CustomColors = {"ColorA=FF0000"};
  settings.SetRulersSize(30);
  settings.LoadFromXML(TParsed("<o/>"));
  EXPECT_EQ(settings.GridGroupColor(), clInactiveCaption);
  EXPECT_TRUE(settings.CustomColors.isEmpty());
  EXPECT_EQ(settings.RulersSize(), 30);
}

TEST_F(SettingsTest, SomeSettersReportOnlyInsideABatch) {
  TzelLayoutProperties& layout = Document.LayoutProperties();
  int reports = 0;
  layout.OnLayoutPropertiesChanged = [&](auto*, auto) { ++reports; };
  layout.SetGap(4);
  layout.SetBeforeJob("head.prn");
  layout.LayoutGrid().SetColumnsGap(2);
  EXPECT_EQ(layout.PageHeight(), 54);
  EXPECT_EQ(layout.PageWidth(), 102);
  EXPECT_FALSE(Document.IsModified());
  {
    const TItemUpdate update(layout);
    layout.SetGap(5);
  }
  EXPECT_EQ(layout.PageHeight(), 54);
  layout.Margins().SetLeft(1);
  layout.SetMessageTimeout(-5);
  EXPECT_EQ(reports, 3);
  EXPECT_TRUE(Document.IsModified());
}

TEST_F(SettingsTest, NamesAndWidthsAreDerived) {
  TzelLayoutProperties& layout = Document.LayoutProperties();
  Document.SetFileName("/labels.d/My long label.zel");
  EXPECT_EQ(layout.StandaloneName(), "MYLONGLA");
  EXPECT_EQ(layout.DBStorageName(), "Mylonglabel");
  layout.SetDefaultPictureExt("png");
  layout.SetDefaultPicturePath("/pictures");
  EXPECT_EQ(layout.DefaultPicturePath() + layout.DefaultPictureExt(), "/pictures/.png");

  layout.SetWidth(40);
  layout.LayoutGrid().SetColumns(3);
  layout.LayoutGrid().SetColumnsGap(2);
  EXPECT_EQ(layout.GetGlobalWidth(), 118);
  EXPECT_EQ(layout.GetGlobalPageWidth(), 126);

  layout.SetHeight(25);
  layout.Margins().SetLeft(1);
  for (const auto orientation :
       {TzelLayoutOrientation::zelLayPortrait, TzelLayoutOrientation::zelLayLandscape}) {
    layout.SetLayoutOrientation(orientation);
    EXPECT_EQ(PaperOf(layout, 0), QSizeF(125, 25));
    EXPECT_EQ(PaperOf(layout, 90), QSizeF(80, 40));
  }
}

TEST_F(SettingsTest, UserSettingsAreCopiedQuietlyAndSurviveTheFile) {
  TzelUserSettings edited;
  edited.SetLabelColor(clLime);
  edited.SetHottrackLineStyle(TPenStyle::psDot);
  edited.CustomColors = {"ColorA=FF0000", "ColorB=00FF00"};
  edited.DesignGuides.Add(TZWDeGuideType::zwgtVertical, 12);
  edited.DefaultFontHeight = 5;
  QImage picture(4, 4, QImage::Format_RGB32);
  picture.fill(Qt::red);
  edited.BackgroundPicture().Picture().SetImage(picture);

  Document.UserSettings().Assign(edited);
  EXPECT_FALSE(Document.IsModified());
  const auto loaded = Reload();
  const QString stored = XmlOf(loaded->UserSettings());
  EXPECT_EQ(stored.mid(stored.indexOf('>')), XmlOf(edited).mid(XmlOf(edited).indexOf('>')));
  EXPECT_TRUE(stored.contains("<RulersColor>-16777201</RulersColor>"));

  loaded->UserSettings().BackgroundPicture().Picture().SetImage(picture.scaled(2, 2));
  EXPECT_TRUE(loaded->IsModified());
}

}  // namespace
}  // namespace orv::testing
