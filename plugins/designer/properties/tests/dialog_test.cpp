// Tests the dialog as a whole, and its pages "General", "Fill & outline", "Gradient" and "Picture".
#include <QClipboard>
#include <QGuiApplication>
#include <QLineEdit>
#include <QTabWidget>
#include <QTest>
#include <QTextBrowser>

#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/arc.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"
#include "plugins/designer/properties/defaults/default_properties_dialog.h"
#include "plugins/designer/properties/general/geometry_fields.h"
#include "plugins/designer/properties/general/name_edit.h"
#include "plugins/designer/properties/tests/dialog_fixture.h"

namespace orv::testing {
namespace {

using ::testing::HasSubstr;
using ShapeDialog = PropertiesTest;

TEST(PageChoice, KeepsAPageThatFitsUnlessForced) {
  using enum TDialogPage;
  constexpr TSet kOfText{General, BrushPen, Text, Datasource};
  constexpr TSet kOfArc{General, BrushPen};
  EXPECT_EQ(ChoosePage(sdpsText, BrushPen, true, kOfText), BrushPen);
  EXPECT_EQ(ChoosePage(sdpsText, BrushPen, false, kOfText), Text);
  EXPECT_EQ(ChoosePage(sdpsBrushPen, Text, true, kOfArc), BrushPen);
  EXPECT_EQ(ChoosePage(sdpsBrushPen, Picture, true, kOfArc), General);
  EXPECT_EQ(ChoosePage(sdpsText, Text, true, {General, Barcode}), Barcode);
}

TEST_F(ShapeDialog, NamesTheObjectAndShowsOnlyItsPages) {
  const auto shown = [&](const char* className) {
    QStringList words;
    Edit(Put(className), [&] {
      words += Dialog->windowTitle();
      auto& tabs = *Dialog->findChild<QTabWidget*>("PgControl1");
      const int first = tabs.currentIndex();
      do {
        EXPECT_TRUE(tabs.isTabVisible(tabs.currentIndex()));
        words += tabs.tabText(tabs.currentIndex()).remove('&').left(4);
        QTest::keyClick(&tabs, Qt::Key_Tab, Qt::ControlModifier);
      } while (tabs.currentIndex() != first);
    });
    return words.join(',').toStdString();
  };
  EXPECT_EQ(shown("TzelText"), "Text properties: editing Text1,Gene,Fill,Text,Data");
  EXPECT_EQ(shown("TzelCircle"), "Circle properties: editing Circle1,Gene,Fill,Pict,Grad");
  EXPECT_EQ(shown("TzelPicture"), "Picture properties: editing Image1,Gene,Pict,Data");
  EXPECT_EQ(shown("TzelCounter"), "Counter properties: editing Counter1,Data,Gene");
  EXPECT_EQ(ShowShapeDlg(&Editor, Editor, Document, &Put("TzelRuvo"), sdpsGeneral).ModalResult,
            TModalResult::mrCancel);
}

TEST_F(ShapeDialog, TakesNoKeysForWhatItDoesNotShow) {
  const auto turnTo = [&](TDialogPage page) {
    Dialog->findChild<QTabWidget*>("PgControl1")->setCurrentIndex(int(page));
  };
  Edit(Put("TzelText"), [&] {
    ASSERT_TRUE(QTest::qWaitForWindowActive(Dialog));
    turnTo(TDialogPage::General);
    Labelled(*Dialog, "0°").setFocus();
  });
  Edit(Put("TzelCounter"), [&] {
    ASSERT_TRUE(QTest::qWaitForWindowActive(Dialog));
    turnTo(TDialogPage::Datasource);
    Field("Increment").Control().setFocus();
    turnTo(TDialogPage::General);
    EXPECT_TRUE(Dialog->focusWidget()->isVisible());
  });
}

TEST_F(ShapeDialog, HelpFollowsThePageAndNoTwoCaptionsShareAMnemonic) {
  Edit(Put<TzelText>(), [&] {
    Click("Help");
    auto& tabs = *Dialog->findChild<QTabWidget*>("PgControl1");
    tabs.setCurrentIndex(int(TDialogPage::Text));
    EXPECT_THAT(Dialog->findChild<QTextBrowser*>()->toPlainText().toStdString(),
                HasSubstr("Info about fonts"));
    QStringList keys;
    for (const QWidget* const widget : Dialog->findChildren<QWidget*>()) {
      const QKeySequence key = QKeySequence::mnemonic(widget->property("text").toString());
      if (widget->isVisible() && !key.isEmpty()) keys += key.toString();
    }
    EXPECT_GT(keys.size(), 12);
    EXPECT_EQ(keys.removeDuplicates(), 0);
  });
}

TEST_F(ShapeDialog, ANegativeAngleTurnsTheOtherWay) {
  auto& text = Put<TzelText>();
  Edit(text, [&] {
    auto& custom = dynamic_cast<QAbstractButton&>(Labelled(*Dialog, "Custom"));
    custom.click();
    auto& angle = *custom.parentWidget()->findChild<QDoubleSpinBox*>();
    angle.selectAll();
    QTest::keyClicks(&angle, "-45");
  });
  EXPECT_EQ(text.Rotation(), 315);
}

TEST(NameEdit, TakesOnlyWhatANameMayHold) {
  EXPECT_EQ(ArrangeNameToConvention("1st label-name"), "st_labelname");
  EXPECT_EQ(ArrangeNameToConvention(QString(40, 'a')).size(), 32);
  TNameEdit edit;
  QTest::keyClicks(&edit, " 1a b-2");
  EXPECT_EQ(edit.text(), "a_b2");
  QGuiApplication::clipboard()->setText("Label 1");
  QTest::keySequence(&edit, QKeySequence::Paste);
  EXPECT_EQ(edit.text(), "Label_1");
}

TEST_F(ShapeDialog, TheQuillanNameFollowsUntilItIsEdited) {
  auto& text = Put<TzelText>();
  Edit(text, [&] { Type("Object name", "Price"); });
  EXPECT_EQ(text.GetQuillanName(), "Price");
  Edit(text, [&] { Type("QuillanName", "P"); });
  Edit(text, [&] { Type("Object name", "Cost"); });
  EXPECT_EQ(text.Name() + text.GetQuillanName(), "CostP");
}

TEST_F(ShapeDialog, ARefusedNameOrPictureLeavesTheDialogOpenAndTheObjectAsItWas) {
  Put<TzelText>();
  auto& picture = Put<TzelPicture>();
  const QString before = Xml();
  Edit(
      picture,
      [&] {
        Type("LeftPos", 33);
        Type("Object name", "Text1");
        EXPECT_THAT(Refusal().toStdString(), HasSubstr("not unique"));
        Type("Object name", "Logo");
        Type("Filename", PathOf("missing.png"));
        EXPECT_THAT(Refusal().toStdString(), HasSubstr("missing.png"));
      },
      false);
  EXPECT_EQ(Xml(), before);
  EXPECT_EQ(UndoSteps(), 0);
}

TEST(GeometryFields, OneValueMovesTheOthersByTheRotation) {
  using enum TGeometryField;
  const struct {
    double Rotation;
    TGeometryField Changed;
    double Value;
    TGeometryField Follower;
    double Follows;
    double BaseLineShift;
  } kCases[] = {
      {0, Top, 12, Bottom, 17, 2},   {0, Width, 40, Right, 60, 0},   {0, Left, 21, Right, 51, 0},
      {90, Bottom, 50, Top, 20, 0},  {90, Width, 12, Top, 3, 0},     {90, Right, 53, Left, 23, 3},
      {180, Width, 40, Left, 10, 0}, {270, Width, 8, Bottom, 18, 0}, {90, Height, 7, Right, 27, 0}};
  for (const auto& each : kCases) {
    TGeometryFields fields{10, 20, 15, 50, 30, 5, each.Rotation};
    EXPECT_EQ(fields.Change(each.Changed, each.Value), each.BaseLineShift);
    EXPECT_EQ(fields[each.Follower], each.Follows) << &each - kCases;
  }
}

TEST_F(ShapeDialog, ARectangleIsMeasuredOutsideItsPenAndBottomWinsOverTop) {
  Document.LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  auto& box = Put<TzelRectangle>();
  box.Pen().SetWidth(1);
  Edit(box, [&] {
    EXPECT_NEAR(Field("LeftPos").Value<double>(), box.GetMMBounds().Left - 0.5, 0.001);
    Type("Width", 1);
    Type("LeftPos", 2);
    Type("TopPos", 0.1);
    Type("BottomPos", 2);
  });
  EXPECT_NEAR(box.GetMMBounds().Width(), 24.4, 0.001);
  EXPECT_NEAR(box.GetLeft(), 50.8, 0.001);
  EXPECT_NEAR(box.GetBottom(), 50.8, 0.001);
}

TEST_F(ShapeDialog, ATurnedRectangleIsSizedToWhatTheFieldsShow) {
  using enum TGeometryField;
  auto& box = Put<TzelRectangle>();
  for (const int angle : {0, 90, 180, 270, 360, 450, 540, 630}) {
    box.SetRotation(static_cast<float>(angle % 360));
    TGeometryFields shown = TGeometryFields::Of(box);
    shown.Change(Width, shown.Width + 7);
    shown.Change(Height, shown.Height + 4);
    if (angle >= 360) {
      shown.Change(Bottom, shown.Bottom + 3);
      shown.Change(Right, shown.Right + 2);
    }
    shown.SetShapeBounds(box);
    TGeometryFields found = TGeometryFields::Of(box);
    for (const TGeometryField field : {Top, Left, Bottom, Right, Width, Height})
      EXPECT_NEAR(found[field], shown[field], 0.001) << angle << ' ' << static_cast<int>(field);
  }
}

TEST_F(ShapeDialog, TheFieldsShowWhatTurningAndSizingGives) {
  using enum TGeometryField;
  const auto expectTheFieldsToHold = [&](const TZWDeShapeBase& object, TGeometryFields shown) {
    TGeometryFields found = TGeometryFields::Of(object);
    for (const TGeometryField field : {Top, Left, Bottom, Right, Width, Height})
      EXPECT_NEAR(found[field], shown[field], 0.01)
          << object.ClassName() << ' ' << shown.Rotation << ' ' << static_cast<int>(field);
  };
  for (const char* const name : {"TzelRectangle", "TzelText", "TzelEllipse", "TzelCircle",
                                 "TzelPolyLine", "TzelPolyBezier", "TzelArc", "TzelBC_Code128"}) {
    for (const int angle : {90, 180, 270, 30}) {
      TZWDeShapeBase& object = Put(name);
      if (angle == 30 && IsOneOf<TzelBarcode>(object)) continue;
      const auto turnAndEnter = [&](TSet<TGeometryField> entered) {
        TGeometryFields shown = TGeometryFields::Of(object);
        for (const TGeometryField field : entered) shown.Change(field, shown[field] + 3);
        shown.Turn(object, angle);
        object.SetRotation(static_cast<float>(angle));
        shown.SetShapeBounds(object);
        expectTheFieldsToHold(object, shown);
      };
      turnAndEnter({});
      object.SetRotation(0);
      turnAndEnter({Left, Top});
    }
  }
  auto& circle = Put("TzelCircle");
  TGeometryFields shown = TGeometryFields::Of(circle);
  shown.Change(Width, 7);
  shown.SetShapeBounds(circle);
  expectTheFieldsToHold(circle, shown);
}

TEST_F(ShapeDialog, AnArcShowsTheAnglesThatItsRotationGivesIt) {
  auto& arc = Put<TzelArc>();
  Edit(arc, [&] {
    Enter(Labelled(*Dialog, "90°"), true);
    Enter(Labelled(*Dialog, "180°"), true);
    EXPECT_EQ(Field("StartAngle").Value<int>(), 180);
    Type("EndAngle", 300);
  });
  EXPECT_EQ(arc.GetStartAngle(), 180);
  EXPECT_EQ(arc.GetEndAngle(), 300);
}

TEST_F(ShapeDialog, FillOutlineAndGradientColorsAreCoupled) {
  auto& box = Put<TzelRectangle>();
  Edit(
      box,
      [&] {
        Type("Style", int(TBrushStyle::bsClear), 1);
        Type("Color", int(clRed), 1);
        EXPECT_EQ(Field("Style", 1).Value<TBrushStyle>(), TBrushStyle::bsSolid);
        EXPECT_EQ(Field("ColorBegin").Value<TColor>(), clRed);
        Type("LineSize", 0.123);
      },
      true, sdpsBrushPen);
  EXPECT_EQ(box.Pen().Color(), clRed);
  EXPECT_FLOAT_EQ(box.Pen().Width(), 0.12f);
  Edit(
      box,
      [&] {
        Click("Link colors");
        Type("ColorBegin", int(clLime));
        Type("Color", int(clNone));
      },
      true, sdpsBrushPen);
  EXPECT_EQ(box.Brush().GetColor(), clLime);
  EXPECT_EQ(box.Pen().Color(), clNone);
}

TEST_F(ShapeDialog, APictureComesFromTheGalleryIsReadAgainAndRemoved) {
  auto& picture = Put<TzelPicture>();
  Host.PictureFilename = PictureFile("logo.png", 8);
  Edit(
      picture, [&] { Click("Gallery"); }, true, sdpsImage);
  PictureFile("logo.png", 16);
  Edit(picture, [&] { Type("KeepRatio", false); });
  EXPECT_EQ(picture.Picture().Width(), 8);
  Edit(
      picture, [&] { Click("Gallery"); }, true, sdpsImage);
  EXPECT_EQ(picture.Picture().Width(), 16);
  Edit(
      picture, [&] { Click("Remove picture"); }, true, sdpsImage);
  EXPECT_TRUE(picture.Picture().Empty());
}

TEST_F(ShapeDialog, ALayersDefaultsAreWrittenOnlyOnOK) {
  TZWDeLayer& layer = *Document.GetActiveLayer();
  TzelLayerObjectsDefaultProperties& defaults = layer.ObjectsDefaultProperties();
  defaults.Font.Size = 3.456f;
  for (const bool confirm : {false, true}) {
    WhenShown(
        [](QDialog& dialog) {
          Enter(Labelled(dialog, "Color"), int(clRed));
          Enter(Labelled(dialog, "Size"), 1.5);
          Press(dialog, "Color management");
        },
        confirm);
    ShowObjectsDefaultsProperties(&Editor, layer, defaults);
    EXPECT_EQ(defaults.Brush.Color == clRed, confirm);
    EXPECT_EQ(defaults.Pen.Width == 1.5f, confirm);
    EXPECT_EQ(defaults.ColorManagementProperties.SplitColor() == clLime, confirm);
    EXPECT_EQ(Document.UserSettings().PictureSplitCustomColors.contains("ColorA=00FF00"), confirm);
  }
  EXPECT_EQ(defaults.Font.Size, 3.456f);
}

}  // namespace
}  // namespace orv::testing
