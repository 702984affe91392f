#include <QAction>
#include <QLineEdit>
#include <QMessageBox>
#include <QTest>

#include "model/document/operations/built_in_operations.h"
#include "model/document/operations/operation_registry.h"
#include "model/objects/text/text.h"
#include "plugins/designer/properties/formula/formula_draft.h"
#include "plugins/designer/properties/formula/reorder_list.h"
#include "plugins/designer/properties/tests/dialog_fixture.h"

namespace orv::testing {
namespace {

class FormulaEditor : public PropertiesTest {
 protected:
  void AddStep(const QString& operation) const {
    auto& tree = *Dialog->findChild<QTreeView*>("vtOpList");
    tree.setCurrentIndex(RowOf(tree, operation));
    QTest::keyClick(&tree, Qt::Key_Return);
  }
  TReorderList& List(const char* name) const {
    return dynamic_cast<TReorderList&>(*Dialog->findChild<QListWidget*>(name));
  }
  QWidget& Parameter(int index) const {
    return *List("ParametersList").itemWidget(List("ParametersList").item(index));
  }
  void LinkParameter(int index, const QString& source) const {
    WhenShown([&](QDialog&) { ChooseSource(source); });
    Press(Parameter(index), "Click to link to data");
  }
  QAction& Command(const char* name) const { return *Dialog->findChild<QAction*>(name); }
  QString Result() const { return Dialog->findChild<QLineEdit*>("edtFormulaResult")->text(); }

  TzelFormula& Formula = Put<TzelFormula>();
};

TEST_F(FormulaEditor, StepsAreAddedFilledMovedAndDeleted) {
  Put<TzelText>();
  const QString before = Xml();
  Edit(Formula, [&] {
    AddStep("Addition");
    List("pllFormulas").setFocus();
    QTest::keyClick(&List("pllFormulas"), Qt::Key_Tab);
    EXPECT_TRUE(Parameter(0).isAncestorOf(Dialog->focusWidget()));
    Enter(Parameter(0), "12");
    LinkParameter(1, "Text1");
    EXPECT_EQ(Result(), "135");
    AddStep("Join");
    EXPECT_FALSE(Parameter(0).findChild<QLineEdit*>()->isEnabled());
    EXPECT_FALSE(Command("actPreviousParamMoveUp").isEnabled());
    Enter(Parameter(1), "No. ");
    Command("actPreviousParamMoveDown").trigger();
    Command("actInsertNewParameter").trigger();
    Enter(Parameter(2), "x");
    EXPECT_EQ(Result(), "No. 135x");
    AddStep("Uppercase");
    EXPECT_EQ(Result(), "NO. 135X");
    List("pllFormulas").OnMove(2, 1);
    EXPECT_EQ(Result(), "No. 135x");
    Command("actDeleteOperation").trigger();
    List("ParametersList").setCurrentRow(2);
    Command("actDeleteParameter").trigger();
  });
  EXPECT_EQ(Formula.GetText(), "No. 135");
  ASSERT_EQ(UndoSteps(), 1);
  Editor.Undo();
  EXPECT_EQ(Xml().toStdString(), before.toStdString());
}

TEST_F(FormulaEditor, AVariableIsAddedOnlyOnOKAndACycleIsRefused) {
  Put<TzelText>().DataLink().SetVariable(&Formula);
  const QString before = Xml();
  const auto useVariable = [&] {
    AddStep("Uppercase");
    QString error;
    WhenShown([&](QDialog&) {
      ChooseSource("Text1");
      WhenTold(error, QMessageBox::Ok);
    });
    Press(Parameter(0), "Click to link to data");
    EXPECT_TRUE(error.contains("itself"));
    LinkParameter(0, "Sample");
  };
  Edit(Formula, useVariable, false);
  EXPECT_EQ(Xml(), before);
  EXPECT_EQ(UndoSteps(), 0);
  Edit(Formula, useVariable);
  EXPECT_EQ(Document.ShapeByName("Text1")->GetText(), "SAMPLE");
  EXPECT_TRUE(Document.ShapeByName("Variable1"));
}

TEST_F(FormulaEditor, RefusesTheFiftyThirdStep) {
  Edit(Formula, [&] {
    for (int i = 0; i < 52; ++i) AddStep("Uppercase");
    QString message;
    WhenTold(message, QMessageBox::Ok);
    AddStep("Uppercase");
    EXPECT_TRUE(message.contains("Limit reached"));
  });
  EXPECT_EQ(Formula.GetFormulaConstruction().Count(), 52);
}

TEST_F(FormulaEditor, AnOperationForOneUseIsFreeAgainWhenItsStepIsDeleted) {
  TzelOperationClass once = BuiltInOperation(TzelOperationType::optUpper);
  TzelRegisterOperation::Register({.Name = "Once", .OperationClass = &once, .UseOnlyOnce = true});
  Formula.GetFormulaConstruction().Add().SetOperation(&once);
  EXPECT_FALSE(TFormulaDraft(Put<TzelFormula>(), Document.WidgetList()).CanUse(once));
  const TFormulaDraft draft(Formula, Document.WidgetList());
  EXPECT_FALSE(draft.CanUse(once));
  draft.Steps().Delete(0);
  EXPECT_TRUE(draft.CanUse(once));
  Formula.GetFormulaConstruction().Clear();
}

}  // namespace
}  // namespace orv::testing
