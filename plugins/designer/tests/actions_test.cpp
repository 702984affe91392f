// Runs the commands through the ribbon, the menus and the keyboard.
#include <QContextMenuEvent>
#include <QLineEdit>
#include <QMenu>
#include <QPlainTextEdit>
#include <QRegularExpression>
#include <QStatusBar>
#include <QToolButton>
#include <QWheelEvent>

#include "model/objects/text/text.h"
#include "model/testing/full_label.h"
#include "packages/framework/controls/spin_edit.h"
#include "packages/framework/look/icons.h"
#include "plugins/designer/commands/actions.h"
#include "plugins/designer/tests/designer_fixture.h"
#include "plugins/designer/tool_windows/layers_window.h"

namespace orv::testing {
namespace {

using ::testing::IsEmpty;

class ActionsTest : public DesignerTest {
 protected:
  QList<QAction*> All() {
    return Window().findChild<TDesignerActions*>()->findChildren<QAction*>();
  }
};

TEST_F(ActionsTest, EveryCommandRunsOnEveryKindOfSelection) {
  QStringList neverRun;
  for (QAction* const action : All()) neverRun += action->objectName();
  const auto runAll = [&](const std::function<void()>& select) {
    for (QAction* const action : All()) {
      if (action->objectName() == u"actFileClose") continue;
      select();
      Settle();
      if (action->isEnabled()) neverRun.removeOne(action->objectName());
      action->trigger();
      if (Window().ActiveFrame()) Frame().Editor().SetSelecting();
    }
  };
  runAll([] {});  // only the welcome page is open
  TzelObjectsDB& model = Documents().NewDocument().ObjectsDB();
  FillLabel(model, Folder / "");
  TZWDeEditor& editor = Frame().Editor();
  editor.ClearUndo();
  const auto restore = [&] {
    while (editor.CanUndo()) editor.Undo();
    Host->activateWindow();
    editor.setFocus();
  };
  runAll([&] { restore(), editor.SelectAll(); });
  runAll([&] { restore(), editor.ClearSelection(); });
  for (const char* const name : {"Text1", "Barcode1"})
    runAll([&] { restore(), editor.Select(model.ShapeByName(name)); });
  runAll([&] {
    restore();
    auto* const text = static_cast<TzelText*>(model.ShapeByName("Text1"));
    text->DataLink().SetVariable(model.WidgetList().Find<TzelCounter>());
    editor.Select(text);
    text->SetSqueeze(80);  // a change that can be undone
    Frame().Records().DSGotoLast();
  });
  // These commands are hidden, need the database wizard, or have their own tests.
  neverRun.removeIf([](const QString& name) {
    return name.startsWith(u"actProfile") || name.startsWith(u"actData") ||
           name == u"actArrangeUnpack" || name == u"actFileClose";
  });
  EXPECT_THAT(neverRun, IsEmpty());
}

TEST_F(ActionsTest, EveryCommandHasItsPlaceIconTextsAndShortcut) {
  QMap<QKeySequence, QString> owners;
  for (const QAction* const action : Host->findChildren<QAction*>()) {
    if (action->shortcutContext() < Qt::WindowShortcut ||
        action->shortcutContext() == Qt::WidgetWithChildrenShortcut)
      continue;
    for (const QKeySequence& keys : action->shortcuts()) {
      EXPECT_EQ(owners.value(keys), "") << action->objectName().toStdString();
      owners[keys] = action->objectName();
    }
  }
  const QRegularExpression rawKey("[a-z][A-Z]|^@|%[sd]");
  for (const char* const language : {"de_DE", "en_US"}) {
    UseLanguage(language);
    for (const QAction* const action : All()) {
      const QString name = action->objectName();
      SCOPED_TRACE(name.toStdString());
      EXPECT_FALSE(action->text().isEmpty() || action->toolTip().isEmpty());
      EXPECT_FALSE(action->text().contains(rawKey)) << action->text().toStdString();
      const bool isListItem = name.contains(QRegularExpression("Zoom\\d\\d?$|CodePosition."));
      EXPECT_TRUE(isListItem || !action->icon().pixmap(16).isNull());
      EXPECT_TRUE(std::ranges::any_of(action->associatedObjects(), [](QObject* place) {
        return qobject_cast<QToolButton*>(place) || qobject_cast<QMenu*>(place);
      }));
    }
  }
}

TEST_F(ActionsTest, GroupingAndPackingFollowTheSelection) {
  NewLabel().ObjectsDB().AddObject(TzelLayoutObject::zelRectangle);
  EXPECT_FALSE(Action("actArrangeGroup").isEnabled());
  EXPECT_FALSE(Action("actArrangeUnpack").isEnabled());  // a text is not a package
  for (const auto& [join, part] : {std::pair{"actArrangeGroup", "actArrangeUngroup"},
                                   std::pair{"actArrangePack", "actArrangeUnpack"}}) {
    Type(Qt::Key_A, Qt::ControlModifier);
    Action(join).trigger();
    EXPECT_EQ(Frame().Model().GetObjectDBCount(), 1);
    EXPECT_FALSE(Action(join).isEnabled());
    Action(part).trigger();
    EXPECT_EQ(Frame().Model().GetObjectDBCount(), 2);
  }
}

TEST_F(ActionsTest, WhatIsCopiedTogetherStaysLinkedOnAnotherLabel) {
  TzelObjectsDB& label = NewLabel().ObjectsDB();
  auto* const text = static_cast<TzelText*>(Frame().Editor().GetSelection(0));
  text->DataLink().SetVariable(label.AddObject(TzelLayoutObject::zelCounter));
  const auto pastedCounter = [&] {
    Action("actEditCopy").trigger();
    TzelObjectsDB& other = Documents().NewDocument().ObjectsDB();
    Action("actEditPaste").trigger();
    auto& pasted = static_cast<TzelText&>(*other.ShapeByName(text->Name()));
    EXPECT_EQ(pasted.DataLink().Variable(), other.WidgetList().Find<TzelCounter>());
    return pasted.DataLink().Variable();
  };
  Answers.Press("OK");  // to the message that the text has lost its link
  EXPECT_EQ(pastedCounter(), nullptr);
  Tabs().setCurrentIndex(1);
  Action("actToolSelectAll").trigger();
  EXPECT_NE(pastedCounter(), nullptr);
}

TEST_F(ActionsTest, ATextKeepsItsVariableOnAnotherLabel) {
  RegisterSampleVariable();
  TzelObjectsDB& label = NewLabel().ObjectsDB();
  auto* const text = static_cast<TzelText*>(Frame().Editor().GetSelection(0));
  text->DataLink().SetVariable(label.AddVariable(&kSampleVariable));
  Action("actEditCut").trigger();
  TzelObjectsDB& other = Documents().NewDocument().ObjectsDB();
  for (const int texts : {1, 2}) {
    Action("actEditPaste").trigger();
    const auto variables = other.WidgetList().GetVariableList();
    ASSERT_EQ(variables.size(), 1u);
    const auto pasted = other.WidgetList().GetTextList();
    ASSERT_EQ(pasted.size(), texts);
    EXPECT_EQ(pasted.back()->DataLink().Variable(), variables.front());
    EXPECT_EQ(pasted.back()->GetText(), "sample");
  }
  Action("actEditUndo").trigger();
  Action("actEditUndo").trigger();
  EXPECT_EQ(other.GetObjectDBCount(), 0);
  EXPECT_EQ(Answers.Cancelled, 0);
}

TEST_F(ActionsTest, AFieldOfTheRibbonKeepsItsKeys) {
  NewLabel().ObjectsDB().LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  const auto& text = static_cast<TzelText&>(*Frame().Editor().GetSelection(0));
  auto& size = Named<TzelSpinEdit>("zelMenuSpinEdit1");
  Settle();
  size.setFocus();
  size.selectAll();
  Type(Qt::Key_Delete);
  QTest::keyClicks(&size, "0.5");
  Type(Qt::Key_Return);
  EXPECT_FLOAT_EQ(text.FontHeight(), 12.7f);

  size.setFocus();
  size.selectAll();
  QTest::keyClicks(&size, "0.2");
  Type(Qt::Key_Escape);
  EXPECT_FLOAT_EQ(text.FontHeight(), 12.7f);
  EXPECT_EQ(Frame().Editor().SelectionCount(), 1);
  Type(Qt::Key_Delete);
  EXPECT_EQ(Frame().Model().GetObjectDBCount(), 0);
  Type(Qt::Key_Z, Qt::ControlModifier);
  EXPECT_EQ(Frame().Model().GetObjectDBCount(), 1);
}

TEST_F(ActionsTest, TheWheelTurnsOnlyTheFieldOfTheRibbonThatHasTheFocus) {
  NewLabel();
  auto& text = static_cast<TzelText&>(*Frame().Editor().GetSelection(0));
  const auto look = [&] { return std::pair(text.FontHeight(), text.TextFont().Name()); };
  const auto turn = [](QWidget& field) {
    QWheelEvent event({5, 5}, field.mapToGlobal(QPointF(5, 5)), {}, {0, 120}, {}, {},
                      Qt::NoScrollPhase, false);
    QApplication::sendEvent(&field, &event);
    Settle();
  };
  const auto before = look();
  auto& size = Named<TzelSpinEdit>("zelMenuSpinEdit1");
  turn(size);
  turn(Named<QWidget>("zelFontSelector1"));
  EXPECT_EQ(look(), before);
  size.setFocus();
  turn(size);
  EXPECT_GT(text.FontHeight(), before.first);
}

TEST_F(ActionsTest, TheRecordFieldGoesToTheTypedRecord) {
  AddItemsDatasource(NewLabel().ObjectsDB(), Folder / "");
  auto& field = Named<QLineEdit>("zelMenuEdit1");
  Window().RequestStateChange();
  Action("actNext").trigger();
  Settle();
  EXPECT_EQ(field.text(), "2/3");
  field.setText("17");
  QTest::keyClick(&field, Qt::Key_Return);
  Settle();
  EXPECT_EQ(field.text(), "3/3");
}

TEST_F(ActionsTest, AnotherRecordDoesNotMarkTheTabAsChanged) {
  TzelObjectsDB& label = NewLabel().ObjectsDB();
  const auto mark = [&] { return Tabs().tabIcon(1).pixmap(16).toImage(); };
  const QImage unchanged = Icon("label-document").pixmap(16).toImage();
  auto& text = static_cast<TzelText&>(*label.AddObject(TzelLayoutObject::zelText));
  text.DataLink().SetZelDatasource(&AddItemsDatasource(label, Folder / ""));
  text.DataLink().SetFieldName("Name");
  Settle();
  EXPECT_NE(mark(), unchanged);
  label.SetIsModified(false);
  Action("actNext").trigger();
  Settle();
  EXPECT_EQ(text.GetText(), "Nut");
  EXPECT_EQ(mark(), unchanged);
}

// Keywords are changed in all labels at once, which does not count as a modification.
TEST_F(ActionsTest, AllTabsLoseAMarkThatWasTakenBack) {
  TzelDocument& behind = NewLabel();
  NewLabel();
  const auto markIfModified = [&](bool isModified) {
    behind.ObjectsDB().SetIsModified(isModified);
    Window().RequestStateChange();
    Settle();
    return Tabs().tabIcon(1).pixmap(16).toImage();
  };
  EXPECT_NE(markIfModified(true), markIfModified(false));
}

TEST_F(ActionsTest, TheKeypadZoomsUnlessTheLayerListHasTheFocus) {
  NewLabel();
  Frame().SetAutoResize(false);
  Frame().SetZoom(100);
  Type(Qt::Key_Plus, Qt::ControlModifier | Qt::KeypadModifier);
  EXPECT_EQ(Frame().Editor().Zoom(), 125);
  Named<TfrmLayers>("frmLayers").LayerManager().setFocus();
  Type(Qt::Key_Plus, Qt::ControlModifier | Qt::KeypadModifier);
  EXPECT_EQ(Frame().Editor().Zoom(), 125);
}

TEST_F(ActionsTest, OneClickBringsTheWholeLabelBack) {
  NewLabel();
  const int whole = Frame().Editor().Zoom();
  Action("actZoom100").trigger();
  EXPECT_NE(Frame().Editor().Zoom(), whole);
  Action("actAutomaticResize").trigger();
  EXPECT_EQ(Frame().Editor().Zoom(), whole);
  EXPECT_TRUE(Action("actAutomaticResize").isChecked());
  Action("actAutomaticResize").trigger();
  EXPECT_FALSE(Action("actAutomaticResize").isChecked());
}

TEST_F(ActionsTest, TheGridButtonsSwitchBetweenDotsLinesAndNone) {
  using enum TZWDeGridType;
  NewLabel().ObjectsDB().UserSettings().SetGridType(zwgtDot);
  for (const auto& [name, type] : {std::pair{"actGridTypeLine", zwgtLine},
                                   {"actGridTypeDot", zwgtDot},
                                   {"actGridTypeDot", zwgtNone}}) {
    Action(name).trigger();
    EXPECT_EQ(Frame().Editor().Grid().GridType(), type);
    EXPECT_EQ(Action("actGridTypeLine").isChecked(), type == zwgtLine);
  }
}

TEST_F(ActionsTest, AButtonOfTheStatusBarStaysWhenTheMouseComesToIt) {
  NewLabel();
  QToolButton& button = *Window().StatusBar().findChild<QToolButton*>();
  QStatusTipEvent tip(button.statusTip());
  ASSERT_FALSE(tip.tip().isEmpty());
  QApplication::sendEvent(&button, &tip);
  EXPECT_TRUE(button.isVisible());
}

TEST_F(ActionsTest, ASplitButtonRepeatsWhatWasChosenFromItsOwnMenu) {
  NewLabel();
  QAction& filled = Action("actInsertCircleFilled");
  const auto buttons = [&] {
    return std::ranges::count(Host->findChildren<QToolButton*>(), &filled,
                              &QToolButton::defaultAction);
  };
  filled.trigger();
  EXPECT_EQ(buttons(), 0);
  auto* const menu = qobject_cast<QMenu*>(filled.associatedObjects().back());
  menu->popup({});
  QTest::mouseClick(menu, Qt::LeftButton, {}, menu->actionGeometry(&filled).center());
  EXPECT_EQ(buttons(), 1);
  EXPECT_TRUE(Action("actInsertCircleFilled").isChecked());
  EXPECT_FALSE(Action("actInsertCircle").isChecked());
}

TEST_F(ActionsTest, TheTextFieldsOfDialogsOfferTheCharacterMap) {
  NewLabel();
  Answers.Add([&](QDialog& dialog) {
    auto& memo = *dialog.findChild<QPlainTextEdit*>();
    dialog.activateWindow();
    Settle();
    QContextMenuEvent event(QContextMenuEvent::Mouse, {5, 5}, {5, 5});
    QApplication::sendEvent(memo.viewport(), &event);
    Named<QMenu>("popMnuTextEdit").hide();
    Answers.Add([](QDialog& map) {
      for (QLineEdit* const collected : map.findChildren<QLineEdit*>()) collected->setText("é");
      map.accept();
    });
    Action("actpopEditCharMap").trigger();
    dialog.accept();
  });
  Action("actPageSetup").trigger();
  EXPECT_EQ(Frame().Model().LayoutProperties().Description(), "é");
}

}  // namespace
}  // namespace orv::testing
