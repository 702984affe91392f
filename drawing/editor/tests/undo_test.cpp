// Covers what the random walks don't reach: limits, locks, records of whole shapes, and errors.
#include <QRandomGenerator>

#include "drawing/editor/clients/linked_client.h"
#include "drawing/editor/tests/editor_fixture.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

// A box that reports a change of something that is no published property, and can refuse a new
// name.
class TLinkedBox : public TEditableBox, public IZWDeLinkedClient {
 public:
  using TEditableBox::TEditableBox;

  void SetPower(const QString& value) {
    const TShapeAction action(*this, TZWDeAction::zwacChanging, "Power");
    action.NotifyUndo();
    const TNotifyLock lock(*this);
    SetUserData1(value);
  }
  void SetName(const QString& value) override {
    if (RefusesNames) throw Ezel("refused");
    TEditableBox::SetName(value);
  }

  void CheckForDependencies() override { Calls += "check "; }
  void Update() override { Calls += "update "; }

  std::string Calls;
  bool RefusesNames = false;
};

class UndoTest : public EditorFixture {
 protected:
  TLinkedBox& A = Place<TLinkedBox>({10, 10, 50, 50}, "a");
};

TEST_F(UndoTest, TheLimitDropsTheOldestSteps) {
  Editor.SetUndoLimit(3);
  for (const char* const name : {"b", "c", "d", "e", "f"}) A.SetName(name);
  while (Editor.CanUndo()) Editor.Undo();
  EXPECT_EQ(A.Name(), "c");
  Editor.SetUndoLimit(0);
  A.SetName("g");
  EXPECT_FALSE(Editor.CanUndo() || Editor.CanRedo());
}

TEST_F(UndoTest, TheHistoryCanBeClearedInTheMiddleOfAStep) {
  {
    const TUndoGroup group(Editor);
    A.SetName("b");
    Switch(zwdoCanUndo, false);
    Switch(zwdoCanUndo, true);
    A.SetName("c");
    A.SetName("d");
  }
  Editor.Undo();
  EXPECT_EQ(A.Name(), "b");
  EXPECT_FALSE(Editor.CanUndo());
}

TEST_F(UndoTest, WhatChangesUnderTheLockStaysAndEndsRedo) {
  A.SetName("b");
  A.SetName("c");
  Editor.Undo();
  Editor.EndUndoLock();
  {
    const TUndoLock lock(Editor);
    A.SetText("printed");
  }
  EXPECT_FALSE(Editor.CanRedo());
  Editor.Undo();
  EXPECT_EQ(A.Name() + A.GetText(), "aprinted");
}

TEST_F(UndoTest, AnActionIsOneStepAndAnEmptyGroupIsOneToo) {
  Put<TEditableBox>(Layer);
  EXPECT_EQ(UndoSteps(), 1) << "the layer's defaults belong to the insertion";
  { const TUndoGroup group(Editor); }
  EXPECT_EQ(UndoSteps(), 2);

  A.StartAction(A, TZWDeAction::zwacChanging, {});
  A.SetName("b");
  QCoreApplication::processEvents();
  A.SetName("c");
  EXPECT_EQ(UndoSteps(), 4) << "an action without an end must not swallow all later ones";
}

TEST_F(UndoTest, AChangeThatIsNoPropertyBringsBackTheWholeShape) {
  A.SetPower("50");
  Editor.Undo();
  EXPECT_EQ(A.UserData1(), "") << "a value that is not stored when it is empty";
  EXPECT_EQ(A.Calls, "check update ");
  Editor.Redo();
  EXPECT_EQ(A.UserData1(), "50");
}

TEST_F(UndoTest, ClientsLinkAgainWithoutLosingRedo) {
  TZWDeEditorClient client;
  client.OnAfterUndoRedo = [&](TZWDeSurface&) {
    EXPECT_FALSE(Editor.CanUndo() || Editor.CanRedo());
    A.SetText(A.GetText() + "linked");
  };
  Editor.RegisterClient(client);
  A.SetName("b");
  Editor.Undo();
  Editor.Redo();
  EXPECT_EQ(A.Name() + A.GetText(), "blinkedlinked");
}

TEST_F(UndoTest, WhatIsGoneOrRefusesDoesNotStopTheRestOfAStep) {
  TZWDeLayer& other = AddLayer();
  {
    const TUndoGroup group(Editor);
    A.SetText("text");
    Put<TEditableBox>(other).Destroy();
    A.SetName("b");
  }
  Editor.Remove(other);
  A.RefusesNames = true;
  EXPECT_THROW(Editor.Undo(), Ezel);
  EXPECT_EQ(A.GetText(), "");
  EXPECT_TRUE(Editor.CanRedo());
}

TEST_F(UndoTest, WhatHasLeftALayerIsNotLostWithIt) {
  TZWDeLayer& other = AddLayer();
  auto& moved = Put<TEditableBox>(other);
  {
    const TEditStep step(Editor);
    Layer.Insert(0, moved);
  }
  Editor.Remove(other);
  Editor.Undo();
  EXPECT_EQ(Layer.ItemCount(), 2);
}

TEST_F(UndoTest, ShapesStayTheSameObjectsThroughGroupingAndComeBackSelected) {
  Editor.SelectAll();
  Editor.GroupSelection();
  const uint32_t id = Editor.GetSelection(0)->ID();
  Editor.UngroupSelection();
  Editor.Undo();
  EXPECT_EQ(A.GetOwner()->ID(), id);
  EXPECT_TRUE(Editor.IsSelected(A.GetOwner()));
}

TEST_F(UndoTest, AnEmptyPackComesBackWithItsFrame) {
  Put<TZWDePackage>(Layer).SetBounds(TRectF(100, 100, 150, 120));
  Layer.Delete(1);
  Editor.Undo();
  Editor.SelectAll();
  Editor.UnpackSelection();
  Editor.Undo();
  Editor.Redo();
  EXPECT_EQ(Layer.ItemCount(), 1);
  Editor.Undo();
  ASSERT_EQ(Layer.ItemCount(), 2);
  ExpectNear(Layer.GetItem(1)->GetBounds(), {100, 100, 150, 120});
}

TEST_F(UndoTest, TheRecordOfAMoveIsSmallWhateverThePicture) {
  // The picture is noise, because a plain one would fit in the limit once it is compressed.
  QImage photo(500, 500, QImage::Format_RGB32);
  QRandomGenerator(1).fillRange(reinterpret_cast<quint32*>(photo.bits()), 500 * 500);
  A.Picture().Picture().SetImage(photo);
  Editor.Select(&A);
  User.Type(Qt::Key_Right);
  const QByteArray buffer = xml::ToText(Editor.UndoBuffer());
  RecordProperty("bytes", static_cast<int>(buffer.size()));
  EXPECT_LT(buffer.size(), 4096);
  EXPECT_TRUE(buffer.startsWith(
      QString::asprintf(R"(<undobuf><undogr><undo Class="TEditableBox" Action="6" ID="%u" )"
                        R"(isselected="1" ownerid="%u"><Points>)",
                        A.ID(), Layer.ID())
          .toUtf8()))
      << buffer.toStdString();
}

}  // namespace
}  // namespace orv
