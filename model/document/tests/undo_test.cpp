#include "drawing/editor/editor.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"
#include "model/testing/document_fixture.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

class UndoTest : public DocumentTest {
 protected:
  UndoTest() {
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
  // The text has lost its source by the time that it is deleted itself.
  widget.Destroy();
  text.Destroy();

  Editor.Undo();
  Editor.Undo();
  ASSERT_TRUE(Editor.CanRedo());
  Document.ComputeNextValue(-1, 1, 4, 0);
  EXPECT_EQ(object.GetText(), "4");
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

TEST_F(UndoTest, TheDocumentKeepsTheEditorsGuides) {
  Document.SetIsModified(false);
  Editor.Guides().Add(TZWDeGuideType::zwgtVertical, 40);
  EXPECT_TRUE(Document.IsModified());
  EXPECT_EQ(Reload()->UserSettings().DesignGuides.Count(), 1);
}

}  // namespace
}  // namespace orv::testing
