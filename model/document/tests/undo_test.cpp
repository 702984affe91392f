#include <QClipboard>
#include <QGuiApplication>

#include "drawing/editor/editor.h"
#include "drawing/testing/undo_walk.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"
#include "model/testing/document_fixture.h"
#include "model/testing/full_label.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

class UndoTest : public DocumentTest {
 protected:
  UndoTest() {
    // The clipboard may hold objects of another test, whose names would collide with the ones used
    // here.
    QGuiApplication::clipboard()->clear();
    RegisterSampleObjects();
    Document.CreateNewLayer();
    Document.SetSurface(&Editor);
  }

  TZWDeCustomEditor Editor;
};

TEST_F(UndoTest, ADeletionBringsBackTheLinksFromAndToItsObjects) {
  auto& widget = Add<TSampleWidget>();
  auto& text = Add<TSampleText>();
  auto& object = Add<TSampleObject>();
  text.DataLink().SetVariable(&widget);
  object.DataLink().SetVariable(&text);
  // The text's source is deleted before the text itself, so undo has to restore the link as well.
  widget.Destroy();
  text.Destroy();

  Editor.Undo();
  Editor.Undo();
  ASSERT_TRUE(Editor.CanRedo());
  Document.ComputeNextValue(-1, 1, 4, 0);
  EXPECT_EQ(object.GetText(), "4");
}

TEST_F(UndoTest, AVariableThatHasLostItsLastClientIsThereWhenThatComesBack) {
  FillLabel(Document, Folder.Path());
  Editor.ClearUndo();
  for (const bool goesOnEditing : {false, true}) {
    Document.WidgetList().Find<TzelFormula>()->Destroy();
    Document.PrepareForPrinting(-1);
    if (goesOnEditing) {
      Document.ShapeByName("Rectangle1")->SetLeft(1);
      EXPECT_TRUE(Document.WidgetList().GetVariableList().empty());
    }
    while (Editor.CanUndo()) Editor.Undo();
    EXPECT_EQ(Named<TzelFormula>(Document, "Formula1").GetText(), "0sample007");
  }
}

TEST_F(UndoTest, AVariableWithoutClientsCanBeMovedAndComesBackOnce) {
  FillLabel(Document, Folder.Path());
  Document.WidgetList().Find<TzelFormula>()->Destroy();
  {
    const TEditStep step(Editor);
    Document.GetLayer(1)->Insert(0, *Document.ShapeByName("Variable1"));
  }
  Editor.Undo();
  EXPECT_EQ(Document.WidgetList().GetVariableList().size(), 1u);
  EXPECT_NE(Document.GetLayer(0)->ShapeByName("Variable1"), nullptr);
}

TEST_F(UndoTest, WhatFollowsFromASourceOrFromPrintingIsNoStep) {
  auto& widget = Add<TSampleWidget>();
  auto& object = Add<TSampleObject>();
  object.DataLink().SetVariable(&widget);
  Editor.ClearUndo();
  widget.SetText("typed");
  Editor.Undo();
  EXPECT_EQ(object.GetText(), "");

  Document.PrepareForPrinting(-1);
  Document.ComputeNextValue(-1, 1, 1, 0);
  EXPECT_FALSE(Editor.CanUndo());
}

TEST_F(UndoTest, ARenameGivesBackAnExportNameOfItsOwn) {
  auto& object = Add<TSampleObject>();
  object.SetName("Before");
  object.SetQuillanName("Own");
  object.SetName("After");
  Editor.Undo();
  EXPECT_EQ(object.Name() + object.GetQuillanName(), "BeforeOwn");
  EXPECT_TRUE(Document.IsQuillanNameUnique("after", nullptr));
}

class UndoWalkTest : public UndoTest, public ::testing::WithParamInterface<unsigned> {};

TEST_P(UndoWalkTest, EveryStepOnTheRootsOfObjectsIsTakenBack) {
  Document.CreateNewLayer();
  TUndoWalk walk(Editor, GetParam());
  const auto make = [&](const TZWDeShapeClass& kind) {
    ShapePtr shape = kind.Create();
    shape->SetName(walk.Word());
    shape->MoveByWithRef(walk.Point().x / 2, walk.Point().y / 2);
    return shape;
  };
  const auto join = [&](const TZWDeShapeClass& kind) {
    ShapePtr joined = kind.Create();
    AsContainer(*joined)->Add(make(TSampleObject::kClass));
    AsContainer(*joined)->Add(make(TSampleText::kClass));
    return joined;
  };
  walk.Makers = {[&] { return make(TSampleObject::kClass); },
                 [&] { return make(TSampleText::kClass); }, [&] { return join(TzelGroup::kClass); },
                 [&] { return join(TzelPackPackage::kClass); }};
  walk.Change<IzelQuillanWidget>("invisible",
                                 [&](auto& object) { object.SetInvisible(walk.Flag()); });
  walk.Change<IzelQuillanWidget>("export name",
                                 [&](auto& object) { object.SetQuillanName(walk.Word()); });
  walk.Change<TDrawnObject>(
      "bounds", [&](auto& object) { object.SetMMBounds(5, 5, 30, walk.Number(5, 40)); });
  walk.Change<TDrawnObject>("wobble", [&](auto& object) {
    object.GetFLParams().Profiles().GetItem(0).Wobble().SetWidth(walk.Number(1, 9));
  });
  walk.Change<TzelPackage>("alignment", [&](auto& package) {
    package.SetAlignment(static_cast<TAlignment>(walk.Number(0, 2)));
  });
  walk.Change<TzelPackage>("rotation",
                           [&](auto& package) { package.SetRotation(walk.Number(-400, 400)); });
  EXPECT_EQ(walk.Run(60), "");
}

INSTANTIATE_TEST_SUITE_P(Seeds, UndoWalkTest, ::testing::Range(0u, 4u));

TEST_F(UndoTest, AMaximumWidthComesBackAlsoBeyondItsLimit) {
  auto& text = Add<TSampleText>();
  text.SetMaxWidth(500);
  text.SetAlignment(TAlignment::taRightJustify);
  EXPECT_NEAR(text.MaxWidth(), 50, 0.01);
  Editor.Undo();
  EXPECT_EQ(text.MaxWidth(), 500);
}

TEST_F(UndoTest, TheDocumentKeepsTheEditorsGuides) {
  Document.SetIsModified(false);
  Editor.Guides().Add(TZWDeGuideType::zwgtVertical, 40);
  EXPECT_TRUE(Document.IsModified());
  EXPECT_EQ(Reload()->UserSettings().DesignGuides.Count(), 1);
}

}  // namespace
}  // namespace orv::testing
