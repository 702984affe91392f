// Types into a field without leaving it, and uses a command.
#include "packages/framework/controls/typed_text.h"

#include <QComboBox>
#include <QLineEdit>

#include "model/document/prompts/prompt.h"
#include "model/objects/text/text.h"
#include "packages/framework/controls/spin_edit.h"
#include "plugins/designer/character_map/character_map.h"
#include "plugins/designer/tests/designer_fixture.h"
#include "plugins/designer/tool_windows/layers_window.h"
#include "plugins/designer/tool_windows/object_inspector_window.h"
#include "plugins/designer/tool_windows/prompt_window.h"
#include "plugins/designer/window/tool_windows.h"

namespace orv::testing {
namespace {

struct TTypedField {
  const char* Name;
  std::function<void()> Open;  // gives the field the focus
  QString Typed;
  std::function<QString()> Stored;  // what the label has
};

class TypedText : public DesignerTest {
 protected:
  // Opens a saved label with a selected text and a prompt.
  TzelDocument& OpenLabel(const char* fileName) {
    TzelDocument& document = NewLabel();
    Text = static_cast<TzelText*>(Frame().Editor().GetSelection(0));
    Prompt = static_cast<TzelPrompt*>(document.ObjectsDB().AddObject(TzelLayoutObject::zelPrompt));
    Prompt->SetPromptUse(TzelPromptUse::zelpuFormular);
    TToolWindows& tools = Window().ToolWindows();
    for (QDockWidget* const window : {&tools.Inspector(), &tools.PromptList()}) window->show();
    Frame().Editor().Select(Text);
    EXPECT_TRUE(document.SaveAs(PathOf(fileName)));
    Settle();
    return document;
  }

  std::vector<TTypedField> Fields() {
    const auto editProperty = [this](const char* name) {
      TzelInspector& inspector = Named<TfrmInspector>("frmInspector").Inspector();
      inspector.EditNode(inspector.FindNode(name));
      ASSERT_TRUE(inspector.Editor());
      inspector.Editor()->setFocus();
      if (auto* const line = qobject_cast<QLineEdit*>(inspector.Editor())) line->selectAll();
    };
    return {
        {"height in the ribbon",
         [this] {
           auto& size = Named<TzelSpinEdit>("zelMenuSpinEdit1");
           size.setFocus();
           size.selectAll();
         },
         "7", [this] { return QString::number(Text->FontHeight()); }},
        {"text in the inspector", [=] { editProperty("Text"); }, "L2",
         [this] { return Text->GetText(); }},
        {"list in the inspector", [=] { editProperty("Alignment"); }, "R",
         [this] { return QString(Text->Alignment() == TAlignment::taRightJustify ? "R" : ""); }},
        {"prompt",
         [this] {
           QLineEdit& edit =
               *Named<TfrmPromptDialog>("frmPromptDialog").PromptList().Get(0)->Edit()->LineEdit();
           edit.setFocus();
           edit.selectAll();
         },
         "red", [this] { return Prompt->GetText(); }},
        {"layer", [this] { Named<TfrmLayers>("frmLayers").LayerManager().RenameLayer(); }, "Logo",
         [this] { return Text->GetLayer()->Name(); }}};
  }

  void TypeInto(const TTypedField& field) {
    Host->activateWindow();
    field.Open();
    Settle();
    for (const QChar letter : field.Typed) QTest::keyClick(Host->windowHandle(), letter.toLatin1());
    EXPECT_NE(field.Stored(), field.Typed);
  }

  TzelText* Text = nullptr;
  TzelPrompt* Prompt = nullptr;
};

TEST_F(TypedText, IsSaved) {
  TzelDocument& document = OpenLabel("a.zel");
  for (const TTypedField& field : Fields()) {
    SCOPED_TRACE(field.Name);
    TypeInto(field);
    QTest::keyClick(Host->windowHandle(), Qt::Key_S, Qt::ControlModifier);
    EXPECT_EQ(field.Stored(), field.Typed);
    EXPECT_FALSE(document.IsModified());
    EXPECT_FALSE(HasTypedText());
    Settle();
    EXPECT_FALSE(Host->Action("actSave").isEnabled());
  }
}

TEST_F(TypedText, GoesOnInTheSameFieldAfterACommand) {
  OpenLabel("a.zel");
  const std::vector<TTypedField> fields = Fields();
  for (const int index : {0, 1, 3}) {
    const TTypedField& field = fields[index];
    SCOPED_TRACE(field.Name);
    TypeInto(field);
    QTest::keyClick(Host->windowHandle(), Qt::Key_S, Qt::ControlModifier);
    Settle();
    QTest::keyClick(Host->windowHandle(), '1');
    QTest::keyClick(Host->windowHandle(), Qt::Key_Return);
    EXPECT_EQ(field.Stored(), field.Typed + '1');
  }
}

TEST_F(TypedText, BelongsToTheLabelInWhichItWasTyped) {
  OpenLabel("a.zel");
  TzelText* const first = Text;
  TzelPrompt* const firstPrompt = Prompt;
  OpenLabel("b.zel");
  const auto use = [&](int tab) {
    Tabs().setCurrentIndex(tab);
    Settle();
    if (tab == 1) std::tie(Text, Prompt) = std::pair(first, firstPrompt);
  };
  for (const TTypedField& field : Fields()) {
    SCOPED_TRACE(field.Name);
    const QString others = field.Stored();
    const auto other = std::pair(Text, Prompt);
    use(1);
    TypeInto(field);
    use(2);
    EXPECT_EQ(field.Stored(), field.Typed);
    std::tie(Text, Prompt) = other;
    EXPECT_EQ(field.Stored(), others);
  }
}

TEST_F(TypedText, IsAskedAboutWhenTheLabelCloses) {
  for (const int index : {0, 1, 2, 3, 4}) {
    TzelDocument& document = OpenLabel("a.zel");
    const TTypedField field = Fields()[index];
    SCOPED_TRACE(field.Name);
    TypeInto(field);
    Answers.Press("Cancel");
    emit Tabs().tabCloseRequested(1);
    EXPECT_EQ(field.Stored(), field.Typed);
    EXPECT_TRUE(document.IsModified());
    Answers.Press("No");
    emit Tabs().tabCloseRequested(1);
    Settle();
  }
}

// The character map stays open while the user works on the label.
TEST_F(TypedText, IsNoChangeOfTheLabelInADialog) {
  OpenLabel("a.zel");
  TfrmCharMap::SetCharMapVisible(&Window(), true);
  auto& characters = *QApplication::activeWindow()->findChild<QLineEdit*>("edtChars");
  characters.setFocus();
  Settle();
  ASSERT_EQ(QApplication::focusWidget(), &characters);
  QTest::keyClicks(&characters, "ab");
  EXPECT_FALSE(HasTypedText());
  TfrmCharMap::SetCharMapVisible(&Window(), false);
}

TEST_F(TypedText, IsDroppedWithEsc) {
  OpenLabel("a.zel");
  for (const TTypedField& field : Fields()) {
    SCOPED_TRACE(field.Name);
    const QString before = field.Stored();
    TypeInto(field);
    Type(Qt::Key_Escape);
    EXPECT_FALSE(HasTypedText());
    Action("actEditCopy").trigger();
    EXPECT_EQ(field.Stored(), before);
  }
}

}  // namespace
}  // namespace orv::testing
