#include "drawing/editor/tests/editor_fixture.h"

namespace orv {
namespace {

class SelectionTest : public EditorFixture {
 protected:
  SelectionTest() {
    Editor.OnSelectionChange = [this](TZWDeSurface&) { ++Changes; };
  }
  TEditableBox& A = Place({10, 10, 50, 50}, "a");
  TEditableBox& B = Place({100, 10, 150, 50}, "b");
  TEditableBox& C = Place({200, 10, 250, 50}, "c");
  int Changes = 0;
};

TEST_F(SelectionTest, OnlyRealChangesAreTold) {
  Editor.Select(nullptr);
  Editor.Select(&A);
  Editor.Select(&A);
  EXPECT_EQ(Changes, 1);
  Editor.SelectList(std::vector<TZWDeShapeBase*>{&B, &A});
  Editor.SelectList(std::vector<TZWDeShapeBase*>{&A, &B, &A});
  EXPECT_EQ(Selected(), "ab");
  EXPECT_EQ(Changes, 2);
  Editor.RemoveSelection(&C);
  Editor.AddSelection(&B);
  EXPECT_EQ(Changes, 2);
}

TEST_F(SelectionTest, WhatIsHiddenLockedOrGoneLeavesIt) {
  TZWDeLayer& front = AddLayer();
  Put<TEditableBox>(front).SetName("d");
  Put<TEditableBox>(AddLayer()).SetName("e");
  Editor.SelectAll();
  A.SetVisible(false);
  B.SetLocked(true);
  EXPECT_EQ(Selected(), "cde");
  C.Destroy();
  front.SetLocked(true);
  EXPECT_EQ(Selected(), "e");
  Editor.Delete(2);
  EXPECT_EQ(Changes, 6);
  Editor.SelectAll();
  Editor.Select(&B);
  EXPECT_EQ(Selected(), "");
}

TEST_F(SelectionTest, OptionsLimitIt) {
  Editor.SelectAll();
  Switch(zwdoMultiSelect, false);
  EXPECT_EQ(Selected(), "c");
  Editor.AddSelection(&B);
  EXPECT_EQ(Selected(), "b");
  Editor.SelectAll();
  EXPECT_EQ(Selected(), "a");
  Switch(zwdoCanSelect, false);
  Editor.Select(&B);
  EXPECT_EQ(Selected(), "");
  Switch(zwdoMouseActions, false);
  Editor.SetEditState(zwesMoving);
  EXPECT_EQ(Editor.EditState(), zwesNone);
}

TEST_F(SelectionTest, ARectangleTakesWhatTouchesItOrLiesInside) {
  Editor.SelectIn({0, 0, 120, 60}, false);
  EXPECT_EQ(Selected(), "ab");
  Editor.SelectIn({0, 0, 120, 60}, true);
  EXPECT_EQ(Selected(), "a");
}

TEST_F(SelectionTest, AHandlerCanRefuseTheDeletion) {
  Editor.SelectAll();
  Editor.OnBeforeDeleteSelection = [](TZWDeSurface&, bool& canDelete) { canDelete = false; };
  Editor.DeleteSelection();
  EXPECT_EQ(Selected(), "abc");
  EXPECT_FALSE(Editor.CanUndo());
  Editor.OnBeforeDeleteSelection = nullptr;
  Editor.DeleteSelection();
  EXPECT_EQ(Layer.ItemCount(), 0);
  EXPECT_EQ(Changes, 2);
}

TEST_F(SelectionTest, WhatAHandlerSelectsMeanwhileIsNotDeleted) {
  Editor.Select(&A);
  Editor.OnRemoveShape = [&](TZWDeSurface&, TZWDeShapeBase&) { Editor.Select(Layer.GetItem(0)); };
  Editor.DeleteSelection();
  EXPECT_EQ(NamesOf(Layer.Items()), "bc");
}

TEST_F(SelectionTest, GroupsKeepTheStackingOrderAndPacksTheirOwnBrush) {
  Editor.SelectList(std::vector<TZWDeShapeBase*>{&C, &A});
  Editor.GroupSelection();
  const auto* const group = Editor.GetFirstInSelection<TZWDeGroup>();
  ASSERT_TRUE(group);
  EXPECT_EQ(NamesOf(group->Items()), "ac");
  Editor.Select(&B);
  Editor.PackSelection();
  EXPECT_EQ(Editor.GetSelection(0)->Brush().GetColor(), clWhite);
}

TEST_F(SelectionTest, ClientsHearBeforeTheEditorsEventAndOfReordering) {
  TZWDeEditorClient client;
  std::vector<int> heardAt;
  client.OnSelectionChange = [&](TZWDeSurface&) { heardAt.push_back(Changes); };
  Editor.RegisterClient(client);
  Editor.Select(&A);
  Editor.BringForward();
  EXPECT_EQ(NamesOf(Layer.Items()), "bac");
  EXPECT_EQ(heardAt, (std::vector{0, 1}));
}

}  // namespace
}  // namespace orv
