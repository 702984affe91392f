#include <QMessageBox>
#include <QRadioButton>
#include <QTest>
#include <QToolTip>

#include "drawing/controls/inspector/edits/num_edit.h"
#include "model/objects/barcodes/construction/construction.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/text/text.h"
#include "plugins/designer/properties/barcode/barcode_inspector.h"
#include "plugins/designer/properties/tests/dialog_fixture.h"

namespace orv::testing {
namespace {

class BarcodePage : public PropertiesTest {
 protected:
  TShapeDlgResult EditBarcode(TZWDeShapeBase& barcode, const std::function<void()>& use,
                              bool confirm = true) {
    return Edit(barcode, use, confirm, sdpsBarcode);
  }
  void ChooseSymbology(const QString& name) const {
    auto& tree = *Dialog->findChild<QTreeView*>("vtBCList");
    tree.setCurrentIndex(RowOf(tree, name));
  }
  TzelInspector& Inspector() const {
    return dynamic_cast<TzelInspector&>(*Dialog->findChild<QTreeView*>("zelBarcodeInspector"));
  }
  void EditVerifier(const TDialogUse& use, bool confirm = true) const {
    Inspector().EditNode(Inspector().FindNode("Verifier"));
    WhenShown(use, confirm);
    QTest::qWait(10);
  }

  TzelBarcode& Code = static_cast<TzelBarcode&>(Put("TzelBC_Code128"));
};

TEST(BarcodeSteps, LandOnWholeDots) {
  EXPECT_EQ(SteppedNarrowElement(0.3, 8, false), 0.375);
  EXPECT_EQ(SteppedNarrowElement(0.25, 8, true), 0.125);
  EXPECT_EQ(SteppedRatio(2.5, 0.25, 8, false), 3);
  EXPECT_EQ(SteppedRatio(2.5, 0.25, 8, true), 2);
  EXPECT_EQ(SteppedRatio(0.5, 0.25, 8, true), 0.5);
}

TEST_F(BarcodePage, AnotherSymbologyTakesOverPlaceNameClientsAndVerifier) {
  Code.SetText("A B");
  Code.SetRotation(90);
  auto& client = Put<TzelText>();
  client.DataLink().SetVariable(&Code);
  Document.GetBCVerifier().SetLinkedShape(&Code);
  Editor.Select(&Code);
  Editor.SetModified(false);
  const TPointF place = Code.RefPoint();
  const QString before = Xml();
  EXPECT_FALSE(EditBarcode(
                   Code, [&] { ChooseSymbology("DataMatrix"); }, false)
                   .BarCodeRecreated);
  EXPECT_EQ(Xml(), before);

  const TShapeDlgResult result = EditBarcode(Code, [&] {
    ChooseSymbology("AddOn2");
    ChooseSymbology("DataMatrix");
  });
  ASSERT_TRUE(result.BarCodeRecreated);
  TZWDeShapeBase& matrix = *result.Object;
  EXPECT_STREQ(matrix.ClassName(), "TzelBC_DataMatrix");
  EXPECT_EQ(matrix.Name() + matrix.GetText(), "Barcode1A B");
  EXPECT_EQ(matrix.GetIndex(), 0);
  EXPECT_EQ(matrix.Rotation(), 90);
  EXPECT_EQ(matrix.RefPoint(), place);
  EXPECT_FALSE(matrix.GetBounds().IsEmpty());
  EXPECT_TRUE(Editor.IsSelected(&matrix));
  EXPECT_EQ(client.DataLink().Variable(), &matrix);
  EXPECT_EQ(Document.GetBCVerifier().LinkedShape(), &matrix);

  // Opening the dialog again must not change the label's barcode.
  const QString after = Xml();
  Edit(client, [] {});
  ASSERT_EQ(UndoSteps(), 1);
  Editor.Undo();
  EXPECT_EQ(Xml().toStdString(), before.toStdString());
  EXPECT_EQ(Document.GetBCVerifier().LinkedShape(), Document.ShapeByName("Barcode1"));
  Editor.Redo();
  EXPECT_EQ(Xml().toStdString(), after.toStdString());
}

TEST_F(BarcodePage, AKeyThatTheSymbologyRefusesIsExplained) {
  EditBarcode(Put("TzelBC_EAN13"), [&] {
    QWidget& field = Field("Barcode value:").Control();
    QTest::keyClick(&field, '4');
    EXPECT_EQ(QToolTip::text(), "");
    QTest::keyClick(&field, 'O');
    EXPECT_TRUE(QToolTip::text().contains("EAN13")) << QToolTip::text().toStdString();
  });
}

TEST_F(BarcodePage, AMaskCutsTheValueAndItsBlanksAreNotStored) {
  Code.SetText("4 006381 333931 99");
  EXPECT_EQ(EditBarcode(Code, [&] { ChooseSymbology("EAN8"); }).Object->GetText().left(7),
            "4006381");
  const TShapeDlgResult result = EditBarcode(*Document.ShapeByName("Barcode1"), [&] {
    ChooseSymbology("EAN13");
    Type("Barcode value:", "4006381333931");
  });
  EXPECT_EQ(result.Object->GetText(), "4006381333931");
}

TEST_F(BarcodePage, GetsTheHeightThatWasTypedWithMarksTooAndKeepsItsTop) {
  for (const bool hasMarks : {false, true}) {
    Code.SetWSArea(hasMarks);
    const float top = Code.GetMMBounds().Top;
    Edit(Code, [&] { Type("Height", hasMarks ? 20 : 15); });
    EXPECT_NEAR(Code.GetHeight(), hasMarks ? 20 : 15, 0.14);
    EXPECT_NEAR(Code.GetMMBounds().Top, top, 0.01);
  }
}

TEST_F(BarcodePage, TheInspectorStepsInDotsAndShowsInches) {
  Document.LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  Document.GetActiveLayer()->SetKindOfLayer(TZWDeKindOfLayer::zwdekol200);
  Code.SetNarrowElement(0.25f);
  EditBarcode(Code, [&] {
    const QModelIndex narrow = Inspector().FindNode("NarrowElement");
    EXPECT_EQ(narrow.data().toString().right(4), "0098");
    EXPECT_FALSE(Inspector().FindNode("BarcodeType").isValid());
    Inspector().EditNode(narrow);
    dynamic_cast<Tzel_MFNumEdit&>(*Inspector().Editor()).Step(false);
  });
  EXPECT_NEAR(Code.GetNarrowElement(), 0.375, 0.006);
}

TEST_F(BarcodePage, ANewBarcodeKeepsItsVerifierThroughAChangeOfSymbology) {
  const ShapePtr drawn = Code.ShapeClass()->Create();
  const TShapeDlgResult result = EditBarcode(*drawn, [&] {
    EditVerifier([](QDialog&) {}, false);
    EXPECT_FALSE(Document.GetHaveVerifier());
    EditVerifier([](QDialog& dialog) {
      Enter(Labelled(dialog, "Enabled"), true);
      Enter(Labelled(dialog, "Read timeout"), 500);
    });
    ChooseSymbology("Code39");
    Type("Barcode value:", "ABC");
  });
  ASSERT_EQ(result.NewObject.get(), result.Object);
  EXPECT_EQ(result.Object->GetText(), "ABC");
  EXPECT_EQ(Document.GetBCVerifier().LinkedShape(), result.Object);
  EXPECT_EQ(Document.GetBCVerifier().ReadTimeout(), 500u);

  EditBarcode(Code, [&] {
    QString question;
    Inspector().EditNode(Inspector().FindNode("Verifier"));
    WhenTold(question, QMessageBox::No);
    QTest::qWait(10);
    EXPECT_TRUE(question.contains("already assigned"));
  });
  EXPECT_EQ(Document.GetBCVerifier().LinkedShape(), result.Object);
}

TEST_F(BarcodePage, ANewBarcodeKeepsTheFillThatWasChosenForIt) {
  TZWDeLayer& layer = *Document.GetActiveLayer();
  for (const char* const symbology : {"Code128", "Code39"}) {
    ShapePtr drawn = Code.ShapeClass()->Create();
    layer.AssignDefaultPropertiesToShape(*drawn);
    TShapeDlgResult result = EditBarcode(*drawn, [&] {
      ChooseSymbology(symbology);
      Type("Transparent", false);
      Type("Color", int(clRed), 1);
    });
    const TSkipDefaults ownLook(&layer);
    layer.Add(std::move(result.BarCodeRecreated ? result.NewObject : drawn));
    EXPECT_EQ(result.Object->Brush().GetColor(), clRed) << symbology;
  }
}

TEST_F(BarcodePage, TheWizardsItemsReplaceALinkAndCanBeRemoved) {
  Code.DataLink().SetVariable(&Put<TzelText>());
  Host.Wizard = [](TWizardParam barcode) {
    static_cast<TzelBarcode*>(std::get<TZWDeShapeBase*>(barcode))->GetBCConstruction().Add();
  };
  EditBarcode(Code, [&] { Click("Wizard"); });
  EXPECT_EQ(Code.GetDataBehavior(), TzelDataBehavior::zeldbBarcodeWizard);
  EXPECT_EQ(Code.DataLink().Variable(), nullptr);
  EditBarcode(Code, [&] {
    Click("Remove link");
    Type("Barcode value:", "free");
  });
  EXPECT_EQ(Code.GetDataBehavior(), TzelDataBehavior::zeldbNone);
  EXPECT_EQ(Code.GetText(), "free");
}

TEST_F(BarcodePage, AWizardThatAddsNoItemsChangesNothing) {
  Host.Wizard = [](TWizardParam barcode) {
    static_cast<TzelBarcode*>(std::get<TZWDeShapeBase*>(barcode))->GetBCConstruction();
  };
  Document.SetIsModified(false);
  EditBarcode(Code, [&] { Click("Wizard"); });
  EXPECT_FALSE(Document.IsModified());
}

}  // namespace
}  // namespace orv::testing
