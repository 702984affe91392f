// Tests the effects of a frame's commands on the selection, the clipboard and the records.
#include <QClipboard>
#include <QMimeData>
#include <QWheelEvent>

#include "drawing/containers/shape_tree.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/testing/compare_geometry.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/testing/full_label.h"
#include "plugins/designer/frame/arrange.h"
#include "plugins/designer/frame/clipboard.h"
#include "plugins/designer/frame/formatting.h"
#include "plugins/designer/frame/surface_settings.h"
#include "plugins/designer/frame/tests/frame_fixture.h"

namespace orv::testing {
namespace {

TEST_F(FrameTest, EachCommandOnASelectionIsOneStepOfUndo) {
  using E = TZWDeEditor;
  const TzelLayoutProperties& layout = Model.LayoutProperties();
  const std::function<void(E&)> commands[] = {
      AlignAllLeft,
      AlignAllCenter,
      AlignAllRight,
      AlignAllTop,
      AlignAllMiddle,
      AlignAllBottom,
      RemoveLinks,
      RotateLeft,
      RotateRight,
      ArrangeGroup,
      ArrangePack,
      [&](E& e) { AlignHorizontallyOverWidth(e, layout); },
      [&](E& e) { AlignVerticallyOverHeight(e, layout); },
      [](E& e) { SetFont(e, "Monospace 821"); },
      [](E& e) { SetFontSize(e, 7); },
      [](E& e) { SetFontSqueeze(e, 60); },
      [](E& e) { SetFontAttribute(e, TFontStyle::fsBold, true); },
      [](E& e) { AlignTextHorizontally(e, TAlignment::taCenter); },
      [](E& e) { SetPenColor(e, clRed); },
      [](E& e) { SetBrushColor(e, clRed); },
      [](E& e) { SetPenSize(e, 2); },
      [](E& e) { SetPenStyle(e, TPenStyle::psDot); },
      [](E& e) { SetBrushStyle(e, TBrushStyle::bsCross); },
      [](E& e) { SetInvisible(e, true); }};
  AddBox({20, 30, 60, 90});
  auto& source = AddText("one", 100, 100);
  AddText("", 150, 170).DataLink().SetVariable(&source);
  const QByteArray before = StateOf(Editor);
  for (const auto& command : commands) {
    SCOPED_TRACE(&command - commands);
    Editor.SelectAll();
    command(Editor);
    EXPECT_NE(DifferenceOf(before, StateOf(Editor)), "");
    Editor.Undo();
    EXPECT_EQ(DifferenceOf(before, StateOf(Editor)).toStdString(), "");
  }
}

// The first change removes the variable, while the command is still on its way to it.
TEST_F(FrameTest, CommandsOnAllObjectsPassOverAVariableThatIsNoLongerUsed) {
  RegisterSampleVariable();
  using E = TZWDeEditor;
  const std::function<void(E&)> commands[] = {
      [](E& e) { e.SendToBack(); },    [](E& e) { e.SendBackward(); },
      [](E& e) { e.BringToFront(); },  [](E& e) { e.AssignDefaultPropertiesToAll(); },
      [](E& e) { e.LockSelection(); },
  };
  for (const auto& command : commands) {
    SCOPED_TRACE(&command - commands);
    AddBox({20, 30, 60, 90});
    TzelText& text = AddText("", 100, 100);
    text.DataLink().SetVariable(Model.AddVariable(&kSampleVariable));
    AddBox({20, 30, 60, 90});
    Select({&text});
    Editor.DeleteSelection();
    Editor.SelectAll();
    ASSERT_EQ(Model.WidgetList().GetVariableList().size(), 1u);
    command(Editor);
    EXPECT_TRUE(Model.WidgetList().GetVariableList().empty());
  }
}

TEST_F(FrameTest, SizingATextWithAMaximumWidthIsOneStepOfUndo) {
  TzelText& text = AddText("wheat flour, hazelnuts and milk", 20, 20);
  text.SetMaxWidth(20);
  AddBox({20, 60, 90, 90});
  for (const bool isGrouped : {false, true}) {
    Editor.SelectAll();
    if (isGrouped) ArrangeGroup(Editor);
    const QByteArray before = StateOf(Editor);
    TZWDeShapeBase& sized = isGrouped ? *Editor.GetSelection(0) : text;
    {
      Editor.NotifyUndo(sized, TZWDeAction::zwacSizing);
      const TNotifyLock lock(sized);
      sized.Resize(sized.GetBounds().Width() * 2, sized.GetBounds().Height() * 2);
    }
    EXPECT_NEAR(text.MaxWidth(), 40, 0.5);
    const QByteArray after = StateOf(Editor);
    Editor.Undo();
    EXPECT_EQ(DifferenceOf(before, StateOf(Editor)), "");
    Editor.Redo();
    EXPECT_EQ(DifferenceOf(after, StateOf(Editor)), "");
    Editor.Undo();
  }
}

TEST_F(FrameTest, MakesOnlyAsManyGroupsWithinEachOtherAsALabelCanHold) {
  const QString innermost = AddBox({20, 30, 60, 90}).Name();
  for (int level = 0; level < kMostLevels; ++level) {
    Editor.SelectAll();
    ArrangeGroup(Editor);
  }
  const base::testing::TemporaryFolder folder;
  Model.SetFileName(FromHostPath(folder / "groups.zel"));
  Model.Save(false);
  TzelObjectsDB loaded;
  loaded.SetFileName(Model.FileName());
  ASSERT_EQ(loaded.Load(), kLoaded);
  EXPECT_TRUE(loaded.ShapeByName(innermost));

  Answers.Press("OK");
  ArrangeGroup(Editor);
  EXPECT_EQ(LevelsOf(*Editor.GetSelection(0)), kMostLevels);
}

TEST_F(FrameTest, AlignsToTheObjectThatWasSelectedFirst) {
  auto& other = AddBox({200, 100, 230, 120});
  auto& first = AddBox({20, 30, 60, 90});
  auto& text = AddText("gjpq", 100, 150);
  Select({&first, &other, &text});
  AlignAllRight(Editor);
  AlignAllBottom(Editor);
  EXPECT_EQ(first.GetBounds(), TRectF(20, 30, 60, 90));
  EXPECT_EQ(other.GetBounds(), TRectF(30, 70, 60, 90));
  EXPECT_NEAR(text.GetBounds().Right, 60, 0.01);
  EXPECT_NEAR(text.GetBaseLineIU(), 90, 0.01);

  Select({&other, &text});
  ArrangeGroup(Editor);
  TZWDeShapeBase& group = *Editor.GetSelection(0);
  Select({&first, &group});
  AlignAllMiddle(Editor);
  EXPECT_NEAR(group.GetBounds().Center().y, 60, 0.01);

  Model.LayoutProperties().SetLayoutOrientation(TzelLayoutOrientation::zelLayLandscape);
  AlignHorizontallyOverWidth(Editor, Model.LayoutProperties());
  EXPECT_NEAR(other.GetBounds().Center().x, 30 * CoordsPixelsPerMMConvertValue, 0.01);
}

TEST_F(FrameTest, AlignsATurnedTextAsItShows) {
  const TRectF box = AddBox({20, 30, 60, 90}).GetBounds();
  auto& text = AddText("gjpq", 100, 150);
  text.SetRotation(90);
  const auto shown = [&](void (*align)(TZWDeEditor&)) {
    Editor.SelectAll();
    align(Editor);
    return text.GetRotatedBounds();
  };
  EXPECT_NEAR(shown(AlignAllLeft).Left, box.Left, 0.01);
  EXPECT_NEAR(shown(AlignAllBottom).Bottom, box.Bottom, 0.01);
  EXPECT_NEAR(shown(AlignAllMiddle).Center().y, box.Center().y, 0.01);
  AlignHorizontallyOverWidth(Editor, Model.LayoutProperties());
  EXPECT_NEAR(text.GetRotatedBounds().Center().x, Model.GetBounds().Center().x, 0.01);
}

TEST_F(FrameTest, EachTurnOfAGroupOrAPackIsOneOf90Degrees) {
  for (const auto join : {ArrangeGroup, ArrangePack}) {
    auto& box = AddBox({200, 100, 240, 120});
    Select({&box, &AddBox({220, 110, 260, 150})});
    join(Editor);
    for (const float angle : {90, 180, 270}) {
      RotateLeft(Editor);
      EXPECT_EQ(box.Rotation(), angle);
    }
    RotateRight(Editor);
    EXPECT_EQ(box.Rotation(), 180);
  }
}

TEST_F(FrameTest, ATurnedBoxFollowsTheHandleThatIsDragged) {
  auto& box = AddBox({100, 100, 160, 120});
  box.SetRotation(90);
  ASSERT_EQ(box.GetRotatedBounds(), TRectF(120, 80, 140, 140));
  Editor.Select(&box);
  User.Drag({140, 140}, {150, 160});
  ExpectNear(box.GetRotatedBounds(), {120, 80, 150, 160});
  Editor.Undo();
  ExpectNear(box.GetRotatedBounds(), {120, 80, 140, 140});
}

TEST_F(FrameTest, ShiftAndAnArrowMoveTheRightOrBottomEdgeThatShows) {
  auto& box = AddBox({100, 100, 160, 120});
  Editor.Select(&box);
  const float step = Editor.KeyMoveSizeStep() * CoordsPixelsPerMMConvertValue;
  for (const float angle : {0, 90, 180, 270}) {
    box.SetRotation(angle);
    const TRectF before = box.GetRotatedBounds();
    User.Type(Qt::Key_Right, Qt::ShiftModifier);
    User.Type(Qt::Key_Down, Qt::ShiftModifier);
    User.Type(Qt::Key_Down, Qt::ShiftModifier);
    ExpectNear(box.GetRotatedBounds(),
               {before.Left, before.Top, before.Right + step, before.Bottom + 2 * step});
  }
}

TEST_F(FrameTest, ABoxOnItsHeadHasItsHandlesWhereTheyShow) {
  auto& box = AddBox({100, 100, 160, 120});
  box.SetRotation(180);
  Editor.Select(&box);
  const auto isMarked = [&](TPointF p) {
    const QPoint pixel = TZWDeUtils::Point(Editor.PageToClient(p)).ToQt();
    const QImage shown = Editor.grab({pixel - QPoint(1, 1), QSize(3, 3)}).toImage();
    return shown != QImage(shown).scaled(1, 1).scaled(3, 3);
  };
  User.Press({160, 120});
  User.MoveTo({180, 140});
  EXPECT_TRUE(isMarked({180, 125}));
  User.Release({180, 140});
  ExpectNear(box.GetRotatedBounds(), {100, 100, 180, 140});
}

TEST_F(FrameTest, ATurnedBoxSnapsWithTheEdgesThatShow) {
  Model.UserSettings().SetSnapToGrid(true);
  Model.UserSettings().SetGridSizeX(10);
  Model.UserSettings().SetGridSizeY(10);
  Frame.SetUserProperties();
  auto& box = AddBox({100, 100, 160, 120});
  box.SetRotation(90);
  box.Brush().SetStyle(TBrushStyle::bsSolid);
  Editor.Select(&box);
  User.Drag({130, 110}, {127, 108});
  EXPECT_EQ(box.GetRotatedBounds().TopLeft(), TPointF(113, 76));
  User.Drag({133, 136}, {148, 150});
  EXPECT_EQ(box.GetRotatedBounds(), TRectF(113, 76, 151, 151));
}

TEST_F(FrameTest, RemovingTheLinkOfABarcodeKeepsTheTextThatItsItemsGave) {
  auto& number = AddText("110", 0, 0);
  auto& barcode =
      dynamic_cast<TzelBarcode&>(*Model.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_QR")));
  barcode.GetBCConstruction().SetWizardMode(TzelBarcodeWizardMode::bcwPhoneNumber);
  barcode.GetBCConstruction().Add().Datalink().SetVariable(&number);
  number.SetText("112");
  Select({&barcode});
  RemoveLinks(Editor);
  EXPECT_FALSE(barcode.HasDataItems());
  number.SetText("0");
  EXPECT_EQ(barcode.GetText(), "TEL:112");
}

TEST_F(FrameTest, DataWidgetsHaveNoPlaceOnTheLabel) {
  Model.AddObject(TzelLayoutObject::zelFormula);
  AddBox({200, 100, 240, 120});
  AddBox({220, 110, 260, 150});
  const QByteArray before = StateOf(Editor);
  const auto place = [&](void (*command)(TZWDeEditor&)) {
    Editor.SelectAll();
    command(Editor);
    const TRectF bounds = Editor.SelectionRectangle();
    Editor.Undo();
    EXPECT_EQ(DifferenceOf(before, StateOf(Editor)).toStdString(), "");
    return bounds;
  };
  EXPECT_EQ(place(ArrangePack), TRectF(200, 100, 260, 150));
  EXPECT_EQ(place(ArrangeGroup), TRectF(200, 100, 260, 150));
  EXPECT_EQ(place(AlignAllLeft), TRectF(200, 100, 240, 150));
  EXPECT_EQ(place(RotateLeft).Center(), TPointF(230, 125));
}

TEST_F(FrameTest, OutlineAndFillOfOneColourChangeTogether) {
  auto& plain = AddBox({0, 0, 10, 10});
  auto& twoTone = AddBox({20, 0, 30, 10});
  twoTone.Brush().SetColor(clBlue);
  Editor.SelectAll();
  SetPenColor(Editor, clRed);
  EXPECT_EQ(plain.Brush().GetColor(), clRed);
  EXPECT_EQ(twoTone.Brush().GetColor(), clBlue);
}

TEST_F(FrameTest, AnOutlineThatGetsAFillColorIsFilled) {
  auto& outline = AddBox({0, 0, 10, 10});
  outline.Brush().SetColor(clNone);
  outline.Brush().SetStyle(TBrushStyle::bsClear);
  Editor.SelectAll();
  SetBrushColor(Editor, clRed);
  EXPECT_EQ(outline.Brush().Style(), TBrushStyle::bsSolid);
}

TEST_F(FrameTest, TurningTheLabelKeepsItsObjectsOnItAndIsOneStepOfUndo) {
  using enum TzelLayoutOrientation;
  const auto& box = AddBox({300, 10, 360, 30});
  AddText("one", 100, 100);
  const auto& layout = Model.LayoutProperties();
  TPicture& background = Model.UserSettings().BackgroundPicture().Picture();
  background.SetImage(QImage(20, 10, QImage::Format_RGB32));
  Editor.ClearUndo();
  const QByteArray before = StateOf(Editor);
  Editor.SetEditorOrientation(TZWDeEditorOrient::zwedtDesOrientLandscape);
  TurnLabel(Editor, Model, true);
  const QByteArray after = StateOf(Editor);
  const TRectF turned = box.GetRotatedBounds();
  EXPECT_NEAR(turned.Height(), 60, 1.5);
  EXPECT_EQ(turned.United(Model.GetBounds()), Model.GetBounds());
  EXPECT_EQ(background.Width(), 10);

  Editor.Undo();
  EXPECT_FALSE(Editor.CanUndo());
  EXPECT_EQ(DifferenceOf(before, StateOf(Editor)), "");
  EXPECT_EQ(layout.LayoutOrientation(), zelLayPortrait);
  EXPECT_EQ(background.Width(), 20);
  Editor.Redo();
  EXPECT_EQ(DifferenceOf(after, StateOf(Editor)), "");
  EXPECT_EQ(layout.LayoutOrientation(), zelLayLandscape);
  EXPECT_EQ(background.Width(), 10);

  Editor.SetEditorOrientation(TZWDeEditorOrient::zwedtDesOrientPortrait);
  TurnLabel(Editor, Model, false);
  EXPECT_EQ(layout.LayoutOrientation(), zelLayPortrait);
  EXPECT_EQ(box.GetRotatedBounds(), turned);
}

TEST_F(FrameTest, WhatIsPastedOutOfSightGoesToTheCornerOfTheLabel) {
  Select({&AddBox({900, 900, 940, 920}), &AddBox({-10, -10, 30, 30})});
  Editor.CutToClipboard();
  EditPaste(Editor);
  ASSERT_EQ(Editor.SelectionCount(), 2);
  EXPECT_NEAR(Editor.GetSelection(0)->GetBounds().Right, Model.GetBounds().Right, 0.01);
  EXPECT_NEAR(Editor.GetSelection(0)->GetBounds().Bottom, Model.GetBounds().Bottom, 0.01);
  EXPECT_NEAR(Editor.GetSelection(1)->GetBounds().Left, -10, 0.01);
}

TEST_F(FrameTest, ATextFollowsTheSourceThatWasCopiedWithIt) {
  auto& source = AddText("old", 0, 0);
  auto& client = AddText("", 0, 50);
  client.DataLink().SetVariable(&source);
  Select({&client, &source});
  Editor.CopyToClipboard();
  EditPaste(Editor);
  ASSERT_EQ(Editor.SelectionCount(), 2);
  Editor.GetSelection(1)->SetText("new");
  EXPECT_EQ(Editor.GetSelection(0)->GetText(), "new");
  EXPECT_EQ(client.GetText(), "old");
}

TEST_F(FrameTest, ATextThatWasCutShowsItsVariableAgain) {
  RegisterSampleVariable();
  TzelText& text = AddText("", 0, 0);
  text.DataLink().SetVariable(Model.AddVariable(&kSampleVariable));
  Select({&text});
  Editor.CutToClipboard();
  EditPaste(Editor);
  ASSERT_TRUE(Selected<TzelText>());
  EXPECT_NE(Selected<TzelText>()->DataLink().Variable(), nullptr);
}

TEST_F(FrameTest, ATurnedTextIsPastedWhereItWasCut) {
  auto& text = AddText("gjpq", 0, 0);
  text.SetRotation(180);
  text.SetPosition(TZWDeShapeRefPos::zwrpTopRight, Model.GetBounds().Right, 10);
  const TRectF before = text.GetRotatedBounds();
  Select({&text});
  Editor.CutToClipboard();
  EditPaste(Editor);
  ASSERT_EQ(Editor.SelectionCount(), 1);
  EXPECT_NEAR(Editor.GetSelection(0)->GetRotatedBounds().Right, before.Right, 0.01);
  EXPECT_NEAR(Editor.GetSelection(0)->GetRotatedBounds().Top, before.Top, 0.01);
}

TEST_F(FrameTest, PastesTheTextOfAnotherProgramBeforeItsPicture) {
  QImage image(96, 48, QImage::Format_RGB32);
  image.fill(Qt::black);
  auto* const both = new QMimeData;
  both->setImageData(image);
  both->setText("  Lot 7 ");
  QApplication::clipboard()->setMimeData(both);
  EditPaste(Editor);
  ASSERT_TRUE(Selected<TzelText>());
  EXPECT_EQ(Selected<TzelText>()->GetText(), "Lot 7");

  QApplication::clipboard()->setImage(image);
  EditPaste(Editor);
  ASSERT_TRUE(Selected<TzelPrintableObject>());
  EXPECT_NEAR(Selected<TzelPrintableObject>()->GetMMBounds().Width(), 25.4, 0.3);
  const QByteArray pasted = StateOf(Editor);
  Editor.Undo();
  EXPECT_EQ(Model.GetObjectDBCount(), 1);
  Editor.Redo();
  EXPECT_EQ(DifferenceOf(pasted, StateOf(Editor)).toStdString(), "");
}

TEST_F(FrameTest, PastesOnlyTheLaserProfilesOfASingleObject) {
  auto& source = AddBox({0, 0, 10, 10});
  auto& target = AddBox({20, 0, 30, 10});
  source.GetDPLParams().SetPasses(4);
  Select({&source, &target});
  CopyProfile(Editor);
  PasteProfile(Editor);
  EXPECT_EQ(target.GetDPLParams().Passes(), 1);
  Select({&source});
  CopyProfile(Editor);
  Select({&target});
  PasteProfile(Editor);
  EXPECT_EQ(target.GetDPLParams().Passes(), 4);
}

TEST_F(FrameTest, AsksBeforeDeletingWhatOthersFollow) {
  auto& source = AddText("source", 0, 0);
  AddText("client", 0, 50).DataLink().SetVariable(&source);
  Editor.SelectAll();
  Answers.Press("No");
  Editor.DeleteSelection();
  EXPECT_EQ(Model.GetObjectDBCount(), 2);
  Answers.Press("Yes");
  Editor.DeleteSelection();
  EXPECT_EQ(Model.GetObjectDBCount(), 0);
}

TEST_F(FrameTest, SteppingThroughRecordsIsNoChangeOfTheLabel) {
  const base::testing::TemporaryFolder folder;
  TRecordNavigator& records = Frame.Records();
  EXPECT_FALSE(records.CanGoOn());
  auto& text = AddText("", 0, 0);
  text.DataLink().SetZelDatasource(&AddItemsDatasource(Model, folder / ""));
  text.DataLink().SetFieldName("Name");
  Editor.ClearUndo();
  Model.SetIsModified(false);
  records.DSGotoNext();
  EXPECT_EQ(text.GetText(), "Nut");
  records.DSGotoRecord(99);
  EXPECT_EQ(text.GetText(), "Screw");
  EXPECT_EQ(records.DSRecNo(), 3);
  EXPECT_FALSE(Editor.CanUndo());
  EXPECT_FALSE(Model.IsModified());
}

TEST_F(FrameTest, TheSmallStepsOfATouchpadAddUpToANotch) {
  const auto turn = [&](int delta, int times) {
    for (int i = 0; i < times; ++i) {
      QWheelEvent event({200, 200}, {}, {}, {0, delta}, {}, Qt::ControlModifier, Qt::NoScrollPhase,
                        false);
      QApplication::sendEvent(&Editor, &event);
    }
    return Editor.Zoom();
  };
  EXPECT_EQ(turn(30, 3), 100);
  EXPECT_EQ(turn(30, 1), 125);
  EXPECT_EQ(turn(480, 1), 150);
  EXPECT_EQ(turn(-120, 9), kMinZoom);
}

}  // namespace
}  // namespace orv::testing
