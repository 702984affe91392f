#include "plugins/designer/tool_windows/prompt_window.h"

#include <QApplication>
#include <QContextMenuEvent>
#include <QLineEdit>
#include <QMenu>

#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "plugins/designer/tool_windows/tests/tool_fixture.h"

namespace orv::testing {
namespace {

class PromptWindow : public ToolWindowTest {
 protected:
  PromptWindow() {
    Window.SetObjectsDB(&Document);
    Show(Window);
  }

  TzelPrompt& AddPrompt(const QString& name) {
    auto& prompt = Add<TzelPrompt>();
    prompt.SetName(name);
    prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
    return prompt;
  }
  // Returns the first prompt of each box, followed by "+" if it is a compound prompt.
  QString Listed() const {
    QString names;
    for (int i = 0; i < Boxes.Count(); ++i)
      names += Boxes.Get(i)->GetPrompt()->Name() + (Boxes.Get(i)->CompoundPrompt() ? "+" : "");
    return names;
  }

  TfrmPromptDialog Window{nullptr};
  const TzelPromptGroupItem& Boxes = Window.PromptList();
};

TEST_F(PromptWindow, FollowsThePromptsOfItsDocument) {
  TzelPrompt& a = AddPrompt("a");
  TzelPrompt& b = AddPrompt("b");
  TzelPrompt& c = AddPrompt("c");
  AddPrompt("alone").SetPromptUse(TzelPromptUse::zelpuStandAlone);
  AddPrompt("off").SetActive(false);
  EXPECT_EQ(Listed(), "abc");
  b.ChoiceList().Add("red");
  EXPECT_NE(dynamic_cast<TzelPromptSelectionBox*>(Boxes.Get(1)), nullptr);
  c.GetLayer()->SendToBack(c);
  EXPECT_EQ(Listed(), "cab");
  a.Destroy();
  EXPECT_EQ(Listed(), "cb");
  Editor.Undo();
  EXPECT_EQ(Boxes.Count(), 3);
  Document.DeleteLayer(c.GetLayer());
  EXPECT_EQ(Listed(), "");
}

TEST_F(PromptWindow, JoinsThePromptsOfACompoundOne) {
  TzelPrompt& a = AddPrompt("a");
  TzelPrompt& b = AddPrompt("b");
  AddPrompt("c");
  TzelCompoundPrompt& compound = Document.GetCompoundPrompts().Add();
  for (TzelPrompt* const prompt : {&a, &b}) {
    TzelCompoundPromptItem& item = compound.Add();
    item.SetPromptID(prompt->ID());
    prompt->SetCompoundPromptItem(&item);
    prompt->IncludeCompoundPromptInActionHistory([] {});
  }
  EXPECT_EQ(Listed(), "a+c");
  const TzelCustomPromptBox* const box = Boxes.Get(0);
  EnterPromptValue(a, "new");
  EXPECT_EQ(Boxes.Get(0), box);
  a.SetPrompt("Question");
  EXPECT_NE(Boxes.Get(0), box);
  EXPECT_EQ(Listed(), "a+c");
  a.Destroy();
  EXPECT_EQ(Listed(), "b+c");
}

TEST_F(PromptWindow, ATypedValueIsNoStepOfUndo) {
  TzelPrompt& prompt = AddPrompt("a");
  Editor.ClearUndo();
  QLineEdit* const edit = Boxes.Get(0)->Edit()->LineEdit();
  QCoreApplication::processEvents();
  edit->setFocus();
  edit->selectAll();
  QTest::keyClicks(edit, "4");
  edit->clearFocus();
  EXPECT_EQ(prompt.GetText().trimmed(), "4");
  EXPECT_FALSE(Editor.CanUndo());
}

TEST_F(PromptWindow, EditPromptIsForTheBoxUnderTheMouse) {
  const TzelPrompt& prompt = AddPrompt("a");
  QCoreApplication::processEvents();
  std::vector<const TZWDeShapeBase*> told;
  QObject::connect(&Window, &TfrmPromptDialog::PromptDblClick,
                   [&](TZWDeShapeBase& shape) { told.push_back(&shape); });
  QWidget& box = *Boxes.Get(0);
  for (const QPoint point : {QPoint(5, 5), QPoint(5, 600)}) {
    QContextMenuEvent event(QContextMenuEvent::Mouse, point, box.mapToGlobal(point));
    QApplication::sendEvent(&box, &event);
    auto* const menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
    ASSERT_NE(menu, nullptr);
    menu->actions().front()->trigger();
    menu->close();
  }
  EXPECT_EQ(told, std::vector<const TZWDeShapeBase*>{&prompt});
}

}  // namespace
}  // namespace orv::testing
